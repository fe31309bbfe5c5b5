/*
 * Builds a button for each save slot and lets other code set its caption through the static
 * ShowSlot. Created has to run first, because it sets the instance and the list that ShowSlot
 * uses; before that, ShowSlot logs an error.
 */
namespace KEL;

/// <summary>The start screen: six save slots.</summary>
public class MainMenu : SceneComponent
{
    private static MainMenu? instance { get => field.OrNone(); set; }

    public IReadOnlyList<SlotButton> Slots { get; private set; } = [];

    /// <summary>Shows a used slot by its title, and an empty one as an invitation.</summary>
    public static void ShowSlot(int number, string? title)
    {
        // Slots count from 1 and the list from 0, so slot 1 is Slots[0]. A number outside 1 to
        // SlotCount throws.
        if (instance is null) Log.Error($"[CheckSavedGames] There is no button \"Save {number}\"");
        else instance.Slots[number - 1].Show(title);
    }

    protected override void Created()
    {
        instance = this;
        Slots = [.. Enumerable.Range(1, GameManager.SlotCount).Select(number => new SlotButton(number, Object))];
    }
}

/// <summary>One save slot.</summary>
public sealed class SlotButton : UiButton
{
    public SlotButton(int number, SceneObject menu) : base("Save " + number, menu)
    {
        Label = new UiText("Label", this);
        Clicked.Add(() => GameManager.startGame(number));
    }

    public UiText Label { get; }
    public bool IsUsed { get; private set => Change(ref field, value); }

    public void Show(string? title)
    {
        // Null alone means an empty slot; any other title counts as used.
        IsUsed = title is not null;
        Label.Text = title ?? "Create New Save";
    }
}
