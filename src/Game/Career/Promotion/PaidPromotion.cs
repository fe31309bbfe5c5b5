namespace KEL;

/// <summary>Fame for money: most purchases may come to light, which costs popularity.</summary>
public static partial class PaidPromotion
{
    private const float UsualRisk = 0.1f;

    /// <summary>What it costs when a purchase comes to light, and how likely that is; empty where nobody minds.</summary>
    internal static string Warning(Opinion verdict, float risk = UsualRisk)
    {
        if (risk == 0 || !GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
            return "";
        var effects = verdict.EffectText.Split('\n', StringSplitOptions.TrimEntries).Select(effect => char.ToLowerInvariant(effect[0]) + effect[1..]);
        return $"There's a {100 * risk:0}% chance that people find out and call you \"{verdict.Title}\" for {verdict.Cooldown} weeks: "
            + $"{string.Join(", ", effects)}.";
    }

    private static void Buy(float price, string category, Action effect) => Db.InTransaction(() =>
    {
        effect();
        Attributes.AddToMoney(-price, category);
    });

    /// <summary>What people know of a purchase is told when that is decided; what comes to light costs popularity everywhere.</summary>
    /// <param name="decision">As the posts that wait for it name it.</param>
    internal static void Reveal(string decision, Func<Opinion> verdict)
    {
        var fans = Db.Query<VedizaQueue>("SELECT * FROM VedizaQueue WHERE stringToMatch = ?", decision);
        // Before the scandal can get the player banned from hearing of it.
        fans.ForEach(fan => VedizaMessages.newVediza(fan.message, null, null, fan.vedizaUser, 0, 0));
        foreach (var fan in fans)
        {
            StatsHooks.Tell(new PayolaNoticed(fan.vedizaUser ?? "", fan.message ?? "", fan.caught));
            if (!fan.caught || !GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
                continue;
            var opinion = verdict();
            PublicOpinionsManager.AddOpinion(opinion);
            Attributes.AddToPopularityAllRegions(opinion.Effect);
        }
        Db.Execute("DELETE FROM VedizaQueue WHERE stringToMatch = ?", decision);
    }

    /// <summary>The public thinks less of the player, where it is asked at all.</summary>
    private static void Expose(Opinion opinion)
    {
        if (!GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
            return;
        PublicOpinionsManager.AddOpinion(opinion);
        PublicOpinionsManager.ChangeHomePopularity(opinion.Effect);
    }
}
