/*
 * Turns the chosen guests and the selected song into a new version of that song.
 * OnClickConfirmFeature first runs every check that can refuse, and only then calls AddVersion,
 * Pay and, for each guest, WorkWith, so a refusal changes nothing. The guests and their total cost
 * are shared with the rest of the class and must stay the same from the check of the cash to the
 * payment. A recorded song gets a finished version and leads back to the activities; one that is
 * only written leads to the studios, with the new version as the order.
 */
namespace KEL;

/// <summary>What comes of a collaboration: a version of the song with its guests, and how everybody got on.</summary>
public sealed partial class CollabPopup
{
    /// <summary>One song with ever new guests would do for a whole career if they cost next to nothing, as acts of a young label do.</summary>
    private const int LeastRealFee = 40_000;

    private static readonly string leastRealFee = UIMaster.Dollars(LeastRealFee);

    /// <summary>The song with guests, in whichever of its versions; none while it has had none.</summary>
    private static string? EarlierGuests => Db.ExecuteScalar<string>($"""
        WITH RECURSIVE {SongVersions.Links},
        family(SongID) AS (SELECT ?2 UNION SELECT CASE WHEN Made = SongID THEN Source ELSE Made END FROM family JOIN links ON SongID IN (Made, Source))
        SELECT Song FROM Songs JOIN family USING (SongID) WHERE Band = ?1 AND FeaturedArtists = 1 LIMIT 1
        """, GameManager.bandName, UIMaster.FeatureSongSelected);

    private void OnClickConfirmFeature()
    {
        // The code below reads guests[0], so an empty list must not get past this point.
        if (guests.Count == 0)
        {
            UIMaster.ShowPopupNoPause("Add Features", "You must select an artist to add a feature");
            return;
        }
        if (!Attributes.CanPay(totalCost))
        {
            UIMaster.ShowPopupNoPause("Not Enough Cash", "You don't have enough cash to pay for this collaboration.");
            return;
        }
        if (Db.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE SongID = ? AND Band = ?", UIMaster.FeatureSongSelected, GameManager.bandName) is not { } song)
            return;
        var title = song.Song + Credits();
        // The title carries the guests' names, so this compares the song together with its guests,
        // among the songs of the player's band.
        if (Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM Songs WHERE Band = ? AND Song = ?)", GameManager.bandName, title))
        {
            UIMaster.ShowPopupNoPause("Duplicate Title", "You already have a feature of this song with the selected artist.");
            return;
        }
        // The cost is tested first, so the query runs only for cheap guests. It follows the links
        // between versions in both directions, so an earlier version with guests is found whether
        // the selected song is its source or was made from it. Guests for 15,000 and 20,000 come
        // to 35,000 and are refused then; exactly 40,000 passes.
        if (totalCost < LeastRealFee && EarlierGuests is { } earlier)
        {
            UIMaster.ShowPopupNoPause("Only Once", $"You already have \"{earlier}\". New guests have to cost {leastRealFee} or more in total.");
            return;
        }

        // The song counts as much as one guest. A quality of 80 with guests of talent 60 and 70
        // gives (80 + 130) / 3 = 70.
        var quality = (song.RecordedQuality + guests.Sum(guest => guest.talent)) / (1 + guests.Count);
        var version = AddVersion(song, title, quality);
        Pay();
        if (song.Recorded)
            UIMaster.ShowPopupFromQueue("Recorded", $"\"{title}\" is among your songs now, with a quality of {quality:0}.");
        var hasLearned = false;
        // The |= calls WorkWith for each guest even after one has taught a genre; with || the
        // later guests would be skipped, along with their change in relationship.
        foreach (var guest in guests)
            hasLearned |= WorkWith(guest, isFirst: guest == guests[0]);
        var stats = AchievementManager.playerStats;
        stats.hasCollaboratedWithArtist = stats.hasRequestedFeatureForSong = true;
        // The first guest stands for the whole collaboration by name, popularity and genre; only
        // the last argument covers all guests.
        StatsHooks.OnCollaborationCompleted(guests[0].name, guests[0].Popularity, guests[0].genre,
            hasLearned, (int)quality, guests.ConvertAll(guest => guest.Popularity));
        Hide();
        UIMaster.ActivePopupClose();
        if (song.Recorded)
            UIMaster.ReturnToActivities();
        else
            UIMaster.ShowStudios(new SessionOrder { Kind = RecordingSession.CollaborateOnWrittenSongs, SongIDs = [version] });
    }

    private string Credits() => guests.ConvertAll(guest => guest.name) switch
    {
        [var one] => $" feat. {one}",
        [var one, var two] => $" feat. {one} & {two}",
        [var one, var two, var three] => $" feat. {one}, {two} and {three}",
        _ => ""
    };

    /// <summary>The song itself stays as it was.</summary>
    private int AddVersion(Songs song, string title, float quality)
    {
        // The new song points back to its source by title and id. Without a recording, its
        // recorded quality and record company are 0, whatever the caller has worked out.
        var version = new NewSong
        {
            Band = GameManager.bandName, Player = true, Song = title, OriginalTitle = song.Song, OriginalSongRowid = song.SongID,
            Genre = song.Genre, Subject = song.Subject, ThemeID = song.ThemeID, ThemeRating = song.ThemeRating, Energy = song.Energy,
            WrittenQuality = song.WrittenQuality, Lyrics = Skill(song.Lyrics), Melody = Skill(song.Melody), WrittenLike = song,
            Recording = false, Recorded = song.Recorded, RecordedQuality = song.Recorded ? quality : 0,
            ProducerID = song.ProducerID > 0 ? song.ProducerID : null, ProducerName = song.ProducerName, Guests = guests.ConvertAll(guest => guest.name),
            ContractID = song.ContractID, RecordCompanyId = song.Recorded ? song.RecordCompanyId : 0,
            ownsMasters = song.ownsMasters, SongLength = MathF.Round(Rand.Real(120, 240), 2),
        }.Add();
        // A version that is only written skips this, as the caller sends it to the studios.
        if (song.Recorded)
        {
            RemasterManager.InitializePreparedSong(version, setRecordingDate: true);
            RecordingSession.HearTrait(version, quality);
        }
        Log.Info($"Prev Quality:{song.RecordedQuality} New Quality: {quality}");
        return version;

        // A stored value below 1 counts as missing and is replaced by the rounded written quality:
        // 0 with a written quality of 63.6 becomes 64.
        int Skill(int stored) => stored < 1 ? (int)MathF.Round(song.WrittenQuality) : stored;
    }

    private void Pay()
    {
        Attributes.AddToMoney(-totalCost, Finances.Misc);
    }

    /// <returns>Whether the player has learned the guest's genre from it.</returns>
    private static bool WorkWith(FeaturedArtistsModel guest, bool isFirst)
    {
        // The first arm that fits wins, so the higher limits must come first. At a relationship of
        // 60 the first guest gets 90 and the others 75; the higher the number, the likelier the
        // roll below ends well.
        var patience = (PlayerActions.getRelationship(guest.name), isFirst) switch
        {
            ( >= 75, _) => 99,
            ( >= 50, true) => 90,
            ( >= 50, false) => 75,
            ( >= 25, true) => 80,
            ( >= 25, false) => 60,
            (_, true) => 75,
            _ => 50
        };
        if (Rand.Int(0, 101) <= patience)
        {
            PlayerActions.updateRelationship(Rand.Int(5, 13), guest.name);
            UIMaster.ShowPopupFromQueue("Relationship Growth", $"You worked well with {guest.name} during the process.");
        }
        else
        {
            PlayerActions.updateRelationship(Rand.Int(-12, -6), guest.name);
            UIMaster.ShowPopupFromQueue("Mixed Results", $"You didn't get along with {guest.name} during the collaboration process.");
        }
        // Comes after the roll and doesn't depend on it: a guest can teach a genre even when the
        // work went badly.
        if (!PlayerActions.LearnGenreFrom(guest.genre))
            return false;
        PlayerStatsService.IncrementStat("songwriter.genresLearnedViaCollaborations", 1);
        return true;
    }
}
