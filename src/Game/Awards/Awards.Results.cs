/*
 * Works out who is credited with a nominated release and adds wins to the player's statistics.
 * CreateNomineeData serves the ranking and the bribes while nominees are picked. CountWinners
 * belongs to the night itself: it finds the disc behind each winning row and hands it to
 * TrackAwardResult, which covers the songwriter and producer first and then the performing act.
 * Nothing here marks a show as counted, so CountWinners should run once for each show and year.
 */
namespace KEL;

/// <summary>Who is credited with a nominated release, and what a win counts for.</summary>
public static partial class Awards
{
    public static NomineeData CreateNomineeData(Awardcategories tData, Discs discData, bool winner, float rating, bool includePayola)
    {
        var names = CreditedOn(discData);
        // The set ignores case and holds the guests too, so a guest appearance also counts as the
        // player's nomination.
        if (names.Contains(GameManager.bandName))
            isPlayerNominated = true;
        return NomineeData.OfRelease(tData, discData, winner, names) with { Rating = rating, Payola = includePayola };
    }

    /// <summary>The envelopes of this year are open: from now on the winning releases count for those who made them.</summary>
    internal static void CountWinners(Awardshows show)
    {
        // Awards to an act carry no title and are left out by the last condition.
        foreach (var winner in Db.Query<Nominees>("SELECT * FROM Nominees WHERE Awardshow = ? AND Year = ? AND Winner = true AND DiscTitle <> ''",
            show.Awardshow, GameManager.year))
        {
            // The row is matched by act, title and format because no DiscID is read from it; among
            // several matches the highest DiscID is taken. A winner without a match is skipped.
            if (Db.QueryFirstRecord<Discs>(
                "SELECT DiscID, Artist, Title, DiscFormat, Genre FROM AllDiscs WHERE Artist = ? AND Title = ? AND DiscFormat = ? ORDER BY DiscID DESC LIMIT 1",
                winner.Nominee, winner.DiscTitle, winner.DiscFormat) is { } disc)
            {
                // Only these two fields of the category are read further on.
                TrackAwardResult(new Awardcategories { Award = winner.Award, Awardshow = show.Awardshow }, disc, winner: true);
            }
        }
    }

    public static void TrackAwardResult(Awardcategories tData, Discs discData, bool winner)
    {
        CheckAndTrackSongwriterAward(discData, winner);
        // Only the release's main act counts here; a win as a guest doesn't reach this hook.
        if (winner && discData.Artist == GameManager.bandName)
            StatsHooks.OnAwardWon(tData.Award ?? "", tData.Awardshow ?? "", GameManager.year, discData.DiscID, discData.Title ?? "", "artist", discData.Genre);
    }

    /// <summary>A win counts for whoever wrote or produced the song, also a rival's.</summary>
    public static void CheckAndTrackSongwriterAward(Discs discData, bool winner)
    {
        if (!winner || discData.DiscFormat != "Single" || discData.DiscID < 1)
            return;
        // The disc's songs are looked up in both link tables, and one of them stands for the
        // single. A disc without a linked song counts for nobody.
        if (Db.QueryFirstRecord<Songs>("""
            SELECT PlayerWritten, Song, SongwriterName, ProducerName FROM AllSongs
            WHERE SongID IN (SELECT SongID FROM AllSongsDiscs WHERE DiscID = ?1 UNION SELECT SongID FROM AllSongsDiscsNPCs WHERE DiscID = ?1) LIMIT 1
            """, discData.DiscID) is not { } song)
        {
            return;
        }

        if (song.PlayerWritten && song.SongwriterName == GameManager.bandName)
            PlayerStatsService.IncrementStat("songwriter.songsWrittenThatWonAwards", 1);
        // Independent of the check above: a player who wrote and produced the song gets both
        // counts from one win.
        if (song.ProducerName == GameManager.bandName)
            PlayerStatsService.IncrementStat("producer.producedAwardWinner", 1);
    }

    /// <summary>The record's act, then its guests; on another act's single of the same title that act comes with them.</summary>
    private static HashSet<string> CreditedOn(Discs disc)
    {
        // Names that differ only in case are credited once.
        var names = new HashSet<string>(StringComparer.OrdinalIgnoreCase);
        Add(disc.Artist);
        var own = Db.QueryFirstRecord<Songs>(
            "SELECT Band, FeaturedArtists, Feature1, Feature2, Feature3 FROM AllSongs WHERE Band = ? AND Single = 1 AND SingleTitle = ? LIMIT 1",
            disc.Artist, disc.Title);
        // The other branch also runs when the act has no single of that title at all.
        if (own?.FeaturedArtists == true)
        {
            Add(own.Feature1, own.Feature2, own.Feature3);
        }
        else
        {
            foreach (var song in GuestsOn(disc.Title))
            {
                // The title alone may match unrelated songs, so the disc's act has to be among the
                // guests. If B's disc shares its title with A's single featuring B, the credits
                // are B and A.
                if (disc.Artist == song.Feature1 || disc.Artist == song.Feature2 || disc.Artist == song.Feature3)
                    Add(song.Band, song.Feature1, song.Feature2, song.Feature3);
            }
        }

        return names;

        void Add(params ReadOnlySpan<string?> more)
        {
            foreach (var name in more)
            {
                if (!string.IsNullOrEmpty(name))
                    names.Add(name);
            }
        }
    }

    private static List<Songs> GuestsOn(string? title) =>
        Db.Query<Songs>("SELECT Band, Feature1, Feature2, Feature3 FROM AllSongs WHERE Single = 1 AND FeaturedArtists = 1 AND SingleTitle = ?", title ?? "");
}
