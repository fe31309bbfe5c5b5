/*
 * Lets the player pick a record, the unreleased songs or the singles, and shows the analysis of
 * the songs in it. Created builds the controls, then GetReleases has to be called to fill the list
 * and show its first entry. The dropdown only reports an index, which OnDropdownValueChanged looks
 * up in releaseList. SongsOf turns that entry into a query, and the adapter shows the songs.
 */
namespace KEL;

/// <summary>A larger label's people tell how good the player's songs are, record by record.</summary>
[PopupTemplate("MarketAnalysis", Layer = "Foremost")]
public sealed class MarketAnalysisUI : SceneComponent
{
    /// <summary>
    /// A label of level 4 passes IsOffered and one of level 3 doesn't; a player without a label is
    /// turned away before the level is asked.
    /// </summary>
    private const int LeastLabelLevel = 4;
    /// <summary>
    /// Unreleased is both the title in the dropdown and what SongsOf matches to tell the two
    /// entries without a record apart.
    /// </summary>
    private const string Unreleased = "Unreleased Songs", Singles = "Singles";

    /// <summary>
    /// Its order must stay that of the dropdown's options, as the index is the only link between
    /// them.
    /// </summary>
    private readonly List<ReleaseData> releaseList = [];

    public UiText Title { get; private set; } = null!;
    public UiDropDown Dropdown { get; private set; } = null!;
    public MarketAnalysisAdapter _MarketAnalysisAdapter { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>Small labels have nobody who could do it.</summary>
    internal static bool IsOffered => Attributes.recordLabel != "" && ContractManager.GetCurrentLabelLevel() >= LeastLabelLevel;

    /// <summary>
    /// Call it once per screen, since it adds to releaseList. With two records, they take indexes 0
    /// and 1, Unreleased Songs 2 and Singles 3; without any, Unreleased Songs comes first.
    /// </summary>
    public void GetReleases()
    {
        releaseList.AddRange(Db.Query<Discs>(
            "SELECT DiscID, Title, DiscFormat FROM discs WHERE player = true AND DiscFormat <> 'Single' AND Artist = ?", GameManager.bandName)
            .Select(disc => new ReleaseData(disc.DiscID, disc.Title, disc.DiscFormat)));
        releaseList.Add(new ReleaseData(0, Unreleased, "Song"));
        releaseList.Add(new ReleaseData(0, Singles, "Single"));
        PopulateDropdown();
        // Set quietly because the next line calls the handler itself, which loads the songs once.
        Dropdown.Set(0, quietly: true);
        OnDropdownValueChanged(0);
    }

    public void PopulateDropdown() => Dropdown.Options = [.. releaseList.Select(release => release.DiscTitle)];

    public void OnDropdownValueChanged(int index)
    {
        // An index outside the list is logged, and the title and songs on screen stay.
        if (index < 0 || index >= releaseList.Count)
        {
            Log.Error("Selected release not found!");
            return;
        }
        var release = releaseList[index];
        Title.Text = release.DiscTitle;
        // For the two entries with DiscID 0 an empty result is shown too, so no songs of the last
        // choice remain.
        var songs = SongsOf(release);
        // A record without songs leaves what was there.
        if (release.DiscID == 0 || songs.Count > 0)
            _MarketAnalysisAdapter.RetrieveMarketAnalysis(songs);
    }

    protected override void Created()
    {
        Title = new UiText(nameof(Title), Object);
        Dropdown = new UiDropDown(nameof(Dropdown), Object);
        Dropdown.Changed.Add(OnDropdownValueChanged);
        _MarketAnalysisAdapter = new MarketAnalysisAdapter(Object);
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }

    /// <summary>
    /// The order of the cases matters: DiscID 0 with the title Unreleased first, then any other 0,
    /// which is Singles, then real records in album order. A record that is itself called
    /// "Unreleased Songs" has its own DiscID and so reaches the last case. COALESCE counts a
    /// missing flag as not set. A single that is also on an album appears under both.
    /// </summary>
    private static List<Songs> SongsOf(ReleaseData release) => release switch
    {
        { DiscID: 0, DiscTitle: Unreleased } => Db.Query<Songs>($"""
            SELECT {MarketAnalysisAdapter.Columns} FROM songs
            WHERE player = true AND Band = ? AND recorded = true AND COALESCE(single, 0) = 0 AND COALESCE(album, 0) = 0 AND COALESCE(released, 0) = 0
            """, GameManager.bandName),
        { DiscID: 0 } => Db.Query<Songs>(
            $"SELECT {MarketAnalysisAdapter.Columns} FROM songs WHERE player = true AND Band = ? AND single = true AND recorded = true", GameManager.bandName),
        _ => Db.Query<Songs>(
            $"SELECT {MarketAnalysisAdapter.Columns} FROM songs JOIN songsdiscs ON songs.SongID = songsdiscs.SongID WHERE songs.player = true AND songsdiscs.DiscID = ? ORDER BY AlbumOrder", release.DiscID),
    };

    /// <param name="DiscID">0 for songs that are no record together.</param>
    private sealed record ReleaseData(int DiscID, string DiscTitle, string DiscFormat);
}
