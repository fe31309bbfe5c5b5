/*
 * Holds the texts of one trophy room plaque for the dialog that shows it closely. FromPlaque is
 * the only way to make one, as the constructor is private; the values are set once there, and
 * CloseCommand takes the dialog off the Shell.
 */
namespace KEL;

/// <summary>A plaque, looked at closely.</summary>
public sealed class TrophyInspectViewModel : NotifyPropertyChanged, IDialog
{
    private TrophyInspectViewModel() => CloseCommand = new(() => Shell.Leave(this));

    public string Title { get; private init; } = "";
    public string Subtitle { get; private init; } = "";
    public string Description { get; private init; } = "";
    public string EarnedDate { get; private init; } = "";
    public string IconGlyph { get; private init; } = "";
    public DelegateCommand CloseCommand { get; }

    public static TrophyInspectViewModel FromPlaque(TrophyRoomPlaqueViewModel plaque) => new()
    {
        Title = plaque.Title, Subtitle = plaque.Subtitle, EarnedDate = plaque.EarnedDate, IconGlyph = plaque.IconGlyph,
        Description = $"You completed the {plaque.Title} and earned this reward. A testament to your dedication and skill in Backline.",
    };
}
