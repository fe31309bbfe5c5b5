namespace KEL;

/// <summary>The player's record deal.</summary>
public static partial class ContractManager
{
    /// <summary>What a label thinks of an act that signs as offered.</summary>
    public const int GoodStart = 65;

    /// <summary>The label has a part in all that the player earns, also on tour and by merchandise.</summary>
    public static bool SharesAllIncome => Attributes.recordLabel != "" && Attributes.kType is DealType.ThreeSixty or DealType.ProfitSplit;

    /// <summary>Whether it still will after so many weeks: of a fixed term the end is known.</summary>
    internal static bool WillShareAllIncome(int weeks) =>
        SharesAllIncome && (weeks == 0 || playerContract.ContractLength != DealLength.FixedTerm || weeks < playerContract.FixedTermLeft);

    /// <summary>Empty without a deal, and with the player's own label. Whatever may end the deal replaces it: read it anew after that.</summary>
    public static PlayerContract playerContract { get => GameManager.Career.playerContract; set => GameManager.Career.playerContract = value; }

    /// <summary>From here on the player is signed. The row keeps the terms, the record counts what is left of them.</summary>
    /// <param name="label">The catalogue's row.</param>
    public static void Begin(RecordLabels label, PlayerContract deal)
    {
        var row = TermsOf(deal);
        row.Add("Active", true);
        row.InsertInto(Db, "Contracts");

        playerContract = deal;
        (Attributes.recordLabel, Attributes.recordLabelID, Attributes.labelReputation) = (label.Label, label.Recid, label.Reputation);
        Attributes.kType = deal.KType;
        Attributes.recoupedAdvances = Attributes.recoupedAdvancesLeft = deal.RecordAdvance;
        AchievementManager.playerStats.hasSignedRecordDealBefore = true;
    }

    /// <summary>The first deal decides what a label thinks of the player; later ones go on from there.</summary>
    public static void BeginRelationship(int companyID, int relationship) => Db.Execute(
        "UPDATE recordlabels SET hasRelationship = true, Relationship = ? WHERE RecordCompanyId = ? AND COALESCE(hasRelationship, 0) = 0",
        relationship, companyID);
}
