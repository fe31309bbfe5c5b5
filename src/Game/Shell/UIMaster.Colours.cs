/*
 * Turns scores, percentages and relationship values into labels and colour codes, and wraps text
 * in colour tags. The threshold switches share the six constants below and are tried from the top,
 * so their bounds must stay in falling order. Labels and relationship colours have separate
 * bounds: 60 is "Friends" but already has the best colour.
 */
namespace KEL;

/// <summary>The colours and labels of relationships, percentages and scores.</summary>
public partial class UIMaster
{
    private const string Best = "#1DFF00", Good = "#CDFF00", Fair = "#FFE200", Weak = "#FFA700", Poor = "#FF6C00", Bad = "#FF1600";

    /// <param name="tVal">About -100 to 100.</param>
    public static string getRelationshipStatus(float tVal, bool color)
    {
        // Only exactly 0 makes strangers: 0.5 is "Neutral Terms", -0.5 "Bad Terms", and below -50
        // comes "Extreme Dislike".
        var label = tVal switch
        {
            >= 75 => "Close Friends",
            >= 50 => "Friends",
            >= 25 => "Good Terms",
            > 0 => "Neutral Terms",
            0 => "Strangers",
            >= -50 => "Bad Terms",
            _ => "Extreme Dislike",
        };
        return color ? $"<color={RelationshipColor(tVal)}>{label}</color>" : label;
    }

    /// <summary>A percentage in its colour.</summary>
    public static string getColorHtml(string tText, int tVal) => $"<color={PercentageColor(tVal)}>{tText}%</color>";

    /// <summary>A mention in the colour of the social feed.</summary>
    public static string VedizaTag(string tText) => $"<color={Tone.Name}>{tText}</color>";

    internal static string ScoreColor(int score) => score switch { >= 80 => Best, >= 60 => Fair, >= 40 => Poor, _ => Bad };
    internal static string RelationshipColor(float value) =>
        value switch { >= 60 => Best, >= 40 => Good, >= 0 => Fair, >= -20 => Weak, >= -40 => Poor, _ => Bad };
    internal static string PercentageColor(int value) => value switch { > 79 => Best, > 59 => Good, > 39 => Weak, > 19 => Poor, _ => Bad };
}
