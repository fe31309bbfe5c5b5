namespace KEL;

/// <summary>Airplay that was paid for.</summary>
public static partial class Radio
{
    /// <summary>Puts a single on a region's playlist that no playlist has yet.</summary>
    public static void InsertRecordToDiscsRadio(int discId, int songId, string region)
    {
        CheckRegion(region);
        Db.Execute($"""
            INSERT INTO DiscsRadio (DiscID, SongID, isPlayer, CurrentRotationLevel_DIvavEdazu{region}, DateAddedDIvavEdazu{region}, isPlaylistedOnDIvavEdazu{region}, hasPayolaActive)
            VALUES (?, ?, 1, 0, ?, 1, 1)
            """, discId, songId, StoredDate.Today);
    }

    /// <summary>A region plays a single as often as was paid for, also one that it hadn't on its playlist.</summary>
    public static void UpdateRecordInDiscsRadio(int discId, int rotationLevel, string region)
    {
        CheckRegion(region);
        Db.Execute($"""
            UPDATE DiscsRadio SET CurrentRotationLevel_DIvavEdazu{region} = ?, hasPayolaActive = 1, isPlaylistedOnDIvavEdazu{region} = 1,
                DateAddedDIvavEdazu{region} = CASE WHEN isPlaylistedOnDIvavEdazu{region} = 1 THEN DateAddedDIvavEdazu{region} ELSE ? END
            WHERE DiscID = ?
            """, rotationLevel, StoredDate.Today, discId);
    }

    /// <summary>The weekly countdown of what was bought.</summary>
    public static void RadioPayolaCheck()
    {
        Db.Execute("UPDATE RadioPayola SET isCompleted = (WeeksLeft <= 1), WeeksLeft = MAX(WeeksLeft - 1, 0) WHERE isCompleted = 0");
        Db.Execute("UPDATE DiscsRadio SET hasPayolaActive = EXISTS (SELECT 1 FROM RadioPayola p WHERE p.DiscID = DiscsRadio.DiscID AND p.isCompleted = 0) WHERE hasPayolaActive = 1");
    }

    /// <summary>What it means for a single that airplay was bought for to leave the air; empty for others.</summary>
    internal static string NoteOnPay(int discId, string region) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM RadioPayola WHERE DiscID = ? AND Region = ? AND isCompleted = 0)", discId, region)
            ? " The weeks of airplay you paid for run out all the same." : "";

    /// <summary>For how long the player has paid a region's stations to play a single; empty where they haven't.</summary>
    internal static string PaidWeeks(int discId, string region)
    {
        var weeks = Db.ExecuteScalar<int>(
            "SELECT COALESCE(MAX(WeeksLeft), 0) FROM RadioPayola WHERE DiscID = ? AND Region = ? AND isCompleted = 0", discId, region);
        return weeks > 0 ? $"You've paid for {weeks} more week(s).".WithPlurals() : "";
    }

    private static void CheckRegion(string region)
    {
        if (!Regions.Codes.Contains(region))
            throw new ArgumentException($"'{region}' is no region", nameof(region));
    }
}
