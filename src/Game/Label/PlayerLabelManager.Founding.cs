namespace KEL;

/// <summary>How the player comes by a label.</summary>
public sealed partial class PlayerLabelManager
{
    // A release names its company by number, whether the catalogue has it or the career: the own label stands above them all.
    private const int OwnLabelID = 1_000_000;

    // Acts without a deal have these in place of a company.
    private static readonly string[] noLabels = ["Unsigned", "Independent"];

    /// <summary>Whether a label of that name would be taken for another: an act belongs to the label that its company names.</summary>
    public static bool IsNameTaken(string name)
    {
        name = name.Trim();
        return noLabels.Contains(name, StringComparer.OrdinalIgnoreCase)
            || Db.Query<string>("SELECT Name FROM recordlabels WHERE Name IS NOT NULL")
                .Concat(LabelRows.All().Select(label => label.Label))
                .Any(label => string.Equals(label.Trim(), name, StringComparison.OrdinalIgnoreCase));
    }

    /// <summary>Enters the player's label into the career, with the money it begins with.</summary>
    /// <param name="location">The region of its headquarters by name, the first in which its records sell.</param>
    public void Found(string name, IEnumerable<string> genres, string location, string logo)
    {
        var home = Regions.Code(location) ?? throw new ArgumentException($"\"{location}\" is no region.", nameof(location));
        Db.InTransaction(() =>
        {
            Db.Execute($"""
                INSERT INTO recordlabels (Recid, RecordCompanyId, Name, PlayerGenres, Location, Finances, isPlayerOwned, OwnerType, OwnerID, LabelXP, LabelLevel,
                    LabelReputation, BaseValue, RecentDeclines, areTraitsHidden, hasRuveveriv, hasZizivEzive, hasDozuradIvudo, hasRevOdari, hasZorezOruzi,
                    hasRudido, hasRuvozudaDid, hasRoster, hasNationalDistribution, hasStreaming{home}, hasSales{home}, Size)
                VALUES (?1, ?1, ?2, ?3, ?4, ?5, 1, 'Player', 0, 0, 0, 0, 10000, 0, 0, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 'Regional')
                """, OwnLabelID, name, string.Join(", ", genres), location, FoundingMoney);
            OpenJournal("Founding money");
            DatabaseSetting.Write("LabelLogo", logo);
        });
        RefreshLabelData(notify: false);
        WriteSize();
    }

    /// <summary>A small label's records don't get as far as a world label's.</summary>
    internal void WriteSize()
    {
        var size = GetCurrentLabelSize();
        var (abroad, atHome) = size switch
        {
            LabelSize.Global => (1, 1),
            LabelSize.International => (0.65, 0.85),
            LabelSize.National => (0.4, 0.65),
            _ => (0.2, 0.55)
        };
        Db.Execute("UPDATE recordlabels SET Size = ?, InfluenceMultiplier = ?, HomeVisibilityMultiplier = ? WHERE isPlayerOwned = 1",
            size.ToString(), abroad, atHome);
    }
}
