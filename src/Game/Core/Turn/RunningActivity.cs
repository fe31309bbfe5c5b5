namespace KEL;

/// <summary>What the player spends these days on, as plain data: a career that was closed in the middle of it goes on with it.</summary>
public sealed class RunningActivity
{
    public string ItemTag { get; set; } = "";
    public string ItemDescription { get; set; } = "";

    /// <summary>The lines of the day view.</summary>
    public List<string> messageList { get; set; } = [];

    public int DaysToIncrease { get; set; }
    public int LoopCount { get; set; }

    /// <summary>The day of it that brings the result; 0 for none.</summary>
    public int FinalDay { get; set; }

    public bool firstEvent { get; set; }
    public float ItemCost { get; set; }
    public float AddToHealth { get; set; }
    public float AddToCreativity { get; set; }
    public float AddToHappiness { get; set; }
    public float AddToMoney { get; set; }
    public float tVar { get; set; }

    /// <summary>What the day view says, and where it shows the player: by its category, and what was chosen for it.</summary>
    public string Status { get; set; } = "";

    public string Place { get; set; } = "";
    public string? ChosenPlace { get; set; }

    /// <summary>What the player chose on the way to it: a destination, a region, a size of venue.</summary>
    public string Choice { get; set; } = "";

    public string SecondChoice { get; set; } = "";

    /// <summary>What it makes in a studio; none for all others.</summary>
    public SessionOrder? Session { get; set; }

    /// <summary>The booked tour that is running; 0 for small gigs.</summary>
    public int TourId { get; set; }

    /// <summary>The single that a video is shot for; 0 for all else.</summary>
    public int SingleToFilm { get; set; }

    /// <summary>How far a song idea has come, from 0 to 100.</summary>
    public float Idea { get; set; }

    /// <summary>One was ripe, so that there was a song to write.</summary>
    public bool HadIdea { get; set; }

    public bool HasManager { get; set; }
    public long ListenersBefore { get; set; }
    public bool CheckedLongHoliday { get; set; }

    /// <summary>Where the numbers of the coming day begin: a day that is played again goes as it went before.</summary>
    public int Seed { get; set; }

    /// <summary>How many of them its beginning has taken already.</summary>
    public int Draws { get; set; }
}
