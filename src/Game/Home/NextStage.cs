namespace KEL;

/// <summary>What leads to the next stage of the career: home shows the first thing that isn't done, the week's log tells of each that is.</summary>
internal static partial class NextStage
{
    private const int FewIdeas = Performance.FewIdeas, MostParts = 12;

    /// <summary>Goes up when a stage gets other steps: what a running career has done of them long ago is no news.</summary>
    private const int Edition = 7;

    /// <summary>Any work pays for a home up to this rent.</summary>
    private const float SmallRent = 500;

    /// <param name="Did">What the week's log calls it; empty for what is no news.</param>
    /// <param name="Open">Leads to where it is done.</param>
    /// <param name="Of">How much of it is asked for.</param>
    /// <param name="Beside">What can be done meanwhile, or what it waits for.</param>
    internal sealed record Step(string Icon, string Text, string Did, Action Open, long Done, long Of = 1, string Beside = "")
    {
        public Step(string icon, string text, string did, Action open, bool isDone,
            string beside = "") : this(icon, text, did, open, isDone ? 1 : 0, Beside: beside) { }

        /// <summary>All is done for it, only its day has to come: what it says of that. Empty for what can be done now.</summary>
        public string Awaits { get; init; } = "";

        /// <summary>That day can be months away.</summary>
        public bool IsLong { get; init; }

        /// <summary>What it costs at least.</summary>
        public float Price { get; init; }

        /// <summary>How many weeks of gigs it takes, in which nobody else may count on the player.</summary>
        public int Weeks { get; init; }

        /// <summary>The creativity that it takes.</summary>
        public int Ideas { get; init; }

        /// <summary>The thing that it names, for whoever does it: a theme, a studio, merchandise or its line, a manager or the level of one, a career.</summary>
        public object? About { get; init; }

        /// <summary>What is to be done, where its text changes or it shouldn't be proposed every time: <see cref="Rested"/>.</summary>
        public string Kind { get; init; } = "";

        /// <summary>By what home remembers that it has shown it.</summary>
        public string Name => Did != "" ? Did : Kind != "" ? Kind : Text;

        /// <summary>A stage can be lost.</summary>
        public bool IsWarning { get; init; }

        /// <summary>It is done at once, or too late soon.</summary>
        public bool ComesFirst { get; init; }

        /// <summary>It brings money.</summary>
        public bool Pays { get; init; }

        /// <summary>It costs more than there is.</summary>
        public bool IsDear => !Attributes.CanPay(Price);

        public bool IsPossible => !IsDear && Obstacle is null;

        /// <summary>The entries of the hub that lead to it; none where another page opens.</summary>
        public IReadOnlyList<string> Way => (Open.Target as WayThroughHub)?.Entries ?? [];

        /// <summary>It can't begin while a tour or a camp is due.</summary>
        public bool TakesTheWeek => Weeks > 0 || Ideas > 0 || Way.Count > 0;

        /// <summary>The promise that needs the same weeks.</summary>
        public Promise? Obstacle
        {
            get => field ?? (Weeks == 0 ? null : Promises.Obstacle(GameCalendar.Today, GameCalendar.Today.AddDays(7 * Weeks - 1)));
            init;
        }

        /// <summary>It is work, and the player too worn out for it.</summary>
        public bool NeedsRest => Attributes.creativity < Ideas || Ideas + Weeks > 0 && Attributes.health + Gigs.HealthOfGigs(7 * Weeks) < Item.ExhaustedBelow;

        public bool IsDone => Done >= Of;

        /// <summary>Into how many parts a bar divides it; none for what is done at once.</summary>
        public int Parts => Of == 1 ? 0 : (int)Math.Min(Of, MostParts);

        public int PartsDone => (int)(Math.Clamp(Done, 0, Of) * Parts / Of);

        /// <summary>Leads to something greater, and is told below it.</summary>
        public Step For(string icon, string text, string did, long done, long of) =>
            this with { Icon = icon, Text = text, Did = did, Done = done, Of = of, Beside = Text };

        /// <summary>Done once, it is told under this name.</summary>
        public Step Once(string did, bool isDone) => this with { Did = did, Done = isDone ? 1 : 0 };

        public Step Because(string why) => this with { Text = $"{why}. {Text.TrimEnd('.')}." };

        /// <param name="then">What the rest is for.</param>
        public Step OrRest(string then = "go on") =>
            NeedsRest ? this with { Icon = "heart", Text = $"Rest a week, then {then}", Did = "", Kind = Rest, Open = Way("Relax for Awhile"), Beside = Text } : this;

        /// <summary>The step, but none until so many turns have passed since home showed one of that kind.</summary>
        public Step? Rested(string kind, int turns) => Silence(kind) > turns ? this with { Kind = kind } : null;
    }

    private sealed class WayThroughHub(string[] entries)
    {
        public string[] Entries => entries;
        public void Open() => XamlManager.NavigateToActivity(entries);
    }

    /// <summary>As home showed it last.</summary>
    public static Step? Aim { get; private set; }

    private static string Stage => $"{Stats.CareerType} {LevelsManager.StageOfCareer()} {Edition}";

    /// <returns>Whether there is anything left.</returns>
    public static bool Look()
    {
        var steps = Steps();
        Begin(steps);
        var open = steps.FindAll(step => !step.IsDone);
        var bills = Bills.In(1);
        var isShort = Attributes.money < bills;
        var urgent = isShort ? Waiting() ?? ToSave(open.Count > 0) : null;
        Aim = urgent ?? ToEarn(open) ?? Choose([.. Errands(), .. open]) ?? (steps.Count > 0 ? ToCome() : null);
        if (Aim is null)
            return false;
        if (Aim.TakesTheWeek && ActivityRules.Due() is var (activity, week))
            Aim = new(week.Icon, activity.Title, "", () => HomeScreen.instance?.StartButton.Press(), isDone: false);
        if (isShort)
            Aim = Aim with { Beside = Shortage(bills) };
        else if (Aim.Beside == "")
            Aim = Aim with { Beside = Ahead };
        Remember(Aim);
        return true;
    }

    /// <summary>What all of it is for.</summary>
    private static string Ahead => NameOfNext is { } next ? $"On the way to {next}" : "";

    private static string? NameOfNext => Stats.CareerType switch
    {
        "Songwriter" => SongwriterLevelsManager.instance.GetNextLevelString(),
        "Producer" => ProducerLevelsManager.instance.GetNextLevelString(),
        _ => LevelsManager.NameOfNext
    };

    /// <summary>
    /// What can be done now and be paid comes first, and a song while a promise leaves no time for anything else. What is awaited stands
    /// below it where there is room.
    /// </summary>
    private static Step? Choose(List<Step> open)
    {
        var awaited = open.Find(step => step.Awaits != "");
        var ready = open.FindAll(step => step.Awaits == "");
        if (First(ready) is not { } next)
        {
            // What has no day of its own can take half a year: new records are of use meanwhile.
            return awaited is null ? null
                : awaited.IsLong ? ToNextRecord().OrRest() with { Beside = awaited.Awaits }
                : (awaited with { Text = awaited.Awaits }).OrRest();
        }
        if (next.Obstacle is { } promise)
            next = ToNextRecord() with { Beside = $"After {promise.Title}: {next.Text}" };
        // Nobody goes on stage with empty hands.
        if (next.Weeks > 0 && ToEquip()?.Rested("gear", turns: 3) is { } gear)
            next = gear with { Beside = next.Text };
        else if (next is { Weeks: > 0, Beside: "" } && SaveCharacter.OfPlayer is { StageGear: "" } && OwnGear is { } unworn)
            next = next with { Beside = $"Gigs go better with your {unworn}: put it on first." };
        next = next.OrRest();
        return awaited is null || next.Beside != "" ? next : next with { Beside = awaited.Awaits };
    }

    /// <summary>Nothing is left to do. What was planned may still have its day before it.</summary>
    private static Step ToCome() => new("star",
        Demands().FirstOrDefault(demand => !demand.IsMet)?.Text is { } text ? "Still to come: " + text : "All done: your next stage begins next week",
        "", UIMaster.ShowLevelsUI, isDone: false);

    /// <summary>Each step is told once.</summary>
    internal static void TellOfDone()
    {
        var steps = Steps();
        Begin(steps);
        string[] done = [.. steps.Where(step => step is { IsDone: true, Did: not "" }).Select(step => step.Did).Except(GameManager.Career.stepsDone)];
        if (done.Length == 0)
            return;
        GameManager.Career.stepsDone.AddRange(done);
        TurnNews.TellLine("check", $"Done: {string.Join(", ", done)}.", NewsWeight.Lasting);
    }

    /// <summary>The least home that the next stage asks for, where the player has it and it costs more than this; none else.</summary>
    internal static string? HomeAskedFor(float rent) =>
        Demands().FirstOrDefault(demand => demand is { IsMet: true, IsHome: true } && ShopItem.RentOf(demand.Home) > rent)?.Home.ToLowerInvariant();

    /// <summary>Whether the next stage asks for this home, and the player would pay dearly for it until then.</summary>
    internal static bool IsHomeForLater(string home) =>
        ShopItem.RentOf(home) > SmallRent && Demands().Any(demand => !demand.IsMet && demand.Home == home);

    private static IEnumerable<DemandNow> Demands() => Stats.CareerType switch
    {
        "Songwriter" => SongwriterLevelsManager.instance.Demands(),
        "Producer" => ProducerLevelsManager.instance.Demands(),
        _ => LevelsManager.Demands()
    };

    /// <summary>What a new stage asks for may have been done long ago: that is no news.</summary>
    private static void Begin(List<Step> steps)
    {
        if (GameManager.Career.stepsOf == Stage)
            return;
        (GameManager.Career.stepsOf, GameManager.Career.stepsDone) = (Stage, [.. steps.Where(step => step.IsDone).Select(step => step.Did)]);
    }
}
