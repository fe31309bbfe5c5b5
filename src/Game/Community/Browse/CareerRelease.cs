/*
 * Lists the songs of one disc of the player's band from the career database, without asking the
 * server. Open interrupts what the visit was doing, shows a new page and fills it through Refresh,
 * which turns each row of the query into a card. Reopen builds the same page for another visit
 * from the disc and title.
 */
namespace KEL;

/// <summary>A release of the player's own, with what its songs were streamed in the career.</summary>
internal sealed class CareerRelease(CommunityVisit visit, int disc, string title) : CommunityList(visit, title)
{
    private const int MostSongs = 100;

    public override Action<CommunityVisit> Reopen => next => Open(next, disc, Title);

    public static void Open(CommunityVisit visit, int disc, string title)
    {
        if (!visit.IsAlive)
            return;
        visit.Interrupt();
        var release = new CareerRelease(visit, disc, title);
        visit.Show(release);
        release.Refresh();
    }

    public override void Refresh()
    {
        Tracks.Clear();
        var message = "";
        try
        {
            var platform = Market.Platform("ZorezOruzi");
            // COALESCE keeps a region with a null column from making the whole sum null, and MAX
            // lifts a negative sum to 0: 500, null and -600 give 0 streams. Column names can't be
            // bound as parameters, so they are written into the text, while disc and band are
            // bound.
            foreach (var song in Db.Query<CareerSong>($"""
                SELECT s.SongID, s.Song, MAX(0, {Market.Sum(region => $"COALESCE(s.{platform.Total(region)}, 0)")}) AS Streams FROM Songs s JOIN SongsDiscs sd ON s.SongID = sd.SongID
                WHERE sd.DiscID = ? AND s.Player = 1 AND s.Band = ? ORDER BY sd.rowid LIMIT {MostSongs}
                """, disc, GameManager.bandName))
            {
                Tracks.Add(CardOf(song));
            }

            if (!HasContent)
                message = "No tracks are available for this release.";
        }
        catch (DatabaseException failure)
        {
            Log.Fault("[ZorezOruzi] A release couldn't be read", failure);
            message = "Couldn’t load this release. Tap refresh to try again.";
        }
        // Reached after a failure as well as a success; the empty text is said when there are
        // songs.
        Visit.Loading.Say(message);
    }

    private ZorezOruziCard CardOf(CareerSong song) => new()
    {
        Title = song.Song, Subtitle = GameManager.bandName, LocalPlayCount = song.Streams,
        Plays = song.Streams.ToString("N0") + " career streams",
        Icon = ZorezOruziCard.OwnSongGlyph, OpenCommand = new DelegateCommand(() =>
        {
            // A card can be tapped after its visit has ended, so this is checked at the tap.
            if (Visit.IsAlive)
                Visit.Main?.ShowSongStudio(song.SongID);
        }),
    };

    private sealed class CareerSong
    {
        public int SongID { get; set; }
        public string? Song { get; set; }
        public long Streams { get; set; }
    }
}
