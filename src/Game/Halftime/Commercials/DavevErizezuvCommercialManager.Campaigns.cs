/*
 * Airs the signed commercials once their game day has come. ProcessDueAcceptedCommercials collects
 * the due history rows and gives each to ResolveCampaign, which draws a score, finds its band and
 * derives money, fans, hype and prestige from the two. The gains are applied first, then the row
 * is marked as aired, and last come the result card, the review and the fan posts. All that
 * happens to one campaign shares a transaction.
 */
namespace KEL;

/// <summary>What was signed airs with the game: it is scored, paid, and felt.</summary>
public static partial class DavevErizezuvCommercialManager
{
    /// <summary>Returns how many were due; one that fails holds up none of the others.</summary>
    public static int ProcessDueAcceptedCommercials()
    {
        // Each campaign is settled on its own. One that is rolled back keeps the status 'Accept'
        // and is found again by the next call.
        var due = DueCampaigns();
        foreach (var campaign in due)
            TurnTable.Settle("commercials.air", () => ResolveCampaign(campaign));
        return due.Count;
    }

    /// <summary>All of it happens, or nothing.</summary>
    public static void ResolveCampaign(DavevErizezuvCommercialHistory row) => Db.InTransaction(() =>
    {
        var brand = GetBrand(row.BrandKey) ?? CommercialBrand.All[0];
        var isLead = Same(row.Tier, LeadStarTier);
        // With tiers 1 to 4 and a draw of 0 to 25, production lies between 48 and 97: a bigger
        // budget lifts both ends.
        var production = Math.Clamp(40 + 8 * brand.BudgetTier + Rand.Int(0, 26), 0, 100);
        var noise = Rand.Int(-10, 11);
        // Fit weighs more than production. Alignment 60 and production 80 give 33 + 28 = 61, and
        // noise of 4 makes it 65. The weights add up to 0.9, so even alignment 100 with production
        // 97 gives 89 before noise.
        var score = Math.Clamp(Round(0.55 * Math.Clamp(row.AlignmentAtOffer, 0, 100) + 0.35 * production) + noise, 0, 100);
        var band = CampaignBand.Of(score);
        // Rounded to whole thousands: 155,000 at a multiplier of 1.25 is 193,750 and becomes
        // 194,000.
        var payout = MathF.Round(band.Multiplier * row.PayoutOffered / 1000) * 1000;
        var popularity = (isLead ? 4 : 1) * band.Multiplier;
        var hype = Round((isLead ? 8 : 3) * band.Multiplier);
        // Only the lead can move prestige. The arms are tried from the top, so 85 gives 5 and not
        // 2, and 29 costs 3.
        var prestige = !isLead ? 0 : score switch { >= 85 => 5, >= LikedScore => 2, < 30 => -3, _ => 0 };

        // What is told is what arrives.
        payout = Attributes.AddToMoney(payout, Finances.Commercial);
        // At a multiplier of 1, a lead brings 2 percent of the present followers and a cameo half
        // a percent, but at least 100: with 10,000 followers a cameo's 50 become 100.
        GainFans(brand, popularity, Math.Max((isLead ? 0.02f : 0.005f) * band.Multiplier * Attributes.Followers, 100));
        hype = Attributes.AddArtistHype(null, hype);
        if (prestige != 0)
            Attributes.AddPublicPrestige(prestige);
        // Comes on top of what signing the deal already added.
        ApplyBrandRelationshipDelta(brand.Key, score switch { >= LikedScore => 10, >= 50 => 3, _ => -5 });
        // The band's summary is joined without a space, so its text has to begin with one where it
        // needs it.
        var summary = $"{ArtistOr("The artist").Possessive()} {brand.DisplayName}{band.Summary}";
        // 'Aired' takes the row out of DueCampaigns, which keeps a campaign from being paid twice.
        // The amounts stored are those after the gains were applied.
        Db.Execute("""
            UPDATE DavevErizezuvCommercialHistory SET ResponseStatus = 'Aired', CampaignScore = ?, CampaignBand = ?, PayoutFinal = ?, PopularityGain = ?, HypeGain = ?, PrestigeGain = ?, ResultSummary = ?,
                UpdatedAt = CURRENT_TIMESTAMP WHERE HistoryID = ?
            """, score, band.Name, payout, popularity, hype, prestige, summary, row.HistoryID);
        ShowResultEventCard(row, brand, band, score, payout, hype, popularity, summary);
        GenerateZeroriziReviewStory(row, brand, band, score);
        GenerateVedizaAirNightDudo(brand, band, score);
        UIMaster.updateHeaderUI();
        Tell($"Campaign resolved history={row.HistoryID} brand={brand.Key} tier={row.Tier} score={score} band={band.Name} payout={payout}");
    });

    /// <summary>
    /// The three values are compared as one date, year first: week 6, day 7 is due in week 7, day 1
    /// of the same year. A campaign missed on its day stays due later.
    /// </summary>
    private static List<DavevErizezuvCommercialHistory> DueCampaigns() => Db.Query<DavevErizezuvCommercialHistory>("""
        SELECT * FROM DavevErizezuvCommercialHistory WHERE Accepted = 1 AND ResponseStatus = 'Accept' AND (GameYear, GameWeek, GameDay) <= (?, ?, ?)
        """, GameManager.year, GameManager.week, GameManager.day);

    /// <summary>Everywhere a little, and more where the brand sells.</summary>
    private static void GainFans(CommercialBrand brand, float popularity, float followers)
    {
        // A gain of 4 gives 2.4 in every region and 1.6 more where the brand sells. The followers
        // are split evenly over the brand's regions: 20,000 over four make 5,000 each.
        Attributes.AddToPopularityAllRegions(0.6f * popularity);
        var regions = brand.ResolveRegions().ToArray();
        foreach (var region in regions)
        {
            Attributes.AddToPopularity(region, 0.4f * popularity);
            Attributes.AddToCoreFollowers(region, followers / regions.Length);
        }
    }

    /// <summary>What it lists has been applied.</summary>
    private static void ShowResultEventCard(DavevErizezuvCommercialHistory row, CommercialBrand brand,
        CampaignBand band, int score, float payout, int hype, float popularity, string summary)
    {
        // The slot's name appears only in the text; the amounts come in ready from
        // ResolveCampaign, so the card cannot differ from the stored row.
        var slot = Same(row.Tier, LeadStarTier) ? "lead commercial slot" : "cameo spot";
        var option = new GameOption
        {
            optionText = "Continue", successPercentage = 100, cardSubtitle = band.Name, cardDescription = $"Campaign score {score}/100.",
            positiveOutcome = new Outcome
            {
                FollowUpText = $"{summary}\n\nCampaign score: {score}/100 ({band.Name}).",
                effects = { ["Payout"] = FormatMoney(payout), ["Hype"] = hype, ["Popularity"] = Round(popularity) },
            },
            negativeOutcome = new Outcome(),
        };
        // With prestige and hype switched off, the card does not mention hype.
        if (!GameManagerAdvancedSettings.IsPrestigeHypeEnabled)
            option.positiveOutcome.effects.Remove("Hype");
        // The history id in UniqueID tells the result cards of different campaigns apart.
        TurnNews.TellCard(new GameEvent
        {
            EventName = brand.DisplayName + " Commercial Airs", Background = "home", Pose = score >= 50 ? "happy" : "sad", TriggerPercentage = 100,
            EventText = $"The {BigGame.GameName} broadcast cuts to {brand.DisplayName.Possessive()} new campaign. {ArtistOr("your artist").Possessive()} {slot} is finally on air, and the room waits to see whether the concept lands.",
            Options = Write(new[] { option }), EventPack = EventPack, SpecialTag = EventPack,
            UniqueID = $"{EventPack}.result.{row.HistoryID}", EventVers = "1", ChoiceDisplayMode = "buttons",
        }, null);
    }

    /// <summary>
    /// For texts, when the player's act has no name yet.
    /// </summary>
    private static string ArtistOr(string otherwise) => string.IsNullOrEmpty(GameManager.bandName) ? otherwise : GameManager.bandName;
}
