namespace KEL;

/// <summary>The start screen: six save slots.</summary>
public class MainMenu : SceneComponent
{
    private static MainMenu? instance { get => field.OrNone(); set; }

    public IReadOnlyList<SlotButton> Slots { get; private set; } = [];
    public SlotOrder Order { get; } = new();

    /// <summary>For who can't open a career any more, too.</summary>
    public UiButton ReportButton { get; private set; } = null!;

    /// <summary>Shows a used slot by its career, and an empty one as an invitation.</summary>
    /// <param name="hasFiles">Something of a career lies there, even if it can't be opened any more.</param>
    public static void ShowSlot(int number, SlotSummary? career, bool hasFiles)
    {
        if (instance is null) Log.Error($"[CheckSavedGames] There is no button \"Save {number}\"");
        else instance.Slots[number - 1].Show(career, hasFiles);
    }

    /// <summary>The slot that was played last invites to go on; before the first career, the first one to begin.</summary>
    public static void MarkLatest(int number)
    {
        for (var i = 0; i < instance?.Slots.Count; i++) instance.Slots[i].IsLatest = i + 1 == number;
        instance?.Order.Sort(instance.Slots);
    }

    public static void OfferSupport() => instance?.ReportButton.Active = CloudAuthManager.CanSignIn;

    protected override void Created()
    {
        instance = this;
        Slots = [.. Enumerable.Range(1, GameManager.SlotCount).Select(number => new SlotButton(number, Object))];
        ReportButton = Object.AddButton("Report a Problem", "Report a Problem", XamlManager.ShowBugReportDialog);
        ReportButton.Active = false;
    }
}

/// <summary>The slots by what can be done with them, and who of their artists stands on the menu's stage.</summary>
public sealed class SlotOrder : Observable
{
    private const int Places = GameManager.SlotCount - 1;

    /// <summary>The one to go on with, or to begin with.</summary>
    public SlotButton? Latest { get; private set => Change(ref field, value); }
    public IReadOnlyList<SlotButton> Others { get; private set => Change(ref field, value); } = [];
    public IReadOnlyList<SlotButton> Free { get; private set => Change(ref field, value); } = [];

    /// <summary>Before the first career somebody waits at the edge of the light.</summary>
    public Appearance Artist { get; private set => Change(ref field, value); } = new FirstAppearance("Male");

    /// <summary>The artists of the other careers; none where there are fewer.</summary>
    public IReadOnlyList<Appearance?> Behind { get; private set => Change(ref field, value); } = new Appearance?[Places];
    public string Step { get; private set => Change(ref field, value); } = "first";

    /// <summary>The house fills with the career.</summary>
    public string Crowd { get; private set => Change(ref field, value); } = "";

    internal void Sort(IReadOnlyList<SlotButton> slots)
    {
        Latest = slots.FirstOrDefault(slot => slot.IsLatest);
        Others = [.. slots.Where(slot => slot.IsUsed && !slot.IsLatest)];
        Free = [.. slots.Where(slot => !slot.IsUsed && !slot.IsLatest)];
        Step = Latest is { IsUsed: true } ? "" : "first";
        Crowd = Latest?.Level switch { null or < 2 => "", < 5 => "start-crowd-few", < 8 => "start-crowd-half", _ => "start-crowd-full" };
        Artist = Latest?.Artist ?? new FirstAppearance("Male");
        Behind = [.. Others.Select(slot => slot.Artist).Concat(new Appearance?[Places]).Take(Places)];
    }
}

/// <summary>One save slot.</summary>
public sealed class SlotButton : UiButton
{
    public SlotButton(int number, SceneObject menu) : base("Save " + number, menu)
    {
        Label = new UiText("Label", this);
        Clicked.Add(() => GameManager.startGame(number));
        Delete = new UiButton("Delete", this) { Active = false };
        Delete.Clicked.Add(() => GameManager.AskToDelete(IsUsed ? Label.Text : Name, () => GameManager.DeleteSlot(number)));
    }

    public UiText Label { get; }
    public UiButton Delete { get; }
    public bool IsUsed { get; private set => Change(ref field, value); }
    public bool IsLatest { get; internal set => Change(ref field, value); }
    public string Genre { get; private set => Change(ref field, value); } = "";

    public Appearance? Artist { get; private set; }
    public int Level { get; private set; }

    /// <summary>How far the career has come, and its date.</summary>
    public string Detail { get; private set => Change(ref field, value); } = "";

    /// <summary>The file of the artist's face.</summary>
    public string? Face { get; private set => Change(ref field, value); }

    public void Show(SlotSummary? career, bool hasFiles)
    {
        IsUsed = career is not null;
        Delete.Active = hasFiles;
        Label.Text = career?.Title ?? "Create New Save";
        Genre = career?.Genre ?? "";
        Face = career?.Face;
        (Artist, Level) = (career?.Artist, career?.Level ?? 0);
        Detail = career is { Stage.Length: > 0 } ? $"{career.Stage} • {career.Date}" : career?.Date ?? "";
    }
}
