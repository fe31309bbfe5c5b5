namespace KEL;

/// <summary>One activity of the menu, and the turn that it starts.</summary>
public partial class Item : SceneComponent
{
    /// <summary>What is saved of it while its days pass; the names below are doors to it.</summary>
    internal RunningActivity Running { get; private set; } = new();

    public string ItemTag { get => Running.ItemTag; set => Running.ItemTag = value; }
    public string ItemDescription { get => Running.ItemDescription; set => Running.ItemDescription = value; }
    public List<string> messageList { get => Running.messageList; set => Running.messageList = value; }
    public int DaysToIncrease { get => Running.DaysToIncrease; set => Running.DaysToIncrease = value; }
    public int LoopCount { get => Running.LoopCount; set => Running.LoopCount = value; }
    public bool firstEvent { get => Running.firstEvent; set => Running.firstEvent = value; }
    public float ItemCost { get => Running.ItemCost; set => Running.ItemCost = value; }
    public float AddToHealth { get => Running.AddToHealth; set => Running.AddToHealth = value; }
    public float AddToCreativity { get => Running.AddToCreativity; set => Running.AddToCreativity = value; }
    public float AddToHappiness { get => Running.AddToHappiness; set => Running.AddToHappiness = value; }
    public float AddToMoney { get => Running.AddToMoney; set => Running.AddToMoney = value; }
    public float tVar { get => Running.tVar; set => Running.tVar = value; }
    public SessionOrder? Session { get => Running.Session; set => Running.Session = value; }

    /// <summary>What the player chose on the way to it.</summary>
    internal MenuPath Path
    {
        get => new(Running.Choice, Running.SecondChoice);
        set => (Running.Choice, Running.SecondChoice) = value;
    }

    public string menuLink { get; set; } = "";
    public bool finalEvent { get; set; }
    public bool lastMenu { get; set; }
    public string tempRecordLabel { get; set; } = "";
    public string lockedMessage { get; set; } = "";

    /// <summary>A press on it: changes the menu's level, opens a screen, or starts the turn.</summary>
    public partial void ProcessItem();

    /// <summary>A press on a locked activity.</summary>
    public void Locked() => UIMaster.ShowPopupNoPause("Locked", lockedMessage);
}
