/*
 * Lists the player's releases on a platform behind a row of format filters. A click on a toggle
 * calls Load with its key, which marks that toggle and has the one GeneralDiscAdapter query again
 * with the formats that belong to the key.
 */
namespace KEL;

/// <summary>All of the player's records on a platform, by format.</summary>
public sealed class PlatformViewAll : PlatformContent
{
    /// <summary>
    /// Formats is SQL text for an IN list, so each name carries its own quotes. Filters is built in
    /// this order, and Load relies on equal indexes in both.
    /// </summary>
    private static readonly (string Filter, string Text, string Formats)[] filters =
        [("All", "All", "'Album', 'Single', 'EP'"), ("Albums", "Albums", "'Album'"), ("Singles", "Singles", "'Single'"), ("Eps", "EPs", "'EP'")];

    public PlatformViewAll(PlatformPage page) : base("ViewAllContainer", page, page.Object)
    {
        Active = false;
        viewAllAdapter = new GeneralDiscAdapter(page, this, "Releases");
        Filters = [.. filters.Select(known =>
        {
            var button = new UiToggle(known.Filter + "Button", this) { Text = known.Text, Group = this };
            button.Clicked.Add(() => Load(known.Filter));
            return button;
        })];
    }

    public GeneralDiscAdapter viewAllAdapter { get; }
    public IReadOnlyList<UiToggle> Filters { get; }

    /// <param name="filter">"All", "Albums", "Singles" or "Eps"; empty for all. Another shows nothing.</param>
    public void Load(string filter)
    {
        var chosen = Array.FindIndex(filters, known => known.Filter == (filter == "" ? "All" : filter));
        for (var i = 0; i < filters.Length; i++)
            Filters[i].Set(i == chosen, quietly: true);
        // An unknown key leaves chosen at -1, which must not index the array; the quoted literal
        // keeps the IN list valid SQL.
        viewAllAdapter.getLatestDiscs(GameManager.bandName, chosen < 0 ? "''" : filters[chosen].Formats, showAll: true);
    }
}
