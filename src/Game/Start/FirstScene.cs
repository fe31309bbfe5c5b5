namespace KEL;

/// <summary>What the pages of a new career show beside the choices: the home that the story gives, and the artist as they will begin.</summary>
public sealed class FirstScene : Observable
{
    /// <summary>How a sum lies in the room, and how one stands beside it.</summary>
    private static readonly (float From, string Money, string Mood)[] sums =
        [(10_000, "suitcase", "cheering2"), (2500, "bundles", "thumbsUp"), (1000, "jar", "handOnHip"), (200, "notes", "curious"), (0, "coins", "Confused")];

    /// <summary>Where a skill is used, and what one does there. Without a pose one does one's job, in a place that has no instrument of its own.</summary>
    private static readonly Dictionary<string, (string Place, string Pose)> skills = new()
    {
        ["Singing"] = ("stage", "singer_5"), ["Rapping"] = ("street", "singer_6"), ["Screaming"] = ("festival", "singer_3"),
        ["Dancing"] = ("party", "cheering2"), ["Songwriting"] = ("home", "curious"), ["Lyrics"] = ("home", "curious"), ["Melody"] = ("home", "curious"),
        ["Producing"] = ("studio", "pointing"), ["Commercial"] = ("television", "waving"), ["Urban"] = ("street", "peace"),
        ["Indie"] = ("rehearsal", "casual"), ["Live"] = ("arena", ""), ["Instrument"] = ("theatre", ""),
    };

    private StartingStories? story;
    private int luck;
    private (string? Story, string Gender) gathered;
    private string craft = "Singing";

    public FirstAppearance Artist { get; private set => Change(ref field, value); } = new FirstAppearance();
    public string Home { get; private set => Change(ref field, value); } = "home1";
    public string Money { get; private set => Change(ref field, value); } = "";
    public string Mood { get; private set => Change(ref field, value); } = "standing";

    /// <summary>Who begins with the artist, the nearest first: those who are seen are those who come.</summary>
    public IReadOnlyList<FirstMate> Band
    {
        get;
        private set
        {
            if (Change(ref field, value))
                Notify(nameof(NameOfAct), nameof(SizeOfAct));
        }
    } = [];

    public string SizeOfAct => Band.Count switch { 0 => "Solo", 1 => "Duo", 2 => "Trio", var mates => $"{mates + 1} people" };

    /// <summary>What the name of such an act is called.</summary>
    public string NameOfAct => Band.Count == 0 ? "Stage name" : "Band name";

    public string Pose { get; private set => Change(ref field, value); } = "standing";

    /// <summary>What stands beside the artist because it can't be held.</summary>
    public string Instrument { get; private set => Change(ref field, value); } = "";

    /// <summary>What there is to spend on skills.</summary>
    public int Points { get; private set => Change(ref field, value); }

    public string SkillPlace { get; private set => Change(ref field, value); } = "stage";
    public string SkillPose { get; private set => Change(ref field, value); } = "standing";
    public string SkillInstrument { get; private set => Change(ref field, value); } = "";

    /// <summary>How this sum lies in a room, and how its owner stands beside it.</summary>
    public static (string Picture, string Mood) PileOf(float money)
    {
        var sum = Array.Find(sums, sum => money >= sum.From);
        return sum.Money is null ? ("money-bills", "sad") : ("money-" + sum.Money, sum.Mood);
    }

    /// <summary>Another career draws another band.</summary>
    internal void Begin() => (luck, gathered) = (Rand.Int(0, int.MaxValue), default);

    internal void Tell(StartingStories chosen)
    {
        story = chosen;
        Home = UIMaster.PlaceOf(chosen.Home);
        (Money, Mood) = PileOf(chosen.Money);
        GatherBand();
    }

    internal void Dress(string gender, Genres genre, Jobs? job)
    {
        Artist = new FirstAppearance(gender, FirstAppearance.StyleOf(genre));
        (craft, Pose, Instrument) = job switch
        {
            { Job: "Rapper" } => ("Rapping", "singer_6", ""),
            { Job: "Screamer" } => ("Screaming", "singer_3", ""),
            { Instrument: "Guitar" or "Bass" or "Banjo" } => ("Instrument", "guitar_1", ""),
            { Instrument: { Length: > 0 } played } => ("Instrument", "HeadTilt1", "plays-" + played.ToLowerInvariant()),
            { Production: true } => ("Producing", "armsCrossed", "plays-turntables"),
            _ => ("Singing", "singer_5", ""),
        };
        GatherBand();
    }

    /// <summary>Begins where the artist's own job is done.</summary>
    internal void Offer(int points)
    {
        Points = points;
        Show(craft);
    }

    /// <summary>Goes to where a skill is used.</summary>
    internal void Show(string skill)
    {
        var (place, pose) = skills[skill];
        SkillPlace = place == "home" ? Home : place;
        (SkillPose, SkillInstrument) = pose == "" ? (Pose, Instrument) : (pose, "");
    }

    /// <summary>Draws who plays with the artist. A story keeps its people, whatever else is chosen in between.</summary>
    private void GatherBand()
    {
        if (story is null || gathered == (story.Name, Artist.Gender))
            return;
        gathered = (story.Name, Artist.Gender);
        var random = new Random(luck ^ (story.Name ?? "").Seed());
        var mates = random.Next(story.minMembers, Math.Max(story.maxMembers, story.minMembers + 1)) - 1;
        if (mates == 0)
        {
            Band = [];
            return;
        }
        var (first, last) = (Names("firstnames WHERE gender = ? AND", Artist.Gender), Names("lastnames WHERE"));
        Band = [.. random.GetItems(last, mates).Zip(first, (last, first) => new FirstMate(first, last, Artist.Gender))];

        // Nobody's first name comes twice.
        string[] Names(string from, params object[] values)
        {
            string[] names = [.. Catalogue.Query<string>($"SELECT name FROM {from} origin = 'American' ORDER BY rowid", values)];
            random.Shuffle(names);
            return names;
        }
    }
}
