namespace KEL;

/// <summary>The beginning of a deal.</summary>
public static partial class ContractManager
{
    /// <summary>Signs with a label that made an offer: all others lapse, and its advance is paid, with the bonus that nobody has to earn back.</summary>
    /// <param name="relationship">What the label thinks of the player by now, if it didn't know the player before.</param>
    public static void Sign(RecordLabels label, PlayerContract deal, int relationship)
    {
        Db.InTransaction(() =>
        {
            CloseOffers();
            GoalsManager.Forget();
            BeginRelationship(label.Recid, relationship);
            Begin(label, deal);
            StatsHooks.OnRecordLabelContractSigned(label.Label, deal.KType, deal.SigningBonus);
            Attributes.AddToMoney(deal.RecordAdvance, Finances.Advance);
            deal.BonusPaid = deal.SigningBonus;
            if (deal.BonusPaid > 0)
                Attributes.AddToMoney(deal.BonusPaid, Finances.SigningBonus);
            GoalsManager.CreateMandates();
            GoalsManager.CheckGoals();
        });
        GameManager.SaveGame();
    }

    /// <summary>Who has signed is no longer to be had: offers lapse, and demos get no answer.</summary>
    internal static void CloseOffers() => Db.Execute(
        "UPDATE demosubmissions SET SubmissionStatus = 'Void' WHERE SubmissionStatus = 'Pending'; UPDATE contractoffers SET isActive = false");
}
