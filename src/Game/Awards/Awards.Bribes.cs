/*
 * Settles a bribed award for the player. Rank calls checkBribes when a bribe is on record and the
 * player's entry doesn't lead the ranking. Measure scores that entry alone, and the result decides
 * whether the ranking's first still wins. The entry goes back through bought, also when it loses.
 */
namespace KEL;

/// <summary>What was paid for an award is settled when its nominees are picked.</summary>
public static partial class Awards
{
    /// <summary>
    /// The comparison is strict: a score of 95 less 20 gives 75 and loses, 96 gives 76 and wins.
    /// </summary>
    private const float WinsAbove = 75, WrongGenre = 20;

    /// <summary>Measures the player like everybody else. True when the bribe wins the award.</summary>
    /// <param name="fieldRef">The award's measure, as "... AS sortField".</param>
    /// <param name="bought">The player's entry; none when there is nothing to nominate.</param>
    public static bool checkBribes(Awardcategories tData, string fieldRef, out NomineeData? bought)
    {
        Log.Info("Bribe was called for:" + tData.Award);
        var isForReleases = PaidPromotion.IsForReleases(tData);
        var isWon = false;
        bought = null;
        if (Measure(tData, fieldRef) is { } contender)
        {
            // The deduction only lowers the chance; a release's entry below keeps the measured
            // sortField as its rating.
            var chance = contender.sortField - (PaidPromotion.Fits(tData, isForReleases ? contender : null) ? 0 : WrongGenre);
            Log.Info("Bribe chances:" + chance);
            isWon = chance > WinsAbove;
            bought = isForReleases ? CreateNomineeData(tData, contender, isWon, contender.sortField, true)
                : NomineeData.OfAct(tData, contender, isWon) with { Payola = true };
            // Rank takes the bought entry out of its ranking, so its loop may not get to set this.
            isPlayerNominated = true;
        }
        Db.Execute("DELETE FROM awardbribes WHERE Awardshow = ? AND Award = ?", tData.Awardshow, tData.Award);
        // The ban counts from the week in which the callback runs, since weekTotal is read there.
        PaidPromotion.Reveal($"{tData.Awardshow},{tData.Award}", () =>
        {
            PublicOpinionsManager.opinionData.awardshowBanEvents.Add(new AwardshowBanEvent(tData.Awardshow ?? "", GameManager.weekTotal));
            return new CorruptOpinion();
        });
        return isWon;
    }

    /// <summary>
    /// Null for an unlisted pair or when no row matches. The grouped query gives no row for an act
    /// without releases, where a bare SUM would still give one.
    /// </summary>
    private static Discs? Measure(Awardcategories award, string measure) => (award.DbTable, award.Criteria) switch
    {
        ("Discs", "Views" or "Video Quality") => Db.QueryFirstRecord<Discs>(
            $"SELECT {Release}, {measure} FROM {Videos} WHERE (VideoType = 'Music Video' OR VideoType IS NULL) AND Discs.DiscID = ?", award.bribeDiscId),
        ("Discs", _) => Db.QueryFirstRecord<Discs>(
            $"SELECT {Release}, {measure} FROM Discs LEFT JOIN bands ON bands.name = Discs.Artist WHERE Discs.DiscID = ?", award.bribeDiscId),
        ("Bands", "Popularity") => Db.QueryFirstRecord<Discs>($"SELECT {Act}, {measure} FROM bands WHERE name = ?", GameManager.bandName),
        ("Bands", _) => Db.QueryFirstRecord<Discs>(
            $"SELECT {Act}, {measure} FROM Discs JOIN bands ON bands.name = Discs.Artist WHERE bands.name = ? GROUP BY bands.name", GameManager.bandName),
        _ => null
    };
}
