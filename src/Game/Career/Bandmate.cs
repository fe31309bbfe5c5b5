namespace KEL;

/// <summary>Whether the band is where the player is, and what it does there.</summary>
public enum Company { Alone, Together, Playing }

/// <summary>Somebody who plays beside the player.</summary>
/// <param name="Instrument">As jobs name it; empty for whoever sings.</param>
public sealed record Bandmate(string Name, string Gender, string Instrument)
{
    private static readonly string[] atDrums = ["drums_1"], atKeys = ["keys_1", "keys_2"], besideIt = ["casual"];

    /// <summary>In the band's own order. The player isn't among them.</summary>
    public static IReadOnlyList<Bandmate> All =>
        GameManager.PlayerDataService is not { IsOpen: true } career ? []
        : career.Query<BandMembers>("SELECT name, gender, role FROM bandmembers WHERE player = false ORDER BY bandpos")
            .ConvertAll(member => new Bandmate(member.name, member.gender ?? "", InstrumentOf(member.role)));

    /// <summary>Somebody leaves for good. The followers that all have won together stay with the band.</summary>
    public static void Leave(BandMembers member)
    {
        TeamData.LeaveAll(member);
        var shares = Regions.Codes.Select(code => "CoreFollowers" + code).Select(fans =>
            $"{fans} = {fans} + COALESCE((SELECT {fans} FROM bandmembers WHERE name = ?1), 0) / (SELECT COUNT(*) - 1 FROM bandmembers)");
        Db.Execute($"UPDATE bandmembers SET {string.Join(", ", shares)} WHERE name <> ?1", member.name);
        Db.Execute("DELETE FROM bandmembers WHERE name = ?", member.name);
        Db.Execute("DELETE FROM charmodels WHERE CharID = ? AND CharID > 0", member.CharID);
    }

    /// <summary>What the player does between the others: who only works for others produces or writes.</summary>
    public static string PlayersWork =>
        AchievementManager.playerStats.CareerType switch { CareerKind.Producer => "Turntables", CareerKind.Songwriter => "Piano", _ => InstrumentOf(Attributes.job) };

    /// <summary>What the player plays in the band. Alone they sing, with a guitar if it's theirs.</summary>
    public static string PlayersInstrument => InstrumentOf(Attributes.job) is var own && (Attributes.memberCount > 1 || HangsOnPlayer(own)) ? own : "";

    /// <summary>Whoever sings while the player plays or produces.</summary>
    public static Bandmate? Singer => PlayersInstrument == "" ? null : All.FirstOrDefault(mate => mate.Instrument == "");

    /// <summary>How the player plays for others. Who is alone with a guitar sings to it.</summary>
    public static string[] PlayersPoses => Attributes.memberCount == 1 && HangsOnPlayer(PlayersInstrument)
        ? [.. PosesAt(PlayersInstrument).Select(Moods.Sung)] : PosesAt(PlayersInstrument);

    public static string InstrumentOf(string? role) => Jobs.Find(role ?? "") switch
    {
        { Instrument: { Length: > 0 } instrument } => instrument,
        { Production: true } => "Turntables",
        _ => "",
    };

    /// <summary>How somebody plays an instrument; singers hold a microphone.</summary>
    public static string[] PosesAt(string instrument) => instrument switch
    {
        "" => Figures.Plan?.Lists["micPoses"] ?? [],
        _ when HangsOnPlayer(instrument) => Figures.Plan?.Lists["guitarPoses"] ?? [],
        "Drums" or "Percussion" => atDrums,
        "Keyboard" or "Piano" or "Turntables" => atKeys,
        _ => besideIt,
    };

    public static bool HangsOnPlayer(string instrument) => instrument is "Guitar" or "Bass" or "Banjo";
}
