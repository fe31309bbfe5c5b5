/*
 * Builds the popup in which songs are ticked, and fills its list according to what they are chosen
 * for. Created makes the controls; after that the opener calls Choose with a format, which decides
 * whether a record filter is offered. The selected index of that filter leads to a record, and
 * format and record together pick the query whose rows go to the list view. The list view reports
 * each fill and each changed tick back, which keeps the counter and the note for an empty list up
 * to date.
 */
namespace KEL;

/// <summary>The songs of a new record, or the one that gets guests, ticked in a list.</summary>
[PopupTemplate("SongSelectionPopup")]
public sealed partial class SongSelectionPopup : SceneComponent
{
    private const string DeluxeAlbum = "Deluxe Album";
    private const string NonAlbumSongs = "Non-Album Songs";
    /// <summary>
    /// Track comes from the left join in Songs and is null for a song that isn't on the given
    /// record. A track without a number becomes 0 there, so it still counts as being on it. Without
    /// a record the join finds nothing and Track is null for all songs.
    /// </summary>
    private const string IsOnRecord = "Track IS NOT NULL";

    /// <summary>The records among which the filter chooses.</summary>
    private List<Discs> records = [];

    /// <summary>
    /// The record chosen in the filter, or null when the choice isn't a record. Confirming a deluxe
    /// album takes its id from here.
    /// </summary>
    private Discs? record;

    public static SongSelectionPopup? instance { get => field.OrNone(); private set; }

    public UiText Title { get; private set; } = null!;
    public UiText Message { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    /// <summary>The record to take songs from.</summary>
    public UiDropDown tFilter { get; private set; } = null!;

    public SongListView tSongListView { get; private set; } = null!;
    public UiText NumSongsSelected { get; private set; } = null!;

    /// <summary>What a deluxe edition means for the charts.</summary>
    public UiText ChartRules_Deluxe { get; private set; } = null!;

    public UiButton Help { get; private set; } = null!;

    /// <summary>Stands in place of the list while it is empty.</summary>
    public UiElement Nothing { get; private set; } = null!;

    /// <summary>What the songs are chosen for.</summary>
    private string Format { get; set; } = "";

    protected override void Created()
    {
        // Sets the property only if its getter gives null, so a popup that already holds the place
        // keeps it.
        instance ??= this;
        // The opener's texts go to these four, in this order.
        Title = new UiText(nameof(Title), Object);
        Message = new UiText(nameof(Message), Object);
        Confirm = Object.AddButton(nameof(Confirm), "", OnClickConfirm);
        Cancel = Object.AddButton(nameof(Cancel), "", OnClickCancel);

        Help = Object.AddButton(nameof(Help), "", UIMaster.ShowSongsHelp);
        ChartRules_Deluxe = new UiText(nameof(ChartRules_Deluxe), Object)
        {
            Text = "On the charts a deluxe edition counts together with its album.", Active = false
        };
        NumSongsSelected = new UiText(nameof(NumSongsSelected), Object);
        Nothing = new UiElement(nameof(Nothing), Object);
        tSongListView = new SongListView(Object);
        // The list view raises this after a fill as well as after a tick, so updateSongs needn't
        // call the counter itself.
        tSongListView.SelectionChanged.Add(updateSongCounter);
        tFilter = new UiDropDown(nameof(tFilter), Object) { Active = false };
        // Comes last, when the controls above exist.
        if (UIMaster.isVedizaPromoActive)
            openVedizaPromo();
    }

    /// <summary>Lists what can be chosen.</summary>
    internal void Choose(string format)
    {
        Log.Info("Opening Song Selection Popup");
        Format = format;
        ChartRules_Deluxe.Active = Format == DeluxeAlbum;
        if (Format is "Single from Album" or "Single from EP" or DeluxeAlbum or RecordingSession.RequestFeatures)
        {
            records = Records();
            // The options must keep the order of records, because updateSongs finds the record by
            // the selected index.
            tFilter.Options = [.. records.Select(NameOf)];
            if (Format == RecordingSession.RequestFeatures)
            {
                tFilter.Options = [.. tFilter.Options, NonAlbumSongs];
                // No record is chosen at first, so songs are listed across all of them. The option
                // added above stands behind the last record: with 3 records its index is 3, which
                // finds no record either.
                tFilter.Selected = -1;
            }
            // Without a fitting record the filter stays hidden and the list empty. For guests
            // there is at least the option for songs outside albums.
            tFilter.Active = tFilter.Options.Count > 0;
            tFilter.Changed.Add(_ => updateSongs());
        }
        // Formats without a filter get their songs here too, with records still empty.
        updateSongs();
    }

    private void updateSongs()
    {
        // An index outside the list, such as -1, gives null instead of an exception.
        record = records.ElementAtOrDefault(tFilter.Selected);
        // The order of the arms matters. Formats that need no record come first, as theirs is
        // null; guests have their own arm for null, where the caption tells the two cases apart.
        // Only then does null mean an empty list. The last arm serves singles taken from an album
        // or EP.
        tSongListView.Fill((Format, record) switch
        {
            ("Single", _) => Songs("(COALESCE(Recorded, 0) = 0 OR COALESCE(Single, 0) = 0 AND COALESCE(Album, 0) = 0 AND COALESCE(EP, 0) = 0)"),
            ("EP" or "Album", _) => Songs("(COALESCE(Recorded, 0) = 0 OR COALESCE(Album, 0) = 0 AND COALESCE(EP, 0) = 0)"),
            (RecordingSession.CollaborateOnWrittenSongs, _) => Songs("COALESCE(Recorded, 0) = 0 AND FeaturedArtists IS NULL"),
            (RecordingSession.RequestFeatures, null) => Songs("Recorded = 1 AND FeaturedArtists IS NULL"
                + (tFilter.Caption == NonAlbumSongs ? " AND COALESCE(AlbumTitle, '') = ''" : "")),
            (_, null) => [],
            (RecordingSession.RequestFeatures, _) => Songs("FeaturedArtists IS NULL AND " + IsOnRecord, record),
            (DeluxeAlbum, _) =>
            [
                .. Songs(IsOnRecord, record).Select(song => song.Locked()),
                .. Songs("COALESCE(EP, 0) = 0 AND " + BonusTracks.AreNewToAlbums)
            ],
            _ => Songs("COALESCE(Single, 0) = 0 AND " + IsOnRecord, record)
        });
    }

    /// <summary>
    /// Locked tracks are counted too: 9 of them and 2 ticked songs show as 11.
    /// </summary>
    private void updateSongCounter()
    {
        NumSongsSelected.Text = tSongListView.CountText;
        Nothing.Active = tSongListView.Items.Count == 0;
    }

    /// <summary>The band's songs, the newest first; those of the record in the order of its tracks.</summary>
    private static IEnumerable<SongListViewItem> Songs(string condition, Discs? record = null) => Db.Query<Songs>($"""
        SELECT {SongListViewItem.Columns} FROM Songs
            LEFT JOIN (SELECT SongID, MAX(COALESCE(TrackNumber, 0)) AS Track FROM songsdiscs WHERE DiscID = ?2 GROUP BY SongID) USING (SongID)
        WHERE Band = ?1 AND {condition} ORDER BY Track, SongID DESC
        """, GameManager.bandName, record?.DiscID).Select(song => new SongListViewItem(song));

    private List<Discs> Records()
    {
        // Guests can be added to songs of either kind, so their format falls to the last arm.
        var kind = Format switch
        {
            "Single from Album" => "DiscFormat = 'Album'",
            "Single from EP" => "DiscFormat = 'EP'",
            DeluxeAlbum => BonusTracks.CanBeOn,
            _ => "DiscFormat IN ('EP', 'Album')"
        };
        // A remaster that waits for its release is no record yet.
        return Db.Query<Discs>($"""
            SELECT DiscID, Title, DeluxeAlias, DiscFormat FROM Discs WHERE Artist = ? AND {kind} AND (Released = 1 OR COALESCE(ReleaseDateString, '') <> '')
            ORDER BY DiscID DESC
            """, GameManager.bandName);
    }

    /// <summary>
    /// An alias goes before the title. The suffix keeps an EP apart from an album of the same
    /// title.
    /// </summary>
    private static string NameOf(Discs record) =>
        record.DeluxeAlias is { Length: > 0 } alias ? alias : record.DiscFormat == "EP" ? record.Title + " (EP)" : record.Title;
}
