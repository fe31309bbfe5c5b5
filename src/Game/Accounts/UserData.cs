namespace KEL;

/// <summary>Whoever is signed in, as the account screens show them.</summary>
public sealed class UserData
{
    public string cloud_uid { get; set; } = "";
    public string display_name { get; set; } = "";
    public string email { get; set; } = "";
    public bool is_anonymous { get; set; }
    public DateTime last_login { get; set; }

    /// <summary>The careers that the backend knows of them.</summary>
    public int total_bands { get; set; }
}
