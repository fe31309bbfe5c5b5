/*
 * Works out for undivided rows of the label's journal which acts their sums belong to.
 * DivideEarlier looks whether there is work, then names the act on rows that concern one, spreads
 * the upkeep over the acts signed at the time, and shares out streams and sales by record for each
 * label the player owns. NameActs must run before DivideUpkeep, which reads the acts it has put on
 * signing and legal rows. The steps touch only rows that have neither a source nor metadata, so
 * what is divided stays as it is on a later run.
 */
using System.Text.Json;

namespace KEL;

/// <summary>Journals of earlier versions didn't say whose each sum was. Their words tell of single acts; what concerned several is divided by what is known today.</summary>
internal static partial class LabelBooks
{
    private const string Undivided = "SourceEntityId IS NULL AND Metadata IS NULL";

    public static void DivideEarlier()
    {
        // Asks only for the categories that get Metadata. NameActs can leave a row without an act
        // when its words name none, and such a row would otherwise start the work at every call.
        if (!Db.ExecuteScalar<bool>($"SELECT EXISTS (SELECT 1 FROM LabelWalletTransactions WHERE {Undivided} AND Category IN (?, ?, ?))",
            TransactionCategory.StreamRoyalties, TransactionCategory.SalesRoyalties, TransactionCategory.Fees))
        {
            return;
        }
        Db.InTransaction(() =>
        {
            NameActs();
            DivideUpkeep();
            foreach (var label in Db.Query<int>("SELECT Recid FROM recordlabels WHERE isPlayerOwned = 1"))
            {
                // Read once per label and used twice: streams are weighed by the records' streams,
                // sales by their copies.
                var records = RecordIncome.InAll(label);
                DivideRoyalties(label, TransactionCategory.StreamRoyalties, records, record => record.Streams);
                DivideRoyalties(label, TransactionCategory.SalesRoyalties, records, record => record.Copies);
            }
        });
    }

    /// <summary>One name may be part of another: the longest that stands there is meant.</summary>
    private static void NameActs() => Db.Execute($"""
        UPDATE LabelWalletTransactions SET SourceEntityId = (
            SELECT b.BandId FROM bands b WHERE b.BandId IN (SELECT BandID FROM PlayerNPCContracts) AND instr(Description, b.name) > 0 ORDER BY length(b.name) DESC LIMIT 1)
        WHERE {Undivided} AND Category IN (?, ?, ?, ?)
        """, TransactionCategory.ContractSigningBonuses, TransactionCategory.AlbumAdvances, TransactionCategory.MarketingSpend, TransactionCategory.LegalFees);

    /// <summary>Each week between an act's signing and its end.</summary>
    private static void DivideUpkeep() => Db.Execute($"""
        UPDATE LabelWalletTransactions AS week SET Metadata = (
            SELECT json_group_object(signed.SourceEntityId, ?1) FROM LabelWalletTransactions signed
            WHERE signed.Category = ?2 AND signed.SourceEntityId IS NOT NULL AND signed.TxID < week.TxID
                AND NOT EXISTS (SELECT 1 FROM LabelWalletTransactions ended WHERE ended.SourceEntityId = signed.SourceEntityId AND ended.Category = ?3 AND ended.TxID < week.TxID)
                AND NOT EXISTS (SELECT 1 FROM PlayerNPCContracts c WHERE c.BandID = signed.SourceEntityId AND c.Status = 'Expired' AND c.EndDate < week.GameDate))
        WHERE {Undivided} AND Category = ?4
        """, -(long)PlayerLabelManager.CalculateArtistSupportCosts(1, Db.ExecuteScalar<int>("SELECT LabelLevel FROM recordlabels WHERE isPlayerOwned = 1")),
        TransactionCategory.ContractSigningBonuses, TransactionCategory.LegalFees, TransactionCategory.Fees);

    /// <summary>Whatever came in belongs to the records that were out, the more the more of their income is still unaccounted for.</summary>
    private static void DivideRoyalties(int label, TransactionCategory category, List<RecordIncome> records, Func<RecordIncome, decimal> income)
    {
        // The order matters, since each week's division lowers what is left for the weeks after
        // it.
        var weeks = Db.Query<LabelWalletTransaction>(
            $"SELECT TxID, Amount, GameDate FROM LabelWalletTransactions WHERE LabelID = ? AND {Undivided} AND Category = ? ORDER BY TxID", label, category);
        var left = records.ToDictionary(record => record, income);
        // Without any known income there is nothing to weigh by, and the scaling below would
        // divide by zero. The rows then stay undivided.
        if (left.Values.Sum() is not (> 0 and var total))
            return;
        // Scales the incomes to the sum of these weeks. Incomes of 300 and 100 with weeks of 80
        // and 120 become 150 and 50, which together make the 200 that came in.
        foreach (var record in records)
            left[record] *= weeks.Sum(week => week.Amount) / total;
        foreach (var week in weeks)
        {
            // Only records that were out by then take part; comparing the dates as text needs them
            // written year first. If just the first record was out in the week of 80, it has 70
            // left, and the week of 120 is weighed 70 to 50. The floor of 1 keeps a record whose
            // share is used up from weighing nothing or less.
            var parts = RecordIncome.Divide((long)week.Amount,
                records.FindAll(record => string.CompareOrdinal(record.ReleaseDate, week.GameDate) <= 0), record => Math.Max(left[record], 1));
            foreach (var (record, amount) in parts)
                left[record] -= amount;
            // Once Metadata is filled, the row no longer matches Undivided and is passed over from
            // then on.
            Db.Execute("UPDATE LabelWalletTransactions SET Metadata = ? WHERE TxID = ?",
                JsonSerializer.Serialize(RecordIncome.Credit(parts), Json.Plain), week.TxID);
        }
    }
}
