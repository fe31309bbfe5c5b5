/*
 * Gives static access to the player's label through PlayerLabelManager, and turns tier numbers
 * into names and colours. The label is read anew at each access without notifying listeners, so
 * hold one result when several values must agree. The id is what the journal queries of LabelBooks
 * and LabelOutlook filter by.
 */
namespace KEL;

/// <summary>The short way to the player's label, and how the tiers of its acts look.</summary>
public static class LabelManagerHelper
{
    /// <summary>
    /// The position is the tier number, so inserting or reordering entries would relabel existing
    /// acts.
    /// </summary>
    private static readonly (string Name, string Colour, string TextColour)[] tiers =
    [
        ("Unknown", "#6B7280", "White"),
        ("Local Artist", "#8B5A2B", "White"),
        ("Local Has-Been", "#6B7280", "White"),
        ("Local Celebrity", "#CD7F32", "White"),
        ("Underground Artist", "#C0C0C0", "White"),
        ("Up And Comer", "#FFD700", "Black"),
        ("On The Way Out", "#FF8C00", "White"),
        ("Mainstream Artist", "#32CD32", "White"),
        ("Household Name", "#1E90FF", "White"),
        ("Rising Star", "#FF69B4", "White"),
        ("Popular Artist", "#9370DB", "White"),
        ("Genre Star", "#FF4500", "White"),
        ("Superstar", "#FF6347", "White"),
        ("Legacy Artist", "#DAA520", "Black"),
        ("Passed Prime", "#708090", "White")
    ];

    /// <summary>As it is now; none when the player has founded none.</summary>
    public static LabelData? CurrentLabelFromDatabase => PlayerLabelManager.Instance.GetFreshCurrentLabel(notify: false);

    public static int CurrentLabelId => PlayerLabelManager.Instance.GetCurrentLabelId();

    public static string GetTierName(int tier) => Of(tier).Name;
    public static string GetTierColor(int tier) => Of(tier).Colour;
    public static string GetTierTextColor(int tier) => Of(tier).TextColour;

    /// <summary>
    /// Tiers outside the table share entry 0: 14 gives "Passed Prime", while 15 and -1 give
    /// "Unknown".
    /// </summary>
    private static (string Name, string Colour, string TextColour) Of(int tier) => tiers[tier >= 0 && tier < tiers.Length ? tier : 0];
}
