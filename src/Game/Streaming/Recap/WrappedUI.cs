/*
 * Builds the popup that shows the player's year and steps through its cards. Created reads totals,
 * songs and months from YearRecap once, so the numbers stay as they were when the popup opened.
 * The buttons call Turn, which moves the one step counter in RecapPager; page, figure and progress
 * are all computed from that counter. When the pager runs past the last card, the popup closes
 * itself. Tell and Card offer the recap among the invitations, from which it is opened.
 */
namespace KEL;

/// <summary>The year's recap: cards that are turned one by one.</summary>
[PopupTemplate("Wrapped", Layer = "Foremost")]
public sealed class WrappedUI : SceneComponent
{
    public const string Name = "Ruveveriv Wrapped";

    /// <summary>As it waits among the invitations.</summary>
    internal static InviteEntryViewModel Card => new()
    {
        Title = Name, Subtitle = "Tap to view your Ruveveriv year in review.", InviteType = Name, InviteCategory = "Wrapped", ArtistName = GameManager.bandName,
        LastDay = LastDay, Deadline = $"Until {LastDay:MMMM d}", Opens = _ => Show.ShowWrapped()
    };

    private static DateTime LastDay => GameCalendar.DateOf(RuveverivWrappedPolicy.LastWeek, GameManager.year, 7);

    /// <summary>Whoever is away for as long as it waits sees it when it comes.</summary>
    internal static void Tell()
    {
        // The equality limits the message to the first week; a call in a later week does nothing,
        // even while the recap can still be opened.
        if (GameManager.week == RuveverivWrappedPolicy.FirstWeek && UIMaster.IsWrappedAvailable)
            Invitations.Tell(Card);
    }

    /// <summary>
    /// This and the other members with a private setter are filled in Created and must not be read
    /// before it has run.
    /// </summary>
    public UiText ArtistText { get; private set; } = null!;
    public string Year { get; private set; } = "";

    /// <summary>Ruveveriv has banned the player.</summary>
    public UiText BanNotice { get; private set; } = null!;

    public UiText ArtistMilestoneText { get; private set; } = null!;
    public Milestone Milestone { get; private set; } = null!;

    /// <summary>At most five, the strongest first.</summary>
    public IReadOnlyList<RecapSong> TopSongs { get; private set; } = [];

    public IReadOnlyList<RecapSong> OtherSongs => [.. TopSongs.Skip(1)];
    /// <summary>
    /// Null exactly when TopSongs is empty, and then the pager leaves out the songs card.
    /// </summary>
    public RecapSong? TopSong => TopSongs.Count > 0 ? TopSongs[0] : null;

    /// <summary>In millions, January first.</summary>
    public IReadOnlyList<double> StreamsList { get; private set; } = [];

    public RecapPager Pager { get; private set; } = null!;
    public UiButton Next { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        var (streams, countries) = (YearRecap.Streams, YearRecap.CalcuateCountriesRepresentedBasedOnArtistPopularity());
        ArtistText = new UiText(nameof(ArtistText), Object) { Text = GameManager.bandName };
        Year = $"Ruveveriv {GameCalendar.RealYear(GameManager.year)}";
        BanNotice = new UiText(nameof(BanNotice), Object)
        {
            Text = "You are banned from Ruveveriv. None of your songs are played there now.",
            Active = Market.Platform("Ruveveriv").IsBanned
        };
        // The query already sorts by streams, so the index gives the place: the first row becomes
        // place 1.
        TopSongs = [.. YearRecap.TopSongs().Select((song, i) => new RecapSong(i + 1, song.ToItem(), Streams(song.Streams)))];
        // Whether there are songs is settled here for the life of the pager. Listeners are an
        // estimate of one for every 20 streams, so 1,000,000 streams give 50,000.
        Pager = new RecapPager(Object, TopSongs.Count > 0,
        [
            new(ShortNumber.Headline(streams), "Streams", "this year", "#F7A765"),
            new(ShortNumber.Headline(streams / 20), "Listeners", "at least once", "#FF7FA8"),
            new(ShortNumber.Headline(YearRecap.CalculateSongLength()), "Hours", "of your music", "#7FD6C2"),
            countries == 1 ? new("1", "Country", "knows your name", "#9FB2FF")
                : new(countries.ToString("N0"), "Countries", "know your name", "#9FB2FF")
        ]);
        var milestones = YearRecap.CheckMilestones();
        ArtistMilestoneText = new UiText(nameof(ArtistMilestoneText), Object) { Text = GameManager.bandName.Possessive() + " Milestones" };
        // One of the milestones reached is drawn at random, so opening the recap again can show
        // another. With none reached there is nothing to draw from, and a fixed text stands in.
        Milestone = milestones.Count > 0 ? milestones[Rand.Int(0, milestones.Count)]
            : new("Every road starts somewhere", "Your first milestones are waiting for you next year.");
        StreamsList = [.. YearRecap.Months.Select(month => month / 1_000_000.0)];

        Next = Object.AddButton(nameof(Next), "Next", () => Turn(1));
        Back = Object.AddButton(nameof(Back), "Back", () => Turn(-1));
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }

    /// <summary>999 Streams, 1.0K Streams.</summary>
    private static string Streams(long count) => ShortNumber.OnAxis(count) + " Streams";

    private void Turn(int by)
    {
        // The pager has to move first, because Page is read afterwards to see whether the last
        // card was passed.
        Pager.Turn(by);
        if (Pager.Page == RecapPager.Pages)
            Shell.Leave(this);
    }
}

/// <summary>Which card is shown, and on the first one which figure.</summary>
/// <param name="hasSongs">Whoever has none doesn't see their card.</param>
public sealed class RecapPager(SceneObject recap, bool hasSongs, IReadOnlyList<RecapFigure> figures) : UiElement("Pager", recap)
{
    /// <summary>
    /// Both the number of cards and the value that Page takes once the last one is passed. A new
    /// card needs this raised and a flag of its own below.
    /// </summary>
    public const int Pages = 4;

    private const int Songs = 2;

    /// <summary>
    /// Counts single taps, not cards: each figure of the first card takes one step, each later card
    /// one.
    /// </summary>
    private int step;

    /// <summary>From 0. After the last one the recap closes.</summary>
    public int Page
    {
        get
        {
            // With four figures, steps 0 to 3 stay on page 0 and step 4 gives page 1. With songs,
            // steps 5 and 6 give pages 2 and 3, and step 7 gives 4, the end. Without songs, step 5
            // jumps to page 3 and step 6 ends the recap.
            var page = Math.Max(step - figures.Count + 1, 0);
            return hasSongs || page < Songs ? page : page + 1;
        }
    }

    /// <summary>
    /// Stays on the last figure once the later cards are reached, so Shown has a valid index there
    /// too.
    /// </summary>
    private int Figure => Math.Min(step, figures.Count - 1);
    public RecapFigure Shown => figures[Figure];

    /// <summary>How much of each card has been seen, 0 to 1.</summary>
    public IReadOnlyList<double> Parts =>
        [.. Enumerable.Range(0, Pages).Where(page => hasSongs || page != Songs).Select(page => page < Page ? 1 : page > Page ? 0 : page == 0 ? (Figure + 1.0) / figures.Count : 1)];

    public bool IsOfFigures => Page == 0;
    public bool IsOfMilestone => Page == 1;
    public bool IsOfSongs => Page == Songs;
    public bool IsOfMonths => Page == 3;

    internal void Turn(int by)
    {
        var before = Page;
        // Going back from the first figure changes nothing. There is no upper limit here;
        // WrappedUI closes the popup when Page reaches Pages.
        step = Math.Max(step + by, 0);
        if (Page != before)
            Log.Info("Page amount changed to: " + Page);
        // These values are computed from step and announce no change themselves, so a new one that
        // depends on it has to be added to this list.
        foreach (var name in (string[])[nameof(Page), nameof(Shown), nameof(Parts), nameof(IsOfFigures), nameof(IsOfMilestone), nameof(IsOfSongs), nameof(IsOfMonths)])
            Notify(name);
    }
}

public sealed record RecapFigure(string Number, string Label, string Detail, string Hue);

public sealed record RecapSong(int Place, GeneralDiscItemModel Song, string Streams)
{
    /// <summary>When it is shown, from 0: the best one last.</summary>
    public int Turn => YearRecap.ShownSongs - Place;
}
