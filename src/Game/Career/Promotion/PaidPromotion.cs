namespace KEL;

/// <summary>Fame that can be bought. Whoever sells it promises nothing, and most of it may come to light.</summary>
public static partial class PaidPromotion
{
    private const float UsualRisk = 0.1f;

    /// <summary>The money goes only when all of it is done: no rollback gives cash back.</summary>
    private static void Buy(float price, string category, Action effect)
    {
        var isOwnTransaction = Db.BeginTransaction();
        try
        {
            effect();
            if (isOwnTransaction) Db.Commit();
        }
        catch
        {
            if (isOwnTransaction) Db.Rollback();
            throw;
        }
        Attributes.AddToMoney(-price, category);
    }

    /// <summary>The public thinks less of the player, where it is asked at all.</summary>
    private static void Expose(Opinion opinion)
    {
        if (!GameManagerAdvancedSettings.ArePublicOpinionsEnabled) return;
        PublicOpinionsManager.AddOpinion(opinion);
        PublicOpinionsManager.ChangeHomePopularity(opinion.Effect);
    }
}
