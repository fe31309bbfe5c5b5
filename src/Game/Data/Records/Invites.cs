namespace KEL;

public partial class Invites
{
    public string? InviteType { get; set; }
    public string? String1 { get; set; }
    public string? String2 { get; set; }
    public string? PlayerResponse { get; set; }

    /// <summary>None until somebody has been answered, or kept waiting.</summary>
    public bool? PlayerAccepts { get; set; }

    public string? DayString { get; set; }
    public int Day { get; set; }
    public int Week { get; set; }
    public int Year { get; set; }
    public float Float1 { get; set; }
    public int rowid { get; set; }

    public static Invites? Find(int row) => Db.QueryFirstRecord<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE rowid = ?", row);

    /// <summary>An invitation that comes today.</summary>
    /// <param name="about">Who or what invites.</param>
    /// <param name="offer">What a feature keeps with it, as JSON.</param>
    /// <returns>Its row.</returns>
    public static int Add(string type, string? about, string? offer, float fee = 0)
    {
        Db.Execute("INSERT INTO Invites (InviteType, String1, String2, Float1, Day, DayString, Week, Year) VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
            type, about, offer, fee, GameManager.day, StoredDate.Today, GameManager.week, GameManager.year);
        return (int)Db.getLastInsertRowId();
    }

    /// <summary>Whoever hears nothing takes it for a no.</summary>
    public static void CloseUnanswered(string type) =>
        Db.Execute("UPDATE Invites SET PlayerAccepts = false, PlayerResponse = 'No Response' WHERE PlayerResponse IS NULL AND InviteType = ?", type);

    /// <param name="response">What the player said, as the invitation's kind words it.</param>
    public static void Answer(int row, bool accepts, string response) =>
        Db.Execute("UPDATE Invites SET PlayerAccepts = ?, PlayerResponse = ? WHERE rowid = ?", accepts, response, row);
}

public partial class invitationevents
{
    public string? InviteType { get; set; }
    public string? InviteText { get; set; }
    public string? InviteTitle { get; set; }
    public string? InviteCategory { get; set; }
    public string? Option1 { get; set; }
    public string? Option2 { get; set; }
    public string? Option3 { get; set; }
}
