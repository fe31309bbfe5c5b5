/*
 * Shows one record under three tabs: facts, sales by region and track list. The constructor builds
 * the groups and their contents once, and Show fills them for a record and can be called again for
 * another. Show has to succeed before the cover button is of use, since that button opens the
 * record held by CoverImage.
 */
namespace KEL;

/// <summary>One record on the older screens: what it is, how it does in four regions, its tracks.</summary>
public sealed class ReleaseDetail : UiElement
{
    public ReleaseDetail(SceneObject screen) : base(nameof(ReleaseDetail), screen)
    {
        CoverImage = new ReleaseCover(this);
        DiscTitle = new UiText(nameof(DiscTitle), this);
        Tabs = new UiChoice(nameof(Tabs), this) { Options = ["Info", "Sales", "Tracks"] };
        (InfoGroup, SalesGroup, TracklistGroup) = (new(nameof(InfoGroup), this), new(nameof(SalesGroup), this), new(nameof(TracklistGroup), this));
        (Date, WksOut) = (new(nameof(Date), InfoGroup), new(nameof(WksOut), InfoGroup));
        // The groups must exist by now, as the table and the song list are built inside them.
        SalesTable = new SalesManager(SalesGroup);
        SongsList = new SongsAdapter(nameof(SongsList), TracklistGroup);
        Cover = this.AddButton(nameof(Cover), "Change the cover", CoverButton);
        Tabs.Changed.Add(_ => ShowTab());
        // Called once by hand, so that only the selected tab's group is active before the player
        // changes tabs.
        ShowTab();
    }

    public ReleaseCover CoverImage { get; }
    public UiText DiscTitle { get; }

    /// <summary>Of its three groups one is shown.</summary>
    public UiChoice Tabs { get; }

    public UiElement InfoGroup { get; }
    public UiElement SalesGroup { get; }
    public UiElement TracklistGroup { get; }
    public UiText Date { get; }
    public UiText WksOut { get; }
    public SalesManager SalesTable { get; }
    public SongsAdapter SongsList { get; }
    public UiButton Cover { get; }

    /// <returns>False when there is no such record.</returns>
    public bool Show(string title, string format, int id)
    {
        // Nothing is touched when the record is missing, so the one shown before stays in place.
        if (Discs.Find(id) is not { } disc)
            return false;
        DiscTitle.Text = $"{Named(disc, title)}\n{(disc.PlayerAppearsOn ? disc.Artist : disc.Genre)} • {format}";
        CoverImage.setCoverImage(disc);
        // Only a record under the player's own act can be given another cover.
        Cover.Active = disc.Artist == GameManager.bandName;
        (Date.Text, WksOut.Text) = ($"Wk {disc.weekRelease}, Year {disc.yearRelease}", $"{disc.Wks}");
        SalesTable.Show(disc);
        SongsList.songsUpdate(disc);
        return true;
    }

    /// <summary>A cover is chosen on the record's own page.</summary>
    private void CoverButton() => ReleaseInfov2.Open(CoverImage.Disc.Title, CoverImage.Disc.DiscFormat, CoverImage.Disc.DiscID);

    private void ShowTab() => (InfoGroup.Active, SalesGroup.Active, TracklistGroup.Active) = (Tabs.Selected == 0, Tabs.Selected == 1, Tabs.Selected == 2);

    /// <summary>
    /// The caller's title is used only for a standard edition on which the player doesn't appear. A
    /// deluxe one goes by its alias, unless hasDeluxe is set or the alias is empty; then its stored
    /// title serves.
    /// </summary>
    private static string Named(Discs disc, string title) =>
        disc.PlayerAppearsOn ? disc.Title : !disc.isDeluxe ? title : disc.hasDeluxe || string.IsNullOrEmpty(disc.DeluxeAlias) ? disc.Title : disc.DeluxeAlias;
}
