/*
 * Plain data read from the backend's JSON by BandManager; texts that the answer leaves out stay
 * empty, numbers stay 0.
 */
namespace KEL;

/// <summary>A career as the backend knows it.</summary>
public sealed class Band
{
    public int id { get; set; }
    public string game_id { get; set; } = "";
    public string name { get; set; } = "";
    public string genre { get; set; } = "";
    public int formation_week { get; set; }
    public int formation_year { get; set; }
    public bool is_active { get; set; }
    public string created_at { get; set; } = "";

    /// <summary>
    /// Parses anew at each read, and throws a FormatException while created_at is empty.
    /// </summary>
    public DateTime CreatedDateTime => DateTime.Parse(created_at);
}
