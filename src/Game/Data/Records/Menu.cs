namespace KEL;

public partial class menulevels
{
    public string Tag { get; set; } = "";
    public int Level { get; set; }
    public string? FirstLink { get; set; }
    public string? Desc { get; set; }

    /// <summary>Where a choice leads: a backdrop or a set, which is its picture.</summary>
    public string? Place { get; set; }

    public int minPop { get; set; }
    public int minMoney { get; set; }
    public float Money { get; set; }
    public float Health { get; set; }
    public float Creativity { get; set; }
    public float Happiness { get; set; }
    public float Talent { get; set; }
    public int DaysToIncrease { get; set; }
    public int tVar { get; set; }
    public bool finalEvent { get; set; }
    public bool firstevent { get; set; }
    public bool hidden { get; set; }
    public bool lastMenu { get; set; }
    public bool Single { get; set; }
    public bool Album { get; set; }
    public string? tSring1 { get; set; }
    public int maxMoneyVisible { get; set; }
    public int minMoneyVisible { get; set; }
    public int maxMembers { get; set; }
    public int minMembers { get; set; }
    public int lockedPop { get; set; }
    public bool isLocked { get; set; }
    public string? lockedMessage { get; set; }
    public bool isTourArea { get; set; }
    public bool opensXaml { get; set; }
}

public partial class curevents
{
    public string Tag { get; set; } = "";
    public string? Message { get; set; }
}
