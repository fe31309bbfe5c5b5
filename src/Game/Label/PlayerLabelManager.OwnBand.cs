/*
 * Signs the player's own band to the player's own label and ends that deal again. The deal stands
 * in two places, an active row in Contracts and the fields on Attributes, which must agree. Both
 * public actions therefore check first, write the row inside DoWhole, and touch the fields only if
 * that succeeded. Signing needs a band without any deal and ending needs a self-signed one, so one
 * opens the way for the other.
 */
namespace KEL;

/// <summary>The player's own band on the player's own label: it keeps everything, and nothing runs out.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>
    /// Fills the counts of the contract row and albumsLeft on Attributes alike, so that both tell
    /// the same.
    /// </summary>
    private const int NoEnd = 999;

    /// <summary>Only who has no other deal.</summary>
    public bool CanSignPlayerBand() => GetCurrentLabel() is not null && Attributes.recordLabel == ""
        && !Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM Contracts WHERE Active = 1)");

    /// <summary>The whole game's test for it.</summary>
    public bool IsPlayerBandSelfSigned() => Db.ExecuteScalar<bool>("""
        SELECT EXISTS (SELECT 1 FROM recordlabels WHERE isPlayerOwned = 1 AND Name <> '' AND (Name = ? OR Name IN (SELECT RecordLabel FROM Contracts WHERE Active = 1)))
        """, Attributes.recordLabel);

    public bool CreatePlayerAutoContract()
    {
        // The first test already asks for a label; the pattern repeats it to bind one that isn't
        // null for the row and the fields below.
        if (!CanSignPlayerBand() || GetCurrentLabel() is not { } label)
        {
            DebugLog("Cannot create auto-contract: Player doesn't own label or is already signed");
            return false;
        }
        var isSigned = DoWhole("Signing the own band", () =>
        {
            ContractManager.CloseOffers();
            SelfContract(label.Name).InsertInto(Db, "Contracts");
        });
        // After a failure the fields stay as they were, or the band would count as signed with no
        // contract behind it.
        if (!isSigned)
            return false;
        (Attributes.recordLabel, Attributes.recordLabelID, Attributes.kType) = (label.Name, int.Parse(label.Id), "");
        (Attributes.advance, Attributes.royalties, Attributes.albumsLeft) = (0, 1, NoEnd);
        return true;
    }

    public bool TerminatePlayerAutoContract()
    {
        if (!IsPlayerBandSelfSigned() || GetCurrentLabel() is not { } label)
        {
            DebugLog("Cannot terminate auto-contract: Player is not self-signed");
            return false;
        }
        // The row stays in the table as an inactive one, found by the label's name and not by a
        // contract number.
        if (!DoWhole("Ending the own band's contract", () => Db.Execute("UPDATE Contracts SET Active = 0 WHERE RecordLabel = ? AND Active = 1", label.Name)))
            return false;
        // CanSignPlayerBand compares with the empty string, so this is what lets the band sign
        // again.
        Attributes.recordLabel = "";
        Attributes.recordLabelID = 0;
        Attributes.advance = Attributes.royalties = Attributes.albumsLeft = 0;
        AchievementManager.playerStats.hasSignedRecordDealBefore = true;
        return true;
    }

    private static RowValues SelfContract(string label)
    {
        var row = new RowValues();
        row.Add("RecordLabel", label);
        row.Add("KType", DealType.OwnLabel);
        row.Add("KLength", "Permanent");
        foreach (var right in new[] { "Active", "Masters", "ReleaseControl" })
            row.Add(right, true);
        // Shares are fractions of one: 1 is the whole of the income.
        foreach (var share in new[] { "Royalties", "StreamRoyalties", "MerchRoyalties", "TourRoyalties" })
            row.Add(share, 1f);
        foreach (var nothing in new[] { "Advance", "CycleLength", "CycleTimeLeft", "AlbumCycles" })
            row.Add(nothing, 0);
        foreach (var count in new[] { "AlbumsLeft", "LabelOptions", "LabelOptionsLeft", "FixedTerm", "FixedTermLeft", "EPs", "EPsLeft", "DeluxeAlbums", "DeluxeAlbumsLeft" })
            row.Add(count, NoEnd);
        return row;
    }
}
