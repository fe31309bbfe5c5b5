/*
 * Covers managers with their traits, logs and tasks, and the media outlets, calendar entries and
 * jobs around them. Managers and traits meet in ManagerTrait, assigned tasks point at a task by
 * TaskID, and calendar events carry a ManagerLogID. The records only hold values; the one lookup
 * here is Jobs.Find, which reads from Catalogue.
 */
namespace KEL;

public partial class Manager
{
    public int ManagerID { get; set; }
    public string FirstName { get; set; } = "";
    public string LastName { get; set; } = "";
    public int Level { get; set; }
    public string Gender { get; set; } = "";
    public bool IsHired { get; set; }
    /// <summary>
    /// A decimal keeps fractions such as 0.1 exactly, but C# will not mix it with float or double
    /// without a cast, which matters when multiplying by float prices.
    /// </summary>
    public decimal CutPercentage { get; set; }
    public int WeeklySalary { get; set; }
    public string? Affiliation { get; set; }
}

public partial class ManagerTrait
{
    /// <summary>
    /// One row per trait, so a manager with three traits has three rows with the same ManagerID.
    /// </summary>
    public int ManagerID { get; set; }
    public int TraitID { get; set; }
}

public partial class ManagerLog
{
    public int LogID { get; set; }
    public string LogStatus { get; set; } = "";
    public string LogEntry { get; set; } = "";
    public string? LogTag { get; set; }
    public string? TaskType { get; set; }
    public string? ReferenceVariable { get; set; }
}

public partial class ManagerTask
{
    public int TaskID { get; set; }
    public string? TaskType { get; set; }
    public string? TaskName { get; set; }
    public string? TaskDesc { get; set; }
    public string? TaskFrequency { get; set; }
}

public partial class AvailableTasks
{
    public int TaskID { get; set; }
    public string? Task { get; set; }
    public string? TaskType { get; set; }
    public string? TaskDesc { get; set; }
    public string? TaskToDo { get; set; }
}

public partial class AssignedTask
{
    public int AssignedTaskID { get; set; }
    /// <summary>
    /// Refers to the task, while AssignedTaskID names this assignment of it.
    /// </summary>
    public int TaskID { get; set; }
    public string? TaskType { get; set; }
}

public partial class MediaOutlets
{
    public int id { get; set; }
    public string? media { get; set; }
    public string? medium { get; set; }
    public string location { get; set; } = "";
    public int popularity { get; set; }
    public bool interview { get; set; }
    public bool performance { get; set; }
    public string? gender { get; set; }
    public float minPop { get; set; }
    public float maxPop { get; set; }
    public string genre { get; set; } = "";
    public string? schedule { get; set; }
}

public partial class MediaAction
{
    public int MediaActionID { get; set; }
    public string? Action { get; set; }
    public string? CoreAction { get; set; }
    public float CoreWeight { get; set; }
    public float MinPopularity { get; set; }
    public string? MediaType { get; set; }
}

public partial class MediaEvents
{
    public string? Media { get; set; }
    public int PromoTrigger { get; set; }
    public string? PromoId { get; set; }
}

public partial class CalendarEvent
{
    public int EventID { get; set; }
    /// <summary>
    /// A number, unlike the text dates in many other records, so the two forms need converting
    /// before they can be compared.
    /// </summary>
    public long EventDate { get; set; }
    public string? EventType { get; set; }
    public string EventName { get; set; } = "";
    /// <summary>
    /// Null when no third party is stored, whereas PurposeID and ManagerLogID cannot be null and
    /// read 0 when unset.
    /// </summary>
    public int? ThirdPartyID { get; set; }
    public string? ThirdPartyType { get; set; }
    public int PurposeID { get; set; }
    public string? Purpose { get; set; }
    public float ResultVar { get; set; }
    public bool isManagerBooked { get; set; }
    public int ManagerLogID { get; set; }
}

public partial class Jobs
{
    public string? Job { get; set; }
    public string? Instrument { get; set; }
    public bool Classical { get; set; }
    public bool Popular { get; set; }
    public bool Production { get; set; }

    /// <summary>
    /// Returns null when no job has that name. A null argument also finds nothing, since SQL never
    /// counts a comparison with NULL as true, so an empty Job slot of a genre can be passed as it
    /// is.
    /// </summary>
    public static Jobs? Find(string? job) => Catalogue.QueryFirstRecord<Jobs>("SELECT * FROM jobs WHERE Job = ? LIMIT 1", job);
}
