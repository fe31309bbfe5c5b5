/*
 * Decides in the weeks before the game whether a brand offers the player a cameo or the lead, and
 * stores the offer. The weekly call runs ConsiderAnnualInvite for both parts; it checks window and
 * career, picks a well-fitting brand and rolls a chance. CreateInvite then writes the invite with
 * its JSON payload and a pending history row, which RecordHistory later updates with the answer.
 * CloseUnanswered ends the offers that are still open. The year of the last roll is kept as a
 * player stat, so a part is rolled once a year.
 */
namespace KEL;

/// <summary>What a brand's offer says. Its row in <c>Invites</c> carries it as JSON.</summary>
public sealed class CommercialInvitePayload
{
    public string Tier { get; set; } = "";
    public string BrandKey { get; set; } = "";
    public string BrandName { get; set; } = "";
    public string BrandArchetype { get; set; } = "";
    /// <summary>
    /// The fit on the day of the offer. The history keeps it, and ResolveCampaign scores the
    /// campaign with it, not with the fit on game night.
    /// </summary>
    public int AlignmentAtOffer { get; set; }
    /// <summary>
    /// Before the manager's part and before the multiplier of the band the campaign lands in.
    /// </summary>
    public float PayoutOffered { get; set; }
    public int CreatedWeekTotal { get; set; }
}

/// <summary>Once a year for each of two parts, a small one and the whole commercial, a brand may ask.</summary>
public static partial class DavevErizezuvCommercialManager
{
    /// <summary>
    /// The terms of one part. RollStat names the stat holding the year of its last roll; Chance
    /// turns an alignment into a percentage.
    /// </summary>
    private sealed record Part(string Tier, string InviteType, string RollStat, int MinAlignment,
        int MinPopularity, int MinLevel, int MinYears, float BasePayout, Func<int, int> Chance);

    /// <summary>
    /// The brand is drawn from the BestBrands closest fits, so the same favourite need not ask
    /// every year.
    /// </summary>
    private const int InviteWindowWeeksBeforeGame = 6, BestBrands = 3;

    /// <summary>
    /// An alignment of 60 gives a chance of 15 + 30 = 45 percent.
    /// </summary>
    private static readonly Part cameo = new(CameoTier, CameoInviteType, "davevErizezuvCommercials.cameoInviteLastRolledYear",
        35, 0, 5, 1, 150_000, alignment => Math.Clamp(15 + alignment / 2, 5, 85));
    /// <summary>
    /// The same alignment of 60 gives only 30 percent here, and the career has to be further along.
    /// </summary>
    private static readonly Part leadStar = new(LeadStarTier, LeadStarInviteType,
        "davevErizezuvCommercials.leadInviteLastRolledYear", 55, 50, 7, 3, 1_200_000, alignment => Math.Clamp(alignment / 2, 5, 70));
    /// <summary>
    /// Indexed by budget tier minus 1.
    /// </summary>
    private static readonly float[] budgetTierMultipliers = [0.5f, 1, 2, 3.5f];

    /// <summary>
    /// The parts are settled separately and have their own stats, so both may bring an offer in one
    /// year.
    /// </summary>
    public static void ProcessWeeklyInviteRollsForCurrentWeek()
    {
        foreach (var part in (Part[])[cameo, leadStar])
            TurnTable.Settle("commercials." + part.Tier, () => ConsiderAnnualInvite(part, force: false));
    }

    /// <summary>
    /// The fit moves the pay between 0.6 and 1.4 times the full sum, in steps of 5,000. A cameo for
    /// a tier 2 brand at alignment 60 is 1.08 × 150,000 = 162,000, rounded to 160,000.
    /// </summary>
    public static float CalculateOfferPayout(string tier, CommercialBrand brand, int alignment)
    {
        var full = (tier == LeadStarTier ? leadStar : cameo).BasePayout * budgetTierMultipliers[Math.Clamp(brand.BudgetTier - 1, 0, 3)];
        return MathF.Round((alignment / 100f * 0.8f + 0.6f) * full / 5000) * 5000;
    }

    /// <param name="force">For tests and developers: any brand, at any time, whoever the player is.</param>
    private static void ConsiderAnnualInvite(Part part, bool force)
    {
        // An open offer of the same kind blocks a new one, even when forced.
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Invites WHERE PlayerResponse IS NULL AND InviteType = ?", part.InviteType) > 0)
            return;
        var (week, year, game) = (GameManager.week, GameManager.year, GameWeekOf(GameManager.year));
        if (!force)
        {
            // With the game in week 7 the window is weeks 1 to 6; the game's own week is too late.
            if (week < Math.Max(game - InviteWindowWeeksBeforeGame, 1) || week >= game || HasRolledInviteThisYear(part, year))
                return;
            // Leaves before the roll stat is written, so a player who is not ready yet does not
            // lose the year's chance.
            if (WhyNot(part) is { } reason)
            {
                Tell($"{part.Tier} invite roll skipped; {reason}");
                return;
            }
        }
        var profile = PlayerProfile.Read();
        // The stricter of the two limits counts: for the lead's 55 and a brand's 65, an alignment
        // of 60 is not enough. The sort is stable, so equal fits stay in table order.
        var best = CommercialBrand.All.Select(profile.Fit).Where(fit => force || fit.Alignment >= Math.Max(part.MinAlignment, fit.Brand.MinAlignment))
            .OrderByDescending(fit => fit.Alignment).Take(BestBrands).ToArray();
        EnsureStat(part.RollStat);
        // Written before the outcome is known: the year is used up even if no brand fits or the
        // roll fails.
        PlayerStatsService.SetStat(part.RollStat, year);
        if (best.Length == 0)
        {
            Tell($"{part.Tier} invite roll skipped; no brand meets alignment threshold {part.MinAlignment}.");
            return;
        }
        var fit = best[Rand.Int(0, best.Length)];
        // The roll is 0 to 99, so a chance of 45 wins on 0 to 44.
        var (chance, roll) = (part.Chance(fit.Alignment), force ? 0 : Rand.Int(0, 100));
        Tell($"{part.Tier} invite roll year={year} brand={fit.Brand.Key} alignment={fit.Alignment} chance={chance} roll={roll}");
        if (force || roll < chance)
            CreateInvite(part, fit);
    }

    /// <summary>
    /// The history is asked as well, so that an offer already made this year counts even where the
    /// stat does not show it.
    /// </summary>
    private static bool HasRolledInviteThisYear(Part part, int year)
    {
        EnsureStat(part.RollStat);
        return PlayerStatsService.GetInt(part.RollStat, 0) == year
            || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvCommercialHistory WHERE GameYear = ? AND InviteType = ?", year, part.InviteType) > 0;
    }

    /// <summary>The next week asks again.</summary>
    private static string? WhyNot(Part part)
    {
        // A level below 1 is read as 1.
        var (level, years) = (Math.Max(LevelsManager.levelValue, 1), AchievementManager.playerStats.YearsAsMusician);
        if (level < part.MinLevel)
            return $"career level {level} < required {part.MinLevel}.";
        if (years < part.MinYears)
            return $"career age {years} yr < required {part.MinYears} yr.";
        // Rounded before it is compared, so 49.6 passes a limit of 50.
        var popularity = Math.Clamp(Round(Attributes.GetTotalPopularity()), 0, 100);
        return popularity < part.MinPopularity ? $"popularity {popularity} < {part.MinPopularity}." : null;
    }

    /// <summary>
    /// The order matters: the invite's new row id is the key of the history row, and TellOfInvite
    /// reads the invite back by it.
    /// </summary>
    private static void CreateInvite(Part part, BrandAlignment fit)
    {
        var brand = fit.Brand;
        var payload = new CommercialInvitePayload
        {
            Tier = part.Tier, BrandKey = brand.Key, BrandName = brand.DisplayName, BrandArchetype = brand.Archetype, AlignmentAtOffer = fit.Alignment,
            PayoutOffered = CalculateOfferPayout(part.Tier, brand, fit.Alignment), CreatedWeekTotal = GameManager.weekTotal,
        };
        var title = $"{brand.DisplayName} Big Game {part.Tier} Offer";
        var row = Invites.Add(part.InviteType, title, Write(payload), payload.PayoutOffered);
        RecordHistory(row, part.InviteType, part.Tier, title, payload, "Pending", null);
        UIMaster.RefreshInviteNotifications();
        Tell($"Created {part.Tier} invite row={row} brand={brand.Key} payout={payload.PayoutOffered}");
        TellOfInvite(row);
    }

    /// <summary>One row for each offer: what it said stays, what came of it is written anew.</summary>
    private static void RecordHistory(int inviteRowId, string? inviteType, string tier,
        string? inviteTitle, CommercialInvitePayload? payload, string responseStatus, bool? accepted)
    {
        // The game's date is stored with the offer and decides when DueCampaigns finds it. ON
        // CONFLICT relies on a unique key on InviteRowId. Accepted stays null while the offer is
        // pending.
        var date = BigGame.DateIn(GameManager.year);
        Db.Execute("""
            INSERT INTO DavevErizezuvCommercialHistory (InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Tier, InviteType, InviteTitle, BrandKey, BrandName, BrandArchetype,
                AlignmentAtOffer, PayoutOffered, ResponseStatus, Accepted, CreatedWeekTotal, CreatedWeek, CreatedYear, CreatedDay, UpdatedAt)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, CURRENT_TIMESTAMP)
            ON CONFLICT (InviteRowId) DO UPDATE SET ResponseStatus = excluded.ResponseStatus, Accepted = excluded.Accepted, UpdatedAt = CURRENT_TIMESTAMP
            """, inviteRowId, date.GameYear, date.GameWeek, date.GameDay, date.EventDateIso, tier, inviteType, inviteTitle, payload?.BrandKey,
            payload?.BrandName, payload?.BrandArchetype, payload?.AlignmentAtOffer ?? 0, payload?.PayoutOffered ?? 0, responseStatus,
            accepted, payload?.CreatedWeekTotal ?? GameManager.weekTotal, GameManager.week, GameManager.year, GameManager.day);
    }

    /// <summary>The game has been played without them.</summary>
    private static void CloseUnanswered()
    {
        // The texts are read while the invites are still open, since the last update below removes
        // the mark they are found by.
        var unanswered = Db.Query<string>("SELECT String2 FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?)",
            CameoInviteType, LeadStarInviteType);
        foreach (var offer in unanswered)
            TurnNews.TellLine("tv", $"{TryParsePayload(offer)?.BrandName} got no answer from you and asked somebody else.");
        // Has to come before the invites are closed: its subquery finds them by their missing
        // answer.
        Db.Execute("""
            UPDATE DavevErizezuvCommercialHistory SET ResponseStatus = 'Decline', Accepted = 0, UpdatedAt = CURRENT_TIMESTAMP
            WHERE ResponseStatus = 'Pending' AND InviteRowId IN (SELECT rowid FROM Invites WHERE PlayerResponse IS NULL AND InviteType IN (?, ?))
            """, CameoInviteType, LeadStarInviteType);
        // With an answer set, these rows leave the invitation list and no longer block next year's
        // offer in ConsiderAnnualInvite.
        Db.Execute("UPDATE Invites SET PlayerAccepts = false, PlayerResponse = 'No Response' WHERE PlayerResponse IS NULL AND InviteType IN (?, ?)",
            CameoInviteType, LeadStarInviteType);
    }
}
