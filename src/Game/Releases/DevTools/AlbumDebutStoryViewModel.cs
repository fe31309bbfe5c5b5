/*
 * Holds the text, colour and movement of a story about an album's first week, and hands them to
 * the story base class through its overrides. The constructor draws an accent colour and an
 * entrance at random, so two stories with the same beats can look different. The caller then fills
 * in the titles and adds beats, which are kept in the order they were added. Each beat is a record
 * that answers to IStoryBeat under that interface's own names.
 */
namespace KEL;

/// <summary>The first week of an album, told in as many beats as there is to tell, in one of five colours.</summary>
public sealed class AlbumDebutStoryViewModel : StoryViewModel
{
    private static readonly string[] themes = ["#7C5CFF", "#4ECDC4", "#FF6B6B", "#FFD93D", "#6BCF7F"];

    public AlbumDebutStoryViewModel()
    {
        ApplyRandomTheme();
        RandomizeAnimationVariant();
    }

    public string AlbumTitle { get; set; } = "";
    public string ArtistName { get; set; } = "";
    public string StoryTitle { get; set; } = "";
    public string StorySubtitle { get; set; } = "";
    public List<AlbumStoryBeat> Beats { get; } = [];

    /// <summary>0 waits for the player.</summary>
    public int BeatDurationSeconds { get; set; } = 5;

    public string StoryAccentColor { get; private set; } = "";

    /// <summary>From where a beat comes in: 0 from below, 1 from above, 2 from nowhere.</summary>
    public int AnimationVariant { get; private set; }

    /// <summary>
    /// The overrides read the properties afresh at each call, so titles set after construction
    /// still count.
    /// </summary>
    public override string Heading => StoryTitle;
    public override string Subheading => StorySubtitle;
    public override IReadOnlyList<IStoryBeat> Story => Beats;
    public override string Accent => StoryAccentColor;
    public override string Glow => StoryAccentColor;
    /// <summary>
    /// The offset at which a beat starts: 20 for variant 0, -20 for variant 1, and 0 for variant 2,
    /// which leaves it in place.
    /// </summary>
    public override double ComesFrom => AnimationVariant switch { 1 => -20, 2 => 0, _ => 20 };

    protected override float SecondsOfABeat => BeatDurationSeconds;

    /// <summary>Drawn beside <see cref="Rand"/>, so that the career's luck stays the same.</summary>
    public void ApplyRandomTheme() => StoryAccentColor = themes[Random.Shared.Next(themes.Length)];

    /// <summary>
    /// Next(3) gives 0, 1 or 2, the variants that ComesFrom tells apart. A fourth would need a case
    /// there, or it would come from below like 0.
    /// </summary>
    public void RandomizeAnimationVariant() => AnimationVariant = Random.Shared.Next(3);
    public void AddBeat(AlbumStoryBeat beat) => Beats.Add(beat);

    /// <summary>An album that nobody has made, for developers.</summary>
    public static AlbumDebutStoryViewModel CreateTestStory()
    {
        // Accent and entrance are still drawn by the constructor, so the sample differs in these
        // from one call to the next, while its beats keep their fixed colours.
        var story = new AlbumDebutStoryViewModel
        {
            AlbumTitle = "Electric Dreams", ArtistName = "Nova Storm", StoryTitle = "DEBUT ALBUM", StorySubtitle = "First Week Performance",
            Album = new Discs { Title = "Electric Dreams", Artist = "Nova Storm", Genre = "Pop", DiscFormat = "Album" }
        };
        story.AddBeat(new("YOU DID IT", "Your debut album has dropped", "", "The world is listening", "#7C5CFF", "\uf3fd"));
        story.AddBeat(new("CHART DEBUT", "ZeroRizi Top 200", "#12", "An impressive first showing", "#FF6B6B", "\uf201"));
        story.AddBeat(new("STREAMING POWER", "Total Streams", "2.4M", "Fans are playing it on repeat", "#4ECDC4", "\uf144"));
        story.AddBeat(new("ALBUM SALES", "First Week", "45,000", "Strong commercial performance", "#FFD93D", "\uf07a"));
        story.AddBeat(new("TOTAL REVENUE", "Week 1 Earnings", "$287K", "A promising start to your career", "#6BCF7F", "\uf155"));
        story.AddBeat(new("THE JOURNEY BEGINS", "This is just the start", "", "Keep creating, keep growing", "#7C5CFF", "\uf005"));
        return story;
    }
}

public sealed record AlbumStoryBeat(string Title, string Subtitle, string Value, string Description, string AccentColor, string IconGlyph) : IStoryBeat
{
    /// <summary>
    /// False for a beat that only speaks, such as the first and last of the test story, whose Value
    /// is empty.
    /// </summary>
    public bool HasValue => !string.IsNullOrEmpty(Value);

    string IStoryBeat.Icon => IconGlyph;
    string IStoryBeat.Name => Title;
    string IStoryBeat.Figure => Value;
    string IStoryBeat.Fact => Subtitle;
    string IStoryBeat.Comment => Description;
    string IStoryBeat.Hue => AccentColor;
}
