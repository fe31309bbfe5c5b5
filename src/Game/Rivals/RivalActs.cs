namespace KEL;

/// <summary>Which acts of the world may be drawn for something: conditions on <c>bands</c>, whose one value is the player's act.</summary>
internal static class RivalActs
{
    public const string Performing = "performer = 1 AND name <> ?";

    /// <summary>The acts of the player's own label do what it plans.</summary>
    public const string OnTheirOwn = "name <> ? AND COALESCE(company, '') NOT IN (SELECT Name FROM recordlabels WHERE isPlayerOwned = 1 AND Name IS NOT NULL)";

    public const string NotOfOwnLabel = "performer = 1 AND " + OnTheirOwn;

    /// <summary>How an act gets on with the player, in words: nobody is a stranger to their label's acts.</summary>
    public static string TermsOf(Bands act, float relationship) =>
        relationship == 0 && act.company is { Length: > 0 } label && (label == Attributes.recordLabel || IsOfOwnLabel(act))
            ? "Labelmates" : UIMaster.getRelationshipStatus(relationship, false);

    public static bool IsOfOwnLabel(Bands act) =>
        Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM recordlabels WHERE Name = ? AND isPlayerOwned = 1)", act.company);
}
