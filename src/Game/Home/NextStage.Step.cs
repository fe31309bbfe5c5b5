namespace KEL;

internal static partial class NextStage
{
    /// <summary>Something that the player can do next.</summary>
    /// <param name="Open">Leads to where it is done.</param>
    internal sealed record Step(string Icon, string Text, Action Open)
    {
        private const int MostParts = 12;

        /// <summary>The line below it: why, how, or what it waits for.</summary>
        public string Beside { get; init; } = "";

        /// <summary>What the week's log calls it once it is done; empty for what is no news.</summary>
        public string Did { get; init; } = "";

        public long Done { get; init; }

        /// <summary>How much of it is asked for.</summary>
        public long Of { get; init; } = 1;

        /// <summary>Whoever leaves it loses a stage or an offer: it comes before all else.</summary>
        public bool IsPressing { get; init; }

        /// <summary>It is done at once, or too late soon: home shows one every other time.</summary>
        public bool IsErrand { get; init; }

        /// <summary>All is done for it, only its day has to come: what it says of that. Empty for what can be done now.</summary>
        public string Awaits { get; init; } = "";

        /// <summary>What it costs at least.</summary>
        public float Price { get; init; }

        /// <summary>The next stage doesn't begin without it. Home shows another step each week: one that doesn't say so is taken for a mere tip.</summary>
        public bool IsNeeded { get; init; }

        /// <summary>It brings money.</summary>
        public bool Pays { get; init; }

        /// <summary>How many weeks of gigs it takes, in which nobody else may count on the player.</summary>
        public int Weeks { get; init; }

        /// <summary>The creativity that it takes.</summary>
        public int Ideas { get; init; }

        /// <summary>The thing that it names, for whoever does it: a theme, a studio, merchandise or its line, a manager or the level of one, a career.</summary>
        public object? About { get; init; }

        /// <summary>What is to be done, where its text changes or home makes pauses between such steps: <see cref="AfterPause"/>.</summary>
        public string Kind { get; init; } = "";

        /// <summary>By what home remembers that it has shown it: only the same name lets others have their turn.</summary>
        public string Name => Did != "" ? Did : Kind != "" ? Kind : Text;

        public bool IsDone => Done >= Of;

        /// <summary>It costs more than there is.</summary>
        public bool IsDear => !Attributes.CanPay(Price);

        public bool IsPossible => !IsDear && Obstacle is null;

        /// <summary>The promise that needs the same weeks.</summary>
        public Promise? Obstacle
        {
            get => field ?? (Weeks == 0 ? null : Promises.Obstacle(GameCalendar.Today, GameCalendar.Today.AddDays(7 * Weeks - 1)));
            init;
        }

        /// <summary>It is work, and the player too worn out for it.</summary>
        public bool NeedsRest => Attributes.creativity < Ideas || Ideas + Weeks > 0 && Attributes.health + Gigs.HealthOfGigs(7 * Weeks) < Item.ExhaustedBelow;

        /// <summary>The entries of the hub that lead to it; none where another page opens.</summary>
        public IReadOnlyList<string> Way => (Open.Target as WayThroughHub)?.Entries ?? [];

        /// <summary>It can't begin while a tour or a camp is due.</summary>
        public bool TakesTheWeek => Weeks > 0 || Ideas > 0 || Way.Count > 0;

        /// <summary>Into how many parts a bar divides it; none for what is done at once.</summary>
        public int Parts => Of == 1 ? 0 : (int)Math.Min(Of, MostParts);

        public int PartsDone => (int)(Math.Clamp(Done, 0, Of) * Parts / Of);

        /// <summary>The way to something greater, with all that it takes: what it says itself is told below that.</summary>
        public Step For(string icon, string text, string did, long done, long of) =>
            this with { Icon = icon, Text = text, Did = did, Done = done, Of = of, Beside = Text };

        /// <summary>Done once, it is told under this name.</summary>
        public Step Once(string did, bool isDone) => this with { Did = did, Done = isDone ? 1 : 0 };

        public Step Because(string why) => this with { Text = $"{why}. {Text.TrimEnd('.')}." };

        /// <param name="then">What the rest is for.</param>
        public Step OrRest(string then = "go on") =>
            NeedsRest ? this with { Icon = "heart", Text = $"Rest a week, then {then}", Did = "", Kind = Rest, Open = Through("Relax for Awhile"), Beside = Text } : this;

        /// <summary>The step, but none until home has shown none of that kind for so many turns.</summary>
        public Step? AfterPause(string kind, int turns) => TurnsSince(kind) > turns ? this with { Kind = kind } : null;
    }

    /// <summary>Of what is done, or only waits for its day: home never leads there.</summary>
    private static readonly Step nothing = new("", "", () => { });

    /// <summary>The way to what has an icon of its own.</summary>
    private static Step To(string how, Action open) => new("star", how, open);

    /// <summary>Through these entries of the activities.</summary>
    private static Action Through(params string[] entries) => new WayThroughHub(entries).Open;

    private static menulevels Activity(string title, string tag) =>
        Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? AND Tag = ?", title, tag)!;

    private sealed class WayThroughHub(string[] entries)
    {
        public string[] Entries => entries;
        public void Open() => XamlManager.NavigateToActivity(entries);
    }
}
