/*
 * Shows written reviews of a release, drawing them on first view and storing them for later ones.
 * getReviews looks for rows in AssignedReviews; if there are none,
 * GenerateRandomReviewsFromGameData draws star ratings, finds a text to suit each and saves the
 * pairs. Only the text's ID and the stars are stored, so TextOf loads the template and fills in
 * the artist's details at each showing.
 */
namespace KEL;

/// <summary>What buyers write about a release. It keeps the reviews that it was first shown with.</summary>
public sealed class ReviewsAdapter(SceneObject parent) : UiElement("ExpandedViewReviews", parent)
{
    public IReadOnlyList<ReviewsItemModel> Data { get; private set => Change(ref field, value); } = [];

    public void getReviews(int DiscID, Ratings rating)
    {
        // Emptied first, so that the early returns below leave no reviews of the release shown
        // before. They also come ahead of the drawing, so nothing is stored for a release that is
        // unrated or not out.
        Data = [];
        if (rating.FiveStarCount + rating.FourStarCount + rating.ThreeStarCount + rating.TwoStarCount + rating.OneStarCount == 0)
        {
            Log.Info("No ratings found");
            return;
        }
        var disc = Discs.FindInAll(DiscID);
        if (disc is not { Released: true })
            return;
        var assigned = Db.Query<AssignedReview>("SELECT * FROM AssignedReviews WHERE DiscID = ?", DiscID);
        if (assigned.Count == 0)
            assigned = GenerateRandomReviewsFromGameData(DiscID);
        var date = VorirOvavoUI.DateOf(disc, "MMMM dd");
        Data = [.. assigned.Select(review => new ReviewsItemModel(date, TextOf(review.ReviewID, disc), review.Rating))];
    }

    public static string GenerateUpdatedReview(string reviewTemplate, string artistName, string gender, string genre)
    {
        // Gender is compared without regard to case; anything but male and female, including an
        // empty text, gives they and their. The {gender} placeholder gets the word as it was
        // passed in.
        var (subject, possessive) = gender.ToLowerInvariant() switch { "male" => ("he", "his"), "female" => ("she", "her"), _ => ("they", "their") };
        return reviewTemplate.Replace("{artist_name}", artistName).Replace("{artist_name's}", artistName.Possessive())
            .Replace("{subject_pronoun}", subject).Replace("{possessive_pronoun}", possessive).Replace("{genre}", genre).Replace("{gender}", gender);
    }

    private static List<AssignedReview> GenerateRandomReviewsFromGameData(int DiscID)
    {
        var reviews = Catalogue.Query<Reviews>("SELECT * FROM Reviews");
        if (reviews.Count == 0)
            Log.Info("No reviews available in the game data.");
        var random = new Random(Rand.Int(0, int.MaxValue));
        var buyers = new RatingGenerator(DiscID);
        // Shuffled before grouping, and a lookup keeps that order within each reaction. Zip then
        // hands out different texts in random order and stops when a reaction has no more: three
        // positive ratings with two positive texts give two reviews. So the 4 or 5 ratings drawn
        // are an upper limit.
        var texts = reviews.OrderBy(_ => random.Next()).ToLookup(review => review.Reaction);
        // Whoever writes says in words what the stars say.
        var drawn = Enumerable.Range(0, random.Next(4, 6)).Select(_ => buyers.GetWeightedRating())
            .GroupBy(stars => stars switch { < 3 => "Negative", 3 => "Mixed", _ => "Positive" })
            .SelectMany(group => group.Zip(texts[group.Key], (stars, review) => new AssignedReview { DiscID = DiscID, ReviewID = review.ID, Rating = stars }))
            .ToList();
        // The draws were fixed by ToList above. A lazy sequence would draw again for the caller,
        // who would then show other reviews than those stored.
        foreach (var review in drawn)
            Db.Execute("INSERT INTO AssignedReviews (DiscID, ReviewID, Username, Date, Rating) VALUES (?, ?, NULL, NULL, ?)", review.DiscID, review.ReviewID, review.Rating);
        return drawn;
    }

    private static string TextOf(int reviewId, Discs disc)
    {
        var template = Catalogue.ExecuteScalar<string>("SELECT Review FROM Reviews WHERE ID = ?", reviewId) ?? "";
        // The player's gender comes from Attributes, that of other acts from the disc, where it
        // may be missing.
        return disc.Artist == GameManager.bandName
            ? GenerateUpdatedReview(template, GameManager.bandName, Attributes.gender, disc.Genre)
            : GenerateUpdatedReview(template, disc.Artist, disc.Gender ?? "", disc.Genre);
    }
}

/// <param name="Rating">Whole stars, 0 to 5.</param>
public sealed record ReviewsItemModel(string Date, string Review, int Rating);
