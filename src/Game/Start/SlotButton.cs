/*
 * Holds what the main menu shows for one slot and passes presses on to GameManager. MainMenu hands
 * Show a summary, or null for an empty slot, and sets IsLatest afterwards; SlotOrder then sorts
 * the buttons by these values.
 */
namespace KEL;

/// <summary>One save slot.</summary>
public sealed class SlotButton : UiButton
{
    public SlotButton(int number, SceneObject menu) : base("Save " + number, menu)
    {
        Label = new UiText("Label", this);
        Clicked.Add(() => GameManager.startGame(number));
        Delete = new UiButton("Delete", this) { Active = false };
        // The text is put together at the press, so it names the career shown at that moment.
        Delete.Clicked.Add(() => GameManager.AskToDelete(!IsUsed ? Name : Detail == "" ? Label.Text : $"{Label.Text} ({Detail})", () => GameManager.DeleteSlot(number)));
    }

    public UiText Label { get; }
    public UiButton Delete { get; }
    public bool IsUsed { get; private set => Change(ref field, value); }
    public bool IsLatest { get; internal set => Change(ref field, value); }
    public string Genre { get; private set => Change(ref field, value); } = "";

    /// <summary>Of the career; else whoever might begin one.</summary>
    public Appearance Artist { get; private set; } = new FirstAppearance();
    public int Level { get; private set; }

    /// <summary>How far the career has come, and its date.</summary>
    public string Detail { get; private set => Change(ref field, value); } = "";

    /// <summary>The file of the artist's face.</summary>
    public string? Face { get; private set => Change(ref field, value); }

    /// <summary>
    /// A career that couldn't be described comes with only a title. It still counts as used and
    /// offers Delete, with level 0 and an empty Detail.
    /// </summary>
    public void Show(SlotSummary? career)
    {
        IsUsed = Delete.Active = career is not null;
        Label.Text = career?.Title ?? "Create New Save";
        Genre = career?.Genre ?? "";
        Face = career?.Face;
        (Artist, Level) = (career?.Artist ?? new FirstAppearance(), career?.Level ?? 0);
        // Without a stage the date stands alone, with no separator.
        Detail = career is { Stage.Length: > 0 } ? $"{career.Stage} • {career.Date}" : career?.Date ?? "";
    }
}
