namespace KEL;

/// <summary>The levels themselves, and what players read about them.</summary>
public sealed partial class LabelsLevelManager
{
    /// <param name="IsMet">Without it the goal only says what labels of that kind are known for.</param>
    private sealed record Goal(string Text, Func<bool>? IsMet = null);

    /// <param name="XP">What leaving the level asks for; so for the reputation, which must have been there for some weeks.</param>
    private sealed record Rung(string Name, string Flavour, int XP, int Reputation, int Weeks, params Goal[] Goals)
    {
        public static Rung? Of(LabelLevel level) => rungs.ElementAtOrDefault((int)level);
    }

    private static readonly Rung[] rungs =
    [
        new("Unknown", "You haven't established your label yet. Start by building your reputation and signing your first artists.", 0, 6, 2,
            new("Sign your first artist", () => instance.SignFirstArtist()),
            new("Release your first single", () => instance.ReleaseFirstSingle()), new("Establish a label office")),
        new("Small Startup", "Just getting off the ground. No clout. [Regional]", 670, 11, 4,
            new("Release your first album", () => instance.ReleaseFirstAlbum()), new("Build local presence")),
        new("Local Buzz", "Building a name in your city. First signings.", 2_500, 21, 6,
            new("Achieve 50,000 total album sales"), new("Have an artist reach Top 40"), new("Expand to a new genre")),
        new("Indie Challenger", "Starting to compete with mid-tier labels.", 5_000, 31, 8,
            new("Have a Gold album"), Sign(4), new("Establish national distribution")),
        new("Scene Staple", "Recognized across a genre or niche. [Eligible for National]", 5_360, 41, 10,
            new("Have an artist reach Top 10"), new("Achieve 10 million total streams"), new("Win an industry award")),
        new("Industry Watchlist", "Bigger labels are watching. You've got momentum. [National: can release in all 9 regions]", 8_040, 51, 12,
            new("Have a Platinum album"), Sign(5), new("Establish international presence")),
        new("Respected Player", "Artists seek you out. You're charting consistently.", 17_000, 61, 16,
            new("Have 3 Top 10 hits"), new("Achieve 1 million total album sales"), new("Influence genre trends")),
        new("Trendsetter", "Known for shaping sounds or scenes. [Eligible for International]", 23_000, 71, 20,
            new("Have a #1 hit"), Sign(8), new("Establish global distribution")),
        new("Power Label", "Access to A-listers. Real industry weight.", 20_100, 81, 24,
            new("Have 3 #1 hits"), new("Achieve 100 million total streams"), new("Dominate charts consistently")),
        new("Hit Factory", "Your artists dominate charts and media. [Eligible for Global]", 26_800, 91, 30,
            new("Have a Diamond album"), Sign(10), new("Become an industry icon")),
        new("Legendary Empire", "Iconic. Artists dream of signing to your label.", 0, 0, 0)
    ];

    private static Goal Sign(int acts) => new($"Sign at least {acts} artists", () => instance.SignMultipleArtists(acts));

    public string? GetLevelString() => Rung.Of(CurrentLevel)?.Name;
    public string? GetLevelFlavorString() => Rung.Of(CurrentLevel)?.Flavour;
    public string? GetNextLevelString() => Rung.Of(CurrentLevel + 1)?.Name;

    /// <summary>As players read it: what a level opens is said by <see cref="GainOf"/>.</summary>
    internal string Description => GetLevelFlavorString()?.Split(" [")[0] ?? "";

    /// <summary>What a level has over the one below it, for who is on the way there or has just arrived.</summary>
    internal static string GainOf(int level)
    {
        var (costs, forEachAct) = PlayerLabelManager.RiseOfCosts(level);
        return $"{OpenedAt(level)}{Rung.Of((LabelLevel)level)?.Name} costs ${costs:N0} more a week, plus ${forEachAct:N0} for each act.";
    }

    /// <summary>The first levels open nothing.</summary>
    private static string OpenedAt(int level)
    {
        var (before, room) = (PlayerLabelManager.CalculateMaxArtistSlots(level - 1), PlayerLabelManager.CalculateMaxArtistSlots(level));
        var (smaller, size) = (PlayerLabelManager.SizeAt(level - 1), PlayerLabelManager.SizeAt(level));
        return (room > before ? $"Room for {room} acts instead of {before}. " : "")
            + (size == smaller ? ""
                : (size == LabelSize.National ? "Records come out in all regions. " : "More people hear about your acts' records. ") + "Scouts find more talented acts. ");
    }

    /// <summary>Whether a requirement only says what such labels are known for.</summary>
    public static bool IsWaived(string requirement) => rungs.Any(rung => rung.Goals.Any(goal => goal.Text == requirement && goal.IsMet is null));

    /// <summary>The experience that the next levels wait for, the nearest sum that one asks for; all there is to reach at the top.</summary>
    public int GetXPToReach() => rungs.Skip((int)CurrentLevel).Select(rung => rung.XP).FirstOrDefault(xp => xp > 0, rungs.Max(rung => rung.XP));

    /// <summary>What the next level asks for, a line each, with a mark for what is there.</summary>
    public string? GetNextLevelRequirements()
    {
        if (CurrentLevel == LabelLevel.LegendaryEmpire)
            return "This is the highest level. You've achieved legendary status!";
        if (Rung.Of(CurrentLevel) is not { } rung)
            return null;
        var items = new List<(string Text, bool IsMet)>();
        if (rung.XP > 0)
            items.Add(($"XP ≥ {rung.XP}", Label?.XP >= rung.XP));
        items.Add(($"Reputation >{rung.Reputation - 1} for at least {rung.Weeks} weeks", Weeks >= rung.Weeks && (int)ReturnReputation() >= rung.Reputation));
        items.AddRange(rung.Goals.Select(goal => (goal.Text, goal.IsMet?.Invoke() == true)));
        return string.Concat(items.Select(item => $"\n• {item.Text} <sprite index={(item.IsMet ? 0 : 1)}>"));
    }
}
