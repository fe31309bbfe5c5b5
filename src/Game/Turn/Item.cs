namespace KEL;

/// <summary>One activity of the menu, and the turn that it starts.</summary>
public partial class Item : SceneComponent
{
    public float AddToHealth { get; set; }
    public float AddToCreativity { get; set; }
    public float AddToHappiness { get; set; }
    public float tVar { get; set; }
    public float ItemCost { get; set; }
    public float AddToMoney { get; set; }
    public int DaysToIncrease { get; set; }
    public int currentMenuLevel { get; set; }
    public string ItemDescription { get; set; } = "";
    public string menuLink { get; set; } = "";
    public string ItemTag { get; set; } = "";
    public List<string> messageList { get; set; } = [];
    public bool finalEvent { get; set; }
    public bool firstEvent { get; set; }
    public bool lastMenu { get; set; }
    public string tempRecordLabel { get; set; } = "";
    public string lockedMessage { get; set; } = "";
    public int LoopCount { get; set; }

    /// <summary>What the activity makes in a studio; none for all others.</summary>
    public SessionOrder? Session { get; set; }
}
