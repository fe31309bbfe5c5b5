/*
 * Reads the label's roster from the database: the acts whose company is the label's name, each
 * with its recorded songs that are neither released nor about to be. Every call of
 * GetSignedArtists replaces the shared dictionary, and UpdateArtistStatus changes only the entries
 * in it. Reckoning the weekly costs reads the roster too, so a status set by hand is lost by then.
 */
namespace KEL;

/// <summary>The acts signed to the label: those whose company it is.</summary>
public sealed partial class PlayerLabelManager
{
    private const int Loyalty = 75;

    private Dictionary<string, ArtistData> _signedArtists = [];

    /// <summary>The roster by name, with the songs that each act has ready.</summary>
    public Dictionary<string, ArtistData> GetSignedArtists()
    {
        // Emptied before the label is looked up, so without a label the roster is empty and not
        // the last one read.
        _signedArtists = [];
        if (GetFreshCurrentLabel(notify: false) is not { } label)
            return _signedArtists;
        var today = GameCalendar.Today;
        // One query serves all acts. A lookup gives an empty sequence for a name it doesn't hold,
        // so an act without songs gets an empty list.
        var songs = Db.Query<Songs>("""
            SELECT SongID, Song, Band, Genre, RecordedQuality FROM Songs
            WHERE Band IN (SELECT name FROM bands WHERE company = ?) AND Recorded = 1 AND Released = 0 AND isPendingRelease = 0
            """, label.Name).ToLookup(song => song.Band);
        foreach (var act in Db.Query<Bands>("SELECT name, genre, talent, LocalPop, USAPop, UKPop, EUPop FROM bands WHERE company = ?", label.Name))
        {
            // The mean of four regions: 40, 20, 30 and 10 give 25. Halves go to the even number,
            // so a sum of 50 gives 12.
            var popularity = (int)MathF.Round((act.LocalPop + act.USAPop + act.UKPop + act.EUPop) * 0.25f);
            List<SongProposal> ready = [.. songs[act.name].Select(song => new SongProposal
            {
                Id = song.SongID.ToString(),
                ArtistId = act.name,
                SongTitle = song.Song,
                Genre = song.Genre,
                Quality = (int)MathF.Round(song.RecordedQuality),
                Status = LabelMode.ProposalStatus.Approved
            })];
            _signedArtists[act.name] = new ArtistData
            {
                Id = act.name,
                Name = act.name,
                Genre = act.genre,
                Tier = DetermineTier(act.talent, popularity),
                SigningDate = today,
                Status = ready.Count > 0 ? ArtistStatus.ReadyToRelease : ArtistStatus.Idle,
                Popularity = popularity,
                Loyalty = Loyalty,
                ApprovedSongs = ready
            };
        }
        return _signedArtists;
    }

    /// <summary>
    /// The first bound that the sum reaches decides, so they must stay in falling order. Talent 70
    /// and popularity 35 make 105, which gives 4; exactly 100 does too.
    /// </summary>
    public static int DetermineTier(int talent, int popularity) => (talent + popularity) switch
    {
        >= 180 => 12,
        >= 160 => 8,
        >= 140 => 7,
        >= 120 => 5,
        >= 100 => 4,
        >= 80 => 3,
        >= 60 => 1,
        _ => 0
    };

    /// <summary>Until the roster is read again.</summary>
    public void UpdateArtistStatus(string artistId, ArtistStatus newStatus)
    {
        // Does nothing for an act that the last reading of the roster didn't find, or before the
        // first reading.
        if (!_signedArtists.TryGetValue(artistId, out var act))
            return;
        (act.Status, act.LastActivityDate) = (newStatus, GameCalendar.Today);
        DebugLog($"Updated {act.Name} status to {newStatus}");
    }
}
