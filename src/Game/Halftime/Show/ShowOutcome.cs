using static KEL.BigGame;

namespace KEL;

/// <summary>What a headline show brings, by how it went down.</summary>
/// <param name="Reception">0 to 100.</param>
internal readonly record struct ShowOutcome(int Reception, bool IsControversy)
{
    public string Grade => GradeOf(Reception);

    public string Headline => (IsControversy, Reception) switch
    {
        (true, < 60) => "Halftime Show Sparks Backlash",
        (true, _) => "Big Show, Bigger Discourse",
        (_, >= 85) => "A Career-Defining Halftime Show",
        (_, >= 70) => "Halftime Show Lands With the Crowd",
        (_, >= 55) => "Halftime Show Gets Mixed Reviews",
        _ => "Halftime Show Struggles Under the Spotlight"
    };

    public int PopularityGain => Math.Clamp(Round(Reception / 18f) - (IsControversy ? 1 : 0), 0, 8);
    public int LeagueGain => Math.Clamp(Round(Reception / 20f) - (IsControversy ? 2 : 0), -2, 8);

    /// <summary>With those who were on stage.</summary>
    public int GuestRelationshipGain => Reception switch { >= 80 => 3, >= 60 => 1, _ => 0 };

    /// <summary>What the streams of the songs in the set are multiplied by, for <see cref="StreamingWeeks"/>.</summary>
    public float SetlistFactor => IsControversy ? Reception >= 60 ? 1.25f : 0.9f : Reception switch { >= 85 => 1.6f, >= 70 => 1.4f, _ => 1.18f };

    public float RecentFactor => IsControversy ? Reception >= 60 ? 1.1f : 1.05f : Reception switch { >= 85 => 1.3f, >= 70 => 1.15f, _ => 1.08f };
    public float CatalogFactor => IsControversy ? Reception >= 60 ? 1.03f : 1 : Reception switch { >= 85 => 1.12f, >= 70 => 1.05f, _ => 1 };
    public int StreamingWeeks => IsControversy ? 4 : Reception switch { >= 85 => 8, >= 70 => 6, _ => 3 };

    /// <summary>0 while stations play nothing of the player's, else 1.</summary>
    public float RadioFactor => IsControversy || Reception < 50 ? 0 : 1;

    public int RadioWeeks => (IsControversy, Reception) switch { (true, >= 60) => 4, (true, _) => 6, (_, < 50) => 3, _ => 0 };
    public string? Fallout =>
        (IsControversy, Reception) switch { (true, >= 60) => "RadioCaution", (true, _) => "RadioResistance", (_, < 50) => "SoftRadioResistance", _ => null };
    public bool IsMeme => IsControversy && Reception < 70;

    /// <param name="stance">What the set was made of.</param>
    public int HypeGain(string? stance) => Math.Clamp(SetlistStance.ModifierOf(stance).Hype + Round(Reception / 6f) + 5 - (IsControversy ? 5 : 0), 0, 25);

    public long StreamsGain(int songs) => Reception * 1_000_000L + songs * 250_000L;

    public static string GradeOf(int reception) => reception switch { >= 90 => "A+", >= 80 => "A", >= 70 => "B", >= 55 => "C", >= 40 => "D", _ => "F" };
}
