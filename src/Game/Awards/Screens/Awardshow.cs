/*
 * Shows the award shows as a list and, once one is chosen, its profile with the awards of one
 * year. Awardshow owns two panes, of which Show activates one and hides the other. Open remembers
 * the chosen show, picks a year and calls ReadAwards, which a change of the drop-down also calls.
 * ReadAwards fills the texts and hands show and year to AwardAdapter, which queries the nominees
 * and builds a row for each award. AwardshowsAdapter supplies the list and passes a choice back to
 * Open.
 */
namespace KEL;

/// <summary>The year's award shows, and for each its awards: who was nominated and, once the night is over, who won.</summary>
[PopupTemplate("Awardshows", Layer = "Foremost")]
public sealed class Awardshow : SceneComponent
{
    /// <summary>
    /// Holds at least one year: before there are any nominations the current one stands in, so that
    /// the drop-down has an entry and ReadAwards an index to read.
    /// </summary>
    private readonly List<int> years = Db.Query<int>("SELECT DISTINCT Year FROM Nominees ORDER BY Year DESC") is { Count: > 0 } judged
        ? judged : [GameManager.year];
    private AwardshowsItemModel? chosen;

    public UiElement AwardshowsGroup { get; private set; } = null!;
    public UiElement AwardProfileGroup { get; private set; } = null!;
    public UiText ShowName { get; private set; } = null!;
    public UiText DateHeld { get; private set; } = null!;
    public UiText DateNoms { get; private set; } = null!;

    /// <summary>What it takes to be asked onto the stage.</summary>
    public UiText Performers { get; private set; } = null!;

    /// <summary>Why the player isn't nominated there; empty for most.</summary>
    public UiText Ban { get; private set; } = null!;

    /// <summary>The years that have nominations, the latest first.</summary>
    public UiDropDown YearSlider { get; private set; } = null!;

    public AwardshowsAdapter Shows { get; private set; } = null!;
    public AwardAdapter Awards { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// From a profile this goes back to the list; from the list it leaves the popup.
    /// </summary>
    public void GoBack()
    {
        if (AwardshowsGroup.Active)
            Shell.Leave(this);
        else
            Show(AwardshowsGroup);
    }

    protected override void Created()
    {
        AwardshowsGroup = new UiElement(nameof(AwardshowsGroup), Object);
        AwardProfileGroup = new UiElement(nameof(AwardProfileGroup), Object);
        ShowName = new UiText(nameof(ShowName), AwardProfileGroup);
        DateHeld = new UiText(nameof(DateHeld), AwardProfileGroup);
        DateNoms = new UiText(nameof(DateNoms), AwardProfileGroup);
        Performers = new UiText(nameof(Performers), AwardProfileGroup);
        Ban = new UiText(nameof(Ban), AwardProfileGroup);
        // The options keep the order of years, so the selected position serves as an index into
        // that list. Only the caption goes through RealYear; queries use the game's own year.
        YearSlider = new UiDropDown(nameof(YearSlider), AwardProfileGroup) { Options = years.ConvertAll(year => $"{GameCalendar.RealYear(year)}") };
        YearSlider.Changed.Add(_ => ReadAwards());
        Shows = new AwardshowsAdapter(AwardshowsGroup, Open);
        Awards = new AwardAdapter(AwardProfileGroup);
        Back = Object.AddButton(nameof(Back), "", GoBack);
        Show(AwardshowsGroup);
    }

    /// <summary>
    /// Starts at the latest year in which this show had nominees: with years 3, 2, 1 and a last
    /// jury in year 2, position 1 is chosen. A year that isn't in the list gives -1, which is
    /// raised to 0, the first entry. ReadAwards needs chosen, so that is set first.
    /// </summary>
    private void Open(AwardshowsItemModel show)
    {
        chosen = show;
        // This year's jury may not have met yet.
        YearSlider.Set(Math.Max(0, years.IndexOf(Db.ExecuteScalar<int>("SELECT MAX(Year) FROM Nominees WHERE Awardshow = ?", show.Show.Awardshow))),
            quietly: true);
        ReadAwards();
        Show(AwardProfileGroup);
    }

    private void ReadAwards()
    {
        // Nothing is chosen until a show has been opened, and then there is nothing to read.
        if (chosen is not { Show: var show })
            return;
        ShowName.Text = show.Awardshow ?? "";
        DateHeld.Text = $"Ceremonies are held on {show.Day}, Week {show.Week}";
        DateNoms.Text = $"Nominees are announced on {show.Day}, Week {show.NomWeek}";
        // The namespace is spelled out because the Awards property of this class hides the static
        // class of that name.
        Performers.Text = KEL.Awards.NoteOnPerforming(show);
        Ban.Text = KEL.Awards.NoteOnBan(show.Awardshow);
        Awards.getAward(show, years[YearSlider.Selected]);
    }

    private void Show(UiElement pane) => (AwardshowsGroup.Active, AwardProfileGroup.Active) = (pane == AwardshowsGroup, pane == AwardProfileGroup);
}

public sealed class AwardshowsAdapter : UiElement
{
    public AwardshowsAdapter(SceneObject pane, Action<AwardshowsItemModel> open) : base(nameof(AwardshowsAdapter), pane)
    {
        // Read once, when the popup is created, and kept for as long as it lives.
        Data = Catalogue.Query<Awardshows>("SELECT * FROM awardshows ORDER BY Awardshow").ConvertAll(show => new AwardshowsItemModel(show));
        Open = new DelegateCommand<AwardshowsItemModel>(open);
    }

    public IReadOnlyList<AwardshowsItemModel> Data { get; }
    public DelegateCommand<AwardshowsItemModel> Open { get; }

    /// <summary>Other acts that won something, those of the latest night first.</summary>
    public IReadOnlyList<string>? LastWinners => AwardAdapter.InHall(Awards.Winners());
}

public sealed record AwardshowsItemModel(Awardshows Show)
{
    public string awardshow => Show.Awardshow ?? "";
    /// <summary>
    /// A location that has no region code is shown as it is written in the catalogue.
    /// </summary>
    public string location => "Held in " + (Regions.Code(Show.WhereLocation) is { } region ? Regions.NameInText(region) : Show.WhereLocation);
}

public sealed class AwardAdapter(SceneObject pane) : UiElement(nameof(AwardAdapter), pane)
{
    /// <summary>
    /// InHall leaves out the player's band and repeated names before it counts to this number, and
    /// returns null instead of an empty list.
    /// </summary>
    private const int SeatsInHall = 4;

    public IReadOnlyList<MyAwardItemModel> Data { get; private set => Change(ref field, value); } = [];

    /// <summary>Other acts that won, or while the envelopes are sealed may win.</summary>
    public IReadOnlyList<string>? Acts { get; private set => Change(ref field, value); }

    /// <summary>
    /// Awards come in the order of the catalogue, and one without nominees that year is left out.
    /// The winner's text is filled in even while the envelopes are sealed, so a view must heed
    /// showWinner before it displays it. Should an award have several winners, the first by nominee
    /// and title is named.
    /// </summary>
    public void getAward(Awardshows show, int year)
    {
        var isOver = Awards.IsOver(show, year);
        var nominees = Db.Query<Nominees>("SELECT * FROM Nominees WHERE Awardshow = ? AND Year = ? ORDER BY Nominee, DiscTitle", show.Awardshow, year)
            .ToLookup(nominee => nominee.Award);
        // Once the night is over only winners pass; before that every nominee does, so the hall
        // doesn't give the result away.
        Acts = InHall(nominees.SelectMany(award => award).Where(nominee => nominee.Winner || !isOver));
        Data =
        [
            .. from award in Catalogue.Query<Awardcategories>("SELECT * FROM awards WHERE Awardshow = ? ORDER BY rowid", show.Awardshow)
               where nominees.Contains(award.Award)
               select new MyAwardItemModel(award.Award ?? "", Awards.CriterionInWords(award), [.. nominees[award.Award].Select(Seen)],
                   nominees[award.Award].Where(nominee => nominee.Winner).Select(Entry).FirstOrDefault() ?? "", isOver)
        ];
    }

    /// <summary>As many as sit around the player; none before the first jury has met.</summary>
    internal static IReadOnlyList<string>? InHall(IEnumerable<Nominees> acts) => acts.Select(act => act.Nominee).OfType<string>()
        .Where(name => name != GameManager.bandName).Distinct().Take(SeatsInHall).ToArray() is { Length: > 0 } names ? names : null;

    /// <summary>
    /// The player's own entries are recognized by comparing the nominee with the current band name.
    /// </summary>
    private static AwardNominee Seen(Nominees nominee) => new(nominee.Nominee ?? "", nominee.DiscTitle ?? "", nominee.DiscFormat,
        Sleeves.GenreOf(nominee.DiscTitle ?? "", nominee.Nominee ?? "") ?? "", nominee.Nominee == GameManager.bandName, nominee.Winner);

    /// <summary>
    /// An act gives its bare name, a record the form Name - "Title".
    /// </summary>
    private static string Entry(Nominees nominee) =>
        string.IsNullOrEmpty(nominee.DiscTitle) ? nominee.Nominee ?? "" : $"{nominee.Nominee} - \"{nominee.DiscTitle}\"";
}

/// <param name="criterion">What decides it.</param>
/// <param name="showWinner">The envelopes are open.</param>
public sealed record MyAwardItemModel(string award, string criterion, IReadOnlyList<AwardNominee> Nominees, string winner, bool showWinner);
