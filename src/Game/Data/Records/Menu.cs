namespace KEL;

/// <summary>A choice of the activity menu.</summary>
public class menulevels
{
    /// <summary>The kind of activity, which its rules, events and messages go by.</summary>
    public string Tag { get; set; } = "";

    /// <summary>How far down in the menu it stands, from 1 on.</summary>
    public int Level { get; set; }

    /// <summary>The branch of the menu to which it belongs on all levels.</summary>
    public string? FirstLink { get; set; }

    /// <summary>Its title, as players read it.</summary>
    public string? Desc { get; set; }

    /// <summary>Where a choice leads: a backdrop or a set, which is its picture.</summary>
    public string? Place { get; set; }

    public int minPop { get; set; }

    /// <summary>What it costs.</summary>
    public int minMoney { get; set; }

    /// <summary>What it earns.</summary>
    public float Money { get; set; }

    public float Health { get; set; }
    public float Creativity { get; set; }
    public float Happiness { get; set; }
    public float Talent { get; set; }

    /// <summary>How many days it takes.</summary>
    public int DaysToIncrease { get; set; }

    /// <summary>A figure that each kind reads in its own way: how good a studio, writer or film crew is, how many weeks a tour is rehearsed, how much a retreat does for the band.</summary>
    public int tVar { get; set; }

    /// <summary>Whether its last day tells what came of it.</summary>
    public bool finalEvent { get; set; }

    /// <summary>Whether its first day begins with an event of its own.</summary>
    public bool firstevent { get; set; }

    public bool hidden { get; set; }

    /// <summary>Whether a press on it begins the week; else it leads to the next level.</summary>
    public bool lastMenu { get; set; }

    public bool Single { get; set; }
    public bool Album { get; set; }
    public string? tSring1 { get; set; }

    /// <summary>How much money one must have to see it, and with how much one doesn't see it any more.</summary>
    public int minMoneyVisible { get; set; }
    public int maxMoneyVisible { get; set; }

    public int maxMembers { get; set; }
    public int minMembers { get; set; }
    public int lockedPop { get; set; }
    public bool isLocked { get; set; }
    public string? lockedMessage { get; set; }
    public bool isTourArea { get; set; }
    public bool opensXaml { get; set; }

    /// <summary>Which kinds of career have it: where nothing is said, all.</summary>
    public bool? allowArtist { get; set; }
    public bool? allowSongwriter { get; set; }
    public bool? allowProducer { get; set; }

    /// <summary>Its place among the others of its level.</summary>
    public int sortID { get; set; }
}

public partial class curevents
{
    public string Tag { get; set; } = "";
    public string? Message { get; set; }
}
