/*
 * Holds what the popularity screen shows for one role at a time: its texts, a whole percent for
 * each region, and the scene behind them. The constructor picks the role that fits the player's
 * career, and SelectRole changes it later. Both go through SetRole, which reads the regions anew
 * and then announces the properties that depend on the role. The percents are rounded for display,
 * so Rounded explains the case in which a goal looks reached but isn't.
 */
namespace KEL;

/// <summary>
/// The names are used as text: SelectRole parses them, and Known passes them to
/// Attributes.CareerPopularity. Renaming one changes both.
/// </summary>
public enum PopularityRole { Artist, Songwriter, Producer }

/// <summary>How known the player is in each region: as a performer, as a songwriter, or as a producer.</summary>
public sealed class PopularityViewModel : ViewModelBase
{
    internal const string RaisesWriters = "Finished requests, well-received songs for others and people you meet while writing raise it.";
    internal const string RaisesProducers = "Finished requests and hits for others raise it.";

    /// <summary>
    /// Info looks the role up directly, so a role without an entry here would throw.
    /// </summary>
    private static readonly Dictionary<PopularityRole, RoleData> roles = new()
    {
        [PopularityRole.Artist] = new("Artist Reach", "Artist Popularity",
            "Measures your public fame as a performer. Affects touring demand, chart performance, and fan growth. Records, interviews and shows raise it.", "\uf130", "#22D3EE"),
        [PopularityRole.Songwriter] = new("Songwriter Reputation", "Songwriter Reputation",
            "Measures industry respect and demand for your writing. Affects songwriting requests. " + RaisesWriters, "\uf5ac", "#C084FC"),
        [PopularityRole.Producer] = new("Producer Influence", "Producer Influence",
            "Measures your influence behind the scenes. Affects production requests. " + RaisesProducers, "\uf1de", "#FACC15")
    };

    /// <summary>
    /// From least to most full; House picks by position, so the order matters.
    /// </summary>
    private static readonly string[] houses = ["quarter", "half", "most", "full"];

    public PopularityViewModel()
    {
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        SelectRoleCommand = new DelegateCommand(name => SelectRole(name as string));
        SetRole(GetInitialRoleFromCareerType());
    }

    public PopularityRole Role { get; private set; }
    public RoleData Info => roles[Role];
    public IReadOnlyList<PopularityRegionViewModel> Regions { get; private set; } = [];

    /// <summary>Said where the whole percent is what the next stage asks for, and the player isn't there yet.</summary>
    public string Rounded
    {
        get
        {
            // With 40 needed, a best region of 39.6 rounds to 40 and the sentence appears. At 39.4
            // the screen shows 39, and at 40 the goal is met, so both give an empty text. The same
            // holds for a role that isn't the player's own career, because the goal belongs to
            // that career.
            var (needed, best) = (LevelsManager.NeededOfCareer, LevelsManager.RegionsThatCount.Max(region => Known(Role, region)));
            return Role == GetInitialRoleFromCareerType() && best < needed && Whole(best) == needed
                ? $"The next stage asks for {needed}%, and you have {LevelsManager.Percent(best, needed)}." : "";
        }
    }

    /// <summary>Where the role is lived: before a house as full as where the artist is known best, or where songs are made.</summary>
    public string Place => Role switch { PopularityRole.Artist => "tour-hall", PopularityRole.Songwriter => "writing", _ => "turntable" };
    /// <summary>
    /// For an artist, the best region's percent picks a quarter of the scale: 1 gives 4 / 100 = 0,
    /// quarter; 49 gives 196 / 100 = 1, half; 100 gives 4, which is capped at 3, full. The test for
    /// zero comes first and is also true for an empty list, so Max always has a region to look at.
    /// </summary>
    public string House => Role == PopularityRole.Songwriter ? UIMaster.HomePlace
        : Role == PopularityRole.Producer ? ""
        : Regions.All(region => region.Value == 0) ? "empty"
        : houses[Math.Min(Regions.Max(region => region.Value) * houses.Length / 100, houses.Length - 1)];

    /// <summary>A band is known together.</summary>
    public Company Company => Role == PopularityRole.Artist ? Company.Playing : Company.Alone;

    public bool IsArtistSelected => Role == PopularityRole.Artist;
    public bool IsSongwriterSelected => Role == PopularityRole.Songwriter;
    public bool IsProducerSelected => Role == PopularityRole.Producer;

    /// <summary>Takes the name of a <see cref="PopularityRole"/>.</summary>
    public DelegateCommand SelectRoleCommand { get; }

    public DelegateCommand GoBackCommand { get; }

    public void SelectRole(string? roleKey)
    {
        // TryParse also accepts numbers, so a text such as 7 would pass without IsDefined. Null,
        // unknown names and the role already shown change nothing.
        if (Enum.TryParse<PopularityRole>(roleKey, ignoreCase: true, out var role) && Enum.IsDefined(role) && role != Role)
            SetRole(role);
    }

    /// <summary>Whoever does everything is a performer first.</summary>
    private static PopularityRole GetInitialRoleFromCareerType() => AchievementManager.playerStats.CareerType switch
    {
        CareerKind.Songwriter => PopularityRole.Songwriter,
        CareerKind.Producer => PopularityRole.Producer,
        _ => PopularityRole.Artist
    };

    private static float Known(PopularityRole role, string region) =>
        role == PopularityRole.Artist ? Attributes.PopularityIn(region) : Attributes.CareerPopularity($"{role}", region);

    /// <summary>
    /// Clamping first keeps the result within 0 to 100. Halves go up, so 2.5 becomes 3, where the
    /// default rounding would give 2.
    /// </summary>
    private static int Whole(float popularity) => (int)MathF.Round(Math.Clamp(popularity, 0, 100), MidpointRounding.AwayFromZero);

    private void SetRole(PopularityRole role)
    {
        // Role and Regions are both set before anything is announced, since House and the other
        // computed properties read them when a listener asks.
        Role = role;
        Regions = [.. KEL.Regions.Listed.Select(code => new PopularityRegionViewModel(KEL.Regions.Name(code), Whole(Known(role, code))))];
        // The computed properties don't announce themselves. A new one that depends on the role
        // has to be added to this list, or the screen keeps its old value.
        foreach (var name in (string[])[nameof(Role), nameof(Info), nameof(Regions), nameof(Rounded), nameof(IsArtistSelected), nameof(IsSongwriterSelected), nameof(IsProducerSelected), nameof(Place), nameof(House), nameof(Company)])
            OnPropertyChanged(name);
    }
}

/// <param name="AccentText">The colour of all that belongs to the role.</param>
public sealed record RoleData(string Subtitle, string Title, string Description, string IconGlyph, string AccentText);

/// <param name="Value">0 to 100.</param>
public sealed record PopularityRegionViewModel(string Name, int Value)
{
    public string ValueText => Value + "%";
}
