/*
 * Looks up which traits a manager has and which icon goes with a trait. Of reads the trait ids
 * from Db in the order they were added, finds each in the catalogue and drops those that are
 * unknown or have no name. IconOf works from the name alone and needs no database.
 */
namespace KEL;

/// <summary>What people of the business are like.</summary>
public static class ManagerTraits
{
    private const string Other = "\uf06e";

    /// <summary>
    /// Keys must be in lower case, because IconOf lowers the name before it looks: "Knows a Guy" is
    /// found as "knows a guy". Hyphens aren't evened out, so a trait spelled both ways needs two
    /// entries.
    /// </summary>
    private static readonly Dictionary<string, string> icons = new()
    {
        ["loyal"] = "\uf004",
        ["perfectionist"] = "\uf005",
        ["sticky fingers"] = "\uf4c0",
        ["genre specialist"] = "\uf02d",
        ["organized"] = "\uf02d",
        ["lyrical genius"] = "\uf1dd",
        ["reclusive"] = "\uf236",
        ["lazy"] = "\uf236",
        ["creative"] = "\uf1fc",
        ["strategic"] = "\uf1e3",
        ["workaholic"] = "\uf0f2",
        ["quick writer"] = "\uf017",
        ["cautious"] = "\uf023",
        ["detail-oriented"] = "\uf00e",
        ["detail oriented"] = "\uf00e",
        ["negotiator"] = "\uf0e3",
        ["poor negotiator"] = "\uf0e3",
        ["big-picture"] = "\uf57d",
        ["big picture"] = "\uf57d",
        ["risk taker"] = "\uf135",
        ["risk-taker"] = "\uf135",
        ["collaborative"] = "\uf0c0",
        ["networker"] = "\uf0c0",
        ["greedy"] = "\uf51e",
        ["melody master"] = "\uf001",
        ["knows a guy"] = "\uf2b5",
        ["aggressive"] = "\uf0e7",
        ["impulsive"] = "\uf0e7",
        ["analytical"] = "\uf1ec",
        ["charismatic"] = "\uf2c0",
        ["hands off"] = "\uf256",
    };

    /// <summary>As the career lists them. One that the catalogue doesn't know is left out.</summary>
    public static List<Trait> Of(int managerID) => [.. Db.Query<int>("SELECT TraitID FROM ManagerTraits WHERE ManagerID = ? ORDER BY rowid", managerID)
        .Select(id => Catalogue.QueryFirstRecord<Trait>("SELECT * FROM Traits WHERE TraitID = ?", id)).OfType<Trait>().Where(trait => trait.Name != "")];

    /// <summary>The icon font's character for a trait's name.</summary>
    public static string IconOf(string trait) => icons.GetValueOrDefault(trait.ToLowerInvariant(), Other);
}
