namespace KEL;

/// <summary>Where the career is heading, and what that does to it.</summary>
[PopupTemplate("Trends", Layer = "Foremost")]
public sealed class TrendsUI : SceneComponent
{
    private const string Single = "[single]";

    /// <summary>How many steps lead up to where the player stands, of ten.</summary>
    public int Level => LevelsManager.StepsOfCareer;

    /// <summary>Nobody cheers at a bad trend, and the band would.</summary>
    public string Pose { get; } =
        CareerTrendManager.currentTrendName is "Flop Era" or "Career Slump" or "Dormant" or "Forgotten" or "Passed Prime" ? "sad" : "";

    public Company Company => Pose == "" ? Company.Together : Company.Alone;

    /// <summary>What ends a bad trend.</summary>
    public string End { get; } = CareerTrendManager.Harm is var (_, end) ? $"This lasts until {end}." : "";

    public UiText CareerTrendText { get; private set; } = null!;
    public UiText FlavorText { get; private set; } = null!;
    public UiText EffectText { get; private set; } = null!;

    /// <summary>Leads to the trends within reach.</summary>
    public UiButton Eligible { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        var trend = CareerTrendManager.currentTrend;
        CareerTrendText = new UiText(nameof(CareerTrendText), Object) { Text = trend.Name };
        FlavorText = new UiText(nameof(FlavorText), Object)
        {
            Text = Cause(trend.Name) is { Length: > 0 } cause ? trend.FlavorText.Replace(Single, cause) : trend.FlavorText
        };
        EffectText = new UiText(nameof(EffectText), Object) { Text = CareerTrendManager.GetEffects(trend.Name) };
        Eligible = Object.AddButton(nameof(Eligible), "What could come next", UIMaster.ShowEligibleTrendsUI);
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }

    /// <summary>The song that brought the trend about.</summary>
    private static string? Cause(string trend) => trend switch
    {
        "Viral Sensation" => Db.ExecuteScalar<string>("""
            SELECT s.Song FROM musicvideos v JOIN Songs s ON s.rowid = v.SongId WHERE v.Player = 1 AND v.isViral = 1 ORDER BY v.wks LIMIT 1
            """),
        "One Hit Wonder" when Db.ExecuteScalar<string>(
            "SELECT Title FROM AllDiscs WHERE Player = 1 AND DiscFormat = 'Single' AND Released = 1 AND isSmashHit = 1 LIMIT 1") is { } hit => $"\"{hit}\"",
        _ => null
    };
}
