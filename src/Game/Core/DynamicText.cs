/*
 * Supplies random wording for reviews, award nights, shows, tour adverts and other texts. Most
 * getters draw from one fixed list through Pick, while applause first chooses a row by rating and
 * reviews follow fixed quality bands without any chance. Some results still hold tokens in square
 * brackets: Fill replaces five kinds of them, and the rest, such as [Artist] or [genre], are left
 * to the caller. Fill draws a word for each of its tokens on every call, whether the text holds
 * that token or not.
 */
namespace KEL;

/// <summary>Words and phrases that texts pick at random.</summary>
public static class DynamicText
{
    private static readonly string[] posAdjectives = ["brilliant", "amusing", "fun", "inspiring", "positive", "good", "fine", "incredible", "intelligent"];
    private static readonly string[] negAdjectives = ["dull", "boring", "unintelligible", "sad", "uninspiring", "bad", "awful", "terrible", "horrible"];
    /// <summary>
    /// Some entries bring their own article, such as "a drag", so they fit after "is" but not
    /// before a noun.
    /// </summary>
    private static readonly string[] negAdjectivesPerson =
    [
        "dull", "boring", "a drag", "sad", "awful", "silly", "laughable", "twisted", "a square", "a straight"
    ];
    /// <summary>
    /// Serves both [role] and [closeperson], which are drawn separately and so may differ or agree
    /// within one text.
    /// </summary>
    private static readonly string[] roles = ["friend", "aunt", "uncle", "best friend", "cousin", "second cousin"];

    /// <summary>Nobody likes to hear that the title they have found is dull.</summary>
    private static readonly string[] titleComments =
    [
        "That's quite the title...", "What a witty name.", "Intriguing name to give it.", "Interesting name...", "What a nice name..."
    ];

    private static readonly string[] winReactions =
    [
        "You are overwhelmed with joy!", "You're so happy!", "You're over the moon!",
        "You thank your close friends and family in your acceptance speech.", "You thank your fans for making this happen."
    ];

    private static readonly string[] loseReactions =
    [
        "You are very disappointed that you lost!", "It's an honor just to be nominated...", "You're pretty upset about losing.",
        "You're annoyed about not winning.", "Your mood is ruined."
    ];

    /// <summary>
    /// One row for each rating from 1 to 5, from worst to best. The row's place is its meaning, and
    /// no row may be empty, since a line is drawn from it.
    /// </summary>
    private static readonly string[][] applause =
    [
        ["Your performance is poorly received."],
        ["You receive a tepid reception.", "The audience lightly applauds your efforts."],
        ["You garner warm applause.", "The audience applauds your performance."],
        ["You receive an enthusiastic reception.", "The crowd screams for more!", "The audience is really enjoying the performance."],
        ["You receive a wild reception.", "The crowd goes wild!", "The audience erupts in thunderous applause!"]
    ];

    /// <summary>
    /// Tokens such as [him/her/them], [genre] and [Artist] aren't among those that Fill knows, so a
    /// new entry should only use ones that the caller replaces.
    /// </summary>
    private static readonly string[] tourBlurbs =
    [
        "Don’t miss your chance to see [him/her/them] live!", "Be there live and see it in person!", "Catch this [genre] star live!",
        "Be a VIP and get exclusive seats!", "Stand in the front row, mere feet from the action!", "See one of the greatest live acts!",
        "Catch this powerhouse singer live!", "Don’t Miss your chance to see this legend live in person!",
        "Have the night of your life with [Artist]!", "Rock out and have an epic night!", "See the kings of [genre] live in your town!",
        "Experience meet & greets and other VIP perks!", "Max out your credit card for our official scalped tickets!",
        "Take out a loan and have a night you’ll never forget (to pay off)!", "Have fun with your friends (for a small convenience fee)!",
        "Pre-sale tickets available now!", "Your nose will bleed when you see the price of nosebleed tickets!",
        "Wait in line for 4 hours just for these tickets to sell out!", "Experience a live event like no other!",
        "Don’t miss this once in a lifetime event!"
    ];

    public static string GetPosAdjective() => Pick(posAdjectives);
    public static string GetNegAdjective() => Pick(negAdjectives);
    /// <summary>
    /// Has its own token, [negativeadjectiveperson]. The closing bracket is part of each token, so
    /// replacing [negativeadjective] first leaves this one whole.
    /// </summary>
    public static string GetNegAdjectivePerson() => Pick(negAdjectivesPerson);
    public static string GetRoles() => Pick(roles);
    public static string GetCloseRoles() => Pick(roles);
    public static string GetTitleComments() => Pick(titleComments);
    public static string getWinReaction() => Pick(winReactions);
    public static string getLoseReaction() => Pick(loseReactions);
    /// <summary>
    /// Ratings outside 1 to 5 are pulled to the nearest end before 1 is taken off for the index: 3
    /// gives row 2, the warm applause, while 0 gives row 0 and 9 gives row 4.
    /// </summary>
    public static string getApplauseLevel(int rating) => Pick(applause[Math.Clamp(rating, 1, 5) - 1]);
    public static string GetTourBlurbs() => Pick(tourBlurbs);
    /// <summary>
    /// Only the token itself: the headline is the artist's name once the caller has filled it in.
    /// </summary>
    public static string GetTourHeadlines() => "[Artist]";

    /// <summary>What the critics of a region say of a record; its words in brackets are the caller's to fill.</summary>
    public static string getReviewsLong(float quality)
    {
        // Must come before the switch: every comparison with NaN is false, so it would otherwise
        // end in the last case as the worst verdict.
        if (float.IsNaN(quality))
            return "N/A";
        // The first match from the top wins, so the limits must keep falling. They are exclusive:
        // 90.5 is universal praise, exactly 90 is "are raving about", and 10 or less, negative
        // values included, falls to the last case.
        var verdict = quality switch
        {
            > 90 => "universally praise",
            > 80 => "are raving about",
            > 70 => "are very happy with",
            > 60 => "are generally pleased with",
            > 50 => "generally like",
            > 40 => "generally are contented with",
            > 30 => "generally are OK with",
            > 20 => "generally are unhappy with",
            > 10 => "generally dislike",
            _ => "are generally pissed with"
        };
        return $"Critics in [Location] {verdict} [char's] new [DiscFormat]: [Title].";
    }

    /// <summary>Fills the words of a text that differ each time; the same one wherever its token stands.</summary>
    public static string Fill(string text) => text
        .Replace("[positiveadjective]", GetPosAdjective())
        .Replace("[negativeadjective]", GetNegAdjective())
        .Replace("[role]", GetRoles())
        .Replace("[negativeadjectiveperson]", GetNegAdjectivePerson())
        .Replace("[closeperson]", GetCloseRoles());

    /// <summary>
    /// The length is the upper limit of the draw and itself no valid index, so this relies on
    /// Rand.Int leaving it out. An empty list would have nothing to return.
    /// </summary>
    private static string Pick(string[] list) => list[Rand.Int(0, list.Length)];
}
