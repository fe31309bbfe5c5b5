namespace KEL;

/// <summary>What a story does to the player's studio, and what a caught sample costs.</summary>
public static partial class OutcomesManager
{
    /// <summary>Under which a card knows the penalty that it is about.</summary>
    internal const string Penalty = "penaltyId";

    internal static bool HandleStudioLoss(EffectData data)
    {
        PersonalStudioManager.RemoveStudio();
        return true;
    }

    internal static bool HandleStudioPaymentPlan(EffectData data)
    {
        if (data.value < 1)
            return false;
        PersonalStudioManager.ApplyPaymentPlan(data.value);
        return true;
    }

    /// <summary>Pays for the caught sample that the card is about; a card that names none means the newest that isn't settled yet.</summary>
    internal static bool HandleIllegalSamplingSettlement(EffectData data)
    {
        var penalty = Db.ExecuteScalar<int>("SELECT MAX(PenaltyID) FROM IllegalSamplePenalties WHERE PaidSettlement = 0 AND PenaltyID = COALESCE(?, PenaltyID)",
            GameEventsManager.priorContext.Values.GetValueOrDefault(Penalty));
        var settlement = Db.ExecuteScalar<int>("SELECT SettlementAmount FROM IllegalSamplePenalties WHERE PenaltyID = ?", penalty);
        if (settlement < 1)
        {
            Log.Warn("[OutcomesManager] No unpaid penalty found or invalid base settlement: " + settlement);
            return false;
        }
        var amount = (int)((float)Math.Max(data.value, 1) * settlement);
        Attributes.AddToMoney(-amount, Finances.Misc);
        Db.Execute("UPDATE IllegalSamplePenalties SET PaidSettlement = 1, SettlementAmount = ? WHERE PenaltyID = ?", amount, penalty);
        data.value = -amount;
        return true;
    }
}
