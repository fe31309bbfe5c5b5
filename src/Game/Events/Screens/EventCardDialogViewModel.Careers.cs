/*
 * Recognises career cards by their wording and reorders allOptions before the view gets them.
 * SetEventData calls OrderCareers after AddOptions and before it fills Options, so Index is
 * settled by then, while OriginalIndex still names the story's own choice for the outcome.
 */
namespace KEL;

/// <summary>Cards that offer another career: the present one stands last, and says so.</summary>
public partial class EventCardDialogViewModel
{
    private static readonly string[] careers = [CareerKind.Artist, CareerKind.Songwriter, CareerKind.Producer, CareerKind.TripleThreat];

    /// <summary>
    /// The first matching arm wins: "Songwriter and Producer" gives Songwriter, and a text without
    /// a known word gives null.
    /// </summary>
    public static string? GetCareerTypeFromText(string? text) => (text ?? "").ToLowerInvariant() switch
    {
        var label when label.Contains("triple threat") => CareerKind.TripleThreat,
        var label when label.Contains("songwriter") || label.Contains("song writer") => CareerKind.Songwriter,
        var label when label.Contains("producer") => CareerKind.Producer,
        var label when label.Contains("artist") => CareerKind.Artist,
        _ => null
    };

    private void OrderCareers()
    {
        if (!allOptions.Exists(option => CareerOf(option) != null))
            return;
        var current = OutcomesManager.GetCurrentCareerType();
        foreach (var option in allOptions.Where(IsCurrent))
        {
            (option.CardSubtitle, option.IsPresentCareer) = ("No change", true);
            if (string.IsNullOrEmpty(option.CardDescription))
                option.CardDescription = $"You are already a {current} ({LevelsManager.StageOfCareer()})";
        }
        // An option without a career gets -1 and stays in front, where the two-step code looks for
        // its opener. With Producer as the present career, opener, Producer, Artist have the keys
        // -1, 4, 0 and become opener, Artist, Producer.
        var ordered = allOptions.OrderBy(option => IsCurrent(option) ? careers.Length : Array.IndexOf(careers, CareerOf(option))).ToList();
        allOptions.Clear();
        allOptions.AddRange(ordered);
        foreach (var (i, option) in allOptions.Index())
            option.Index = i;

        bool IsCurrent(EventOption option) => string.Equals(CareerOf(option), current, StringComparison.OrdinalIgnoreCase);
        static string? CareerOf(EventOption option) => option.IsCardOption ? GetCareerTypeFromText(option.Text) : null;
    }
}
