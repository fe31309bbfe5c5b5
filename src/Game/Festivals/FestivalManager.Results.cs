/*
 * Works out the player's set at a festival and applies what it brings.
 * CalculateAndSavePerformanceForInstance returns a stored result if there is one; otherwise it
 * calculates, pays and saves inside one TurnTable.Settle step and then tells StatsHooks.
 * CalculatePlayerPerformance changes the player's prestige, hype, popularity and money as it goes,
 * so calling it twice would reward twice. The forecasts and explanations for the screens use the
 * same weights as the real rating. CompleteFestivalInstance closes an edition and keeps an
 * attendance that a set has already fixed.
 */
using static KEL.FestivalDatabaseHelper;

namespace KEL;

/// <summary>How a set of the player goes, and what it brings.</summary>
public static partial class FestivalManager
{
    private const int HypeThatSpreads = 20;

    /// <summary>Of an edition's weather.</summary>
    internal const int RainyBelow = 3;

    /// <summary>
    /// Weights of the player's stats in the three parts of the rating. With all stats at 100 and no
    /// luck, the parts are 80 for sound, 80 for presence and 70 for engagement, which makes 76.7
    /// overall. ExpectedRating and WhatHeldBack rely on the same numbers.
    /// </summary>
    private const float LiveInSound = 0.8f, TalentInPresence = 0.2f, KnownInPresence = 0.6f, KnownInEngagement = 0.7f;

    /// <summary>The result of the player's set. It is worked out and paid once; whoever asks again gets the same.</summary>
    /// <returns>None when the player isn't on the bill.</returns>
    public static FestivalPerformanceResult? CalculateAndSavePerformanceForInstance(int instanceId)
    {
        // Checked before anything else, because the calculation below hands out money and fame.
        if (GetPlayerPerformanceResultForInstance(instanceId) is { } known)
            return known;
        if (GetFestivalInstanceById(instanceId) is not { } edition || GetFestivalById(edition.FestivalID) is not { } festival)
        {
            Log.Error($"[FestivalManager] Festival instance {instanceId} not found");
            return null;
        }
        if (GetPlayerLineupInstance(instanceId) is not { } set || GetFestivalLineupSlotById(set.SlotID) is not { } slot)
        {
            Log.Error($"[FestivalManager] No player lineup found for festival instance {instanceId}");
            return null;
        }
        // Set only after the result is saved, so that a run that fails earlier leaves it null and
        // nothing is announced.
        FestivalPerformanceResult? result = null;
        TurnTable.Settle("festival.performance", () =>
        {
            var played = CalculatePlayerPerformance(edition, festival, set, slot);
            SavePerformanceResult(played);
            result = played;
        });
        // Told after the step is settled, and only for a new result; a repeated call has already
        // returned above.
        if (result is not null)
            StatsHooks.Tell(new FestivalPlayed(result, festival));
        return result;
    }

    private static FestivalPerformanceResult CalculatePlayerPerformance(FestivalInstance edition,
        Festival festival, FestivalLineupInstance set, FestivalLineupSlot slot)
    {
        // The popularity before this set. Ratings, merchandise and mentions use this value, while
        // the attendance further down reads it again with the gain included.
        var popularity = Attributes.GetPopularityForRegion(festival.Region);
        var talent = Db.ExecuteScalar<float>("SELECT talent FROM bandmembers WHERE player = 1 LIMIT 1");
        var chemistry = Db.ExecuteScalar<float>("SELECT AVG(chemistry) FROM bandmembers");
        var result = new FestivalPerformanceResult
        {
            InstanceID = edition.InstanceID, LineupInstanceID = set.LineupInstanceID, PerformanceDate = set.PerformanceDate ?? StoredDate.Today,
            AudioQuality = Math.Clamp(Attributes.Live * LiveInSound + Rand.Real(-10, 10), 0, 100),
            StagePresence = Math.Clamp(talent * TalentInPresence + popularity * KnownInPresence + Rand.Real(-10, 10), 0, 100),
            AudienceEngagement = Math.Clamp(popularity * KnownInEngagement + Rand.Real(-15, 15), 0, 100),
            SetlistPlayed = "Current Player Setlist", WeatherImpact = edition.WeatherCondition < RainyBelow ? "Rain" : "Clear",
            PaymentAmount = set.PaymentAmount, PaymentDisbursed = set.PaymentAmount > 0
        };
        // A plain average of the three parts, each already held between 0 and 100. The texts and
        // flags that follow depend on it, but fame and the fee don't.
        var overall = result.OverallRating = (result.AudioQuality + result.StagePresence + result.AudienceEngagement) / 3;
        result.TechnicalIssues = overall < 30;
        result.EncoreCount = overall > 80 ? 1 : 0;
        result.CrowdReaction = overall switch { > 70 => "Enthusiastic", > 40 => "Positive", _ => "Mixed" };
        result.PerformanceHighlights = GeneratePerformanceHighlights(overall);

        (result.PublicPrestigeGained, result.IndustryPrestigeGained, result.ArtistHypeGained) = slot.Fame;
        Attributes.AddPublicPrestige(result.PublicPrestigeGained);
        Attributes.AddIndustryPrestige(result.IndustryPrestigeGained);
        Attributes.AddArtistHype(null, result.ArtistHypeGained);
        // Only slots with a hype bonus above 20 also make the player better known in the
        // festival's region.
        if (slot.artistHypeBonus > HypeThatSpreads)
        {
            // Between 10% and 50% of the bonus, in whole percent: a roll of 30 with a bonus of 40
            // gives 12.
            result.PopularityGained = (int)MathF.Round(MathF.Round(Rand.Real(10, 50)) / 100 * slot.artistHypeBonus);
            Attributes.AddToPopularity(festival.Region, result.PopularityGained);
        }
        // What was paid at signing is taken off: of a fee of 5,000 with 2,500 paid ahead, 2,500 is
        // added now. PaymentArrived keeps what AddToMoney returns, while PaymentAmount stays the
        // full fee.
        if (result.PaymentDisbursed)
            result.PaymentArrived = Attributes.AddToMoney(set.PaymentAmount - set.PaidAtSigning, Finances.Festival);
        // Must come before the mentions, because it fills in edition.TotalAttendance when that is
        // still missing, and they are scaled by it.
        result.AttendanceCount = CalculateAttendanceCount(edition, festival, Attributes.GetPopularityForRegion(festival.Region));
        // Only the share of the audience that knows the player counts as buyers: 4,000 people at a
        // popularity of 50 make 2,000.
        result.MerchEarned = PlayerActions.SellMerchAtFestival((int)(result.AttendanceCount * popularity / 100), festival.Region ?? "");
        result.SocialMediaMentions = CalculateSocialMediaMentions(overall, popularity, chemistry, edition, festival, set.IsHeadliner);
        return result;
    }

    /// <summary>How a set of the player would go there today, from 0 to 100, with luck neither way.</summary>
    public static float ExpectedRating(Festival festival)
    {
        var (known, talent) =
            (Attributes.GetPopularityForRegion(festival.Region), Db.ExecuteScalar<float>("SELECT talent FROM bandmembers WHERE player = 1 LIMIT 1"));
        // The average of the three parts without their random shares. Popularity counts in both
        // presence and engagement, hence the sum of its weights. Live 50, talent 50 and popularity
        // 40 give (40 + 10 + 52) / 3 = 34.
        return (Attributes.Live * LiveInSound + talent * TalentInPresence + known * (KnownInPresence + KnownInEngagement)) / 3;
    }

    /// <summary>"12% of people in Africa know you", or hardly anybody.</summary>
    public static string HowKnown(Festival festival)
    {
        var (known, place) = (Attributes.GetPopularityForRegion(festival.Region), Regions.NameInText(Regions.Code(festival.Region) ?? festival.Region ?? ""));
        return known < 1 ? $"Hardly anybody in {place} knows you" : $"{known:F0}% of people in {place} know you";
    }

    /// <summary>What cost the set most of what it could have been: how well the player is known there, or how well they play.</summary>
    public static string WhatHeldBack(Festival festival, FestivalPerformanceResult result)
    {
        // The gain from this set is taken off again, so that the advice rests on how known the
        // player was when they went on stage.
        var (known, live) = (Math.Max(Attributes.GetPopularityForRegion(festival.Region) - result.PopularityGained, 0), Attributes.Live);
        // Compares the points lost on each side. Popularity 40 loses 60 * 1.3 = 78 and Live 30
        // loses 70 * 0.8 = 56, so being unknown is blamed. A tie goes to Live, and talent isn't
        // weighed.
        return (100 - known) * (KnownInPresence + KnownInEngagement) > (100 - live) * LiveInSound
            ? $"{(known < 1 ? "Hardly anybody" : $"{known:F0}% of people")} in {Regions.NameInText(Regions.Code(festival.Region) ?? festival.Region)} had heard of you. Get better known there first."
            : "Your playing held you back. Spend XP on Live.";
    }

    /// <summary>
    /// The arms are tried from the top and each limit is exclusive, so exactly 75 still gets the
    /// text for above 50.
    /// </summary>
    public static string GeneratePerformanceHighlights(float rating) => rating switch
    {
        > 90 => "Absolutely stunning performance that will be remembered for years!",
        > 75 => "Great performance with several memorable moments.",
        > 50 => "Solid performance with good audience reception.",
        > 25 => "Mixed performance with some technical difficulties.",
        _ => "Performance faced significant challenges."
    };

    /// <summary>
    /// Limits are inclusive here, unlike in the highlights: 80 is a B+ and 79.9 a B. The arms must
    /// stay in falling order, as the first match wins.
    /// </summary>
    public static string GetPerformanceGrade(float rating) => rating switch
    {
        >= 95 => "A+",
        >= 90 => "A",
        >= 85 => "A-",
        >= 80 => "B+",
        >= 75 => "B",
        >= 70 => "B-",
        >= 65 => "C+",
        >= 60 => "C",
        >= 55 => "C-",
        >= 50 => "D+",
        >= 45 => "D",
        >= 40 => "D-",
        _ => "F"
    };

    /// <summary>Between a tenth and four tenths of the festival come to see a set.</summary>
    public static int CalculateAttendanceCount(FestivalInstance edition, Festival festival, float popularity)
    {
        // The edition's total is drawn once and stored, so later calls and the closing of the
        // edition work with the same number.
        if (edition.TotalAttendance < 1)
        {
            edition.TotalAttendance = EstimateFestivalTotalAttendance(edition, festival);
            UpdateFestivalInstance(edition);
        }
        // The multiplication by 4 is done as a long, so that a large attendance can't overflow an
        // int.
        var (least, most) = (edition.TotalAttendance / 10, (int)(edition.TotalAttendance * 4L / 10));
        // Even an unknown act draws 30% of the way from least to most. With 20,000 visitors the
        // limits are 2,000 and 8,000; popularity 50 gives a share of 0.65, so 5,900 before the
        // luck of 15% either way.
        var share = 0.3f + 0.7f * Math.Clamp(popularity / 100, 0, 1);
        return Math.Clamp((int)MathF.Round(Rand.Real(0.85f, 1.15f) * MathF.Round(least + (most - least) * share)), least, most);
    }

    private static int EstimateFestivalTotalAttendance(FestivalInstance edition, Festival festival)
    {
        // The length of the bill counts from half to one and a half: 10 acts give 1, and 20 or
        // more give 1.5.
        var bill = Math.Clamp(GetLineup(edition.InstanceID).Count / 20f + 0.5f, 0.5f, 1.5f);
        var known = 0.6f + 1.2f * Math.Clamp(festival.PublicPrestige / 100f, 0, 1);
        // Prestige 50 and 10 acts give 1.2 * 20,000 * 1 = 24,000 before 10% of luck either way.
        // The venue limits have the last word; Math.Clamp throws if the minimum is above the
        // maximum.
        return Math.Clamp((int)MathF.Round(Rand.Real(0.9f, 1.1f) * known * 20_000 * bill), festival.MinVenueCapacity, festival.MaxVenueCapacity);
    }

    private static int CalculateSocialMediaMentions(float overall, float popularity,
        float chemistry, FestivalInstance edition, Festival festival, bool isHeadliner)
    {
        // Rain costs 30% of the talk, and a condition of 8 or more adds 20%.
        var weather = edition.WeatherCondition switch { < RainyBelow => 0.7f, < 8 => 1, _ => 1.2f };
        var crowd = Math.Clamp(edition.TotalAttendance / 10_000f, 0.5f, 2);
        // Each factor multiplies the others: a rating of 60 with popularity 50, prestige 50 and
        // 15,000 visitors gives 3,000 * 1.5 * 1.5 * 1.5 = 10,125. Weather and luck are applied on
        // the next line.
        var talk = overall * 50 * (1 + popularity / 100) * (1 + festival.PublicPrestige / 100f) * crowd;
        // The headliner's 2,000 and the band's chemistry are added outside the product, so they
        // count the same in bad weather or after a poor set.
        var mentions = (isHeadliner ? 2_000 : 0) + chemistry * 10 + Rand.Real(0.8f, 1.5f) * weather * talk + Rand.Real(-500, 500);
        return (int)MathF.Round(Math.Clamp(mentions, 100, 50_000));
    }

    /// <summary>Closes an edition with its final figures. Where the player was on stage, their audience was a part of those who came: their number stays.</summary>
    public static void CompleteFestivalInstance(FestivalInstance edition)
    {
        edition.IsCompleted = true;
        // Only an edition without a total gets a random one. If its festival can't be found
        // either, the total stays below 1.
        if (edition.TotalAttendance < 1 && GetFestivalById(edition.FestivalID) is { } festival)
            edition.TotalAttendance = Rand.Int(festival.MinVenueCapacity, festival.MaxVenueCapacity + 1);
        // Depends on the attendance above, so it must come after it.
        edition.TotalRevenue = edition.TotalAttendance * Rand.Int(50, 200);
        UpdateFestivalInstance(edition);
    }
}
