namespace KEL;

public partial class StartingStories
{
    public string Name { get; set; } = "";
    public string firstname { get; set; } = "";
    public string lastname { get; set; } = "";
    public string? Desc { get; set; }
    public string Label { get; set; } = "";
    public string? Home { get; set; }
    public float Money { get; set; }
    public int instruments { get; set; }
    public int minMembers { get; set; }
    public int maxMembers { get; set; }
    public string? MembersGender { get; set; }
    public int ExtraPoints { get; set; }
    public string? Diffuclty { get; set; }
    public float LocalPop { get; set; }
    public float USAPop { get; set; }
    public float UKPop { get; set; }
    public float EUPop { get; set; }
    public float CAPop { get; set; }
    public float OCPop { get; set; }
    public float JPPop { get; set; }
    public float SKPop { get; set; }
    public float AFPop { get; set; }
    public float HomePop { get; set; }
    public bool HomePopBool { get; set; }
    public int singing { get; set; }
    public int rapping { get; set; }
    public int screaming { get; set; }
    public int dancing { get; set; }
    public int songwriting { get; set; }
    public int producing { get; set; }
    public int commercial { get; set; }
    public int urban { get; set; }
    public int indie { get; set; }
    public int popular { get; set; }
    public int classical { get; set; }
    public int chemistry { get; set; }
    public int live { get; set; }
    public bool LabelContract { get; set; }
    public int Advance { get; set; }
    public int Options { get; set; }
    public float Royalties { get; set; }
    public int AlbumsLeft { get; set; }
    public bool SameLastName { get; set; }
    public int Followers { get; set; }
    public int FollowersHome { get; set; }
    public bool FollowersHomeBool { get; set; }
    public int FollowersLocal { get; set; }
    public int FollowersUSA { get; set; }
    public int FollowersUK { get; set; }
    public int FollowersEU { get; set; }
    public int FollowersCA { get; set; }
    public int FollowersAF { get; set; }
    public int FollowersJP { get; set; }
    public int FollowersSK { get; set; }
    public int FollowersOC { get; set; }
}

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
