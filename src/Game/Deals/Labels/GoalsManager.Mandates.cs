namespace KEL;

/// <summary>Rules that hold as long as the deal does. Breaking one costs goodwill every time, and the label says what it thinks.</summary>
public static partial class GoalsManager
{
    private const int BrokenMandate = -5;
    private const float Positive = 65, Negative = 35;

    private static readonly string[] placeholders = ["[Release]", "[Single]", "[Tour]", "[Song]", "[Artist]", "[Award]", "[Playlist]", "[TourName]"];

    public static void CreateMandates()
    {
        if (ContractManager.getCurrentRecordLabelDetails() is not { } label)
            return;
        foreach (var goal in Catalogue.Query<Goal>(matching, [Mandate, .. TraitsOf(label)]))
            Assign(goal, "Permanent");
    }

    /// <summary>What a label would forbid and ask for, in its words.</summary>
    public static IReadOnlyList<string> RulesOf(int company) => RulesFor(company).ConvertAll(rule => Tell(rule, company));

    /// <summary>None of a label that keeps its hands off.</summary>
    private static List<Goal> RulesFor(int company) =>
        LabelRows.InCareer(company) is { Management: not HandsOff } label ? Catalogue.Query<Goal>(matching, [Mandate, .. TraitsOf(label)]) : [];

    /// <summary>The figure that a rule speaks of. A small label doesn't ask its acts to spend what only stars have, nor to be as good as they are.</summary>
    internal static float AmountOf(Goal goal, int company) => goal.XAmount * goal.Tag switch
    {
        "LavishRecord" or "LavishTour" or "LavishFilm" => SizeOf(company) switch { "Regional" => 0.02f, "National" => 0.05f, "International" => 0.25f, _ => 1 },
        "CriticalAcclaim" => SizeOf(company) switch { "Regional" => 0.5f, "National" => 0.7f, "International" => 0.85f, _ => 1 },
        _ => 1
    };

    private static string? SizeOf(int company) => LabelRows.InCatalogue(company)?.Size;

    public static void CreateMandatesIfNotExists()
    {
        if (!Active(Mandate).Any())
            CreateMandates();
    }

    /// <summary>The player did something that a rule may speak of.</summary>
    /// <param name="integerField">What it cost, in either sign.</param>
    /// <param name="textField">What it is called.</param>
    /// <param name="floatField">How good it is.</param>
    public static void CheckMandate(string tag, int integerField = 0, string textField = "", float floatField = 0)
    {
        if (RuleOf(tag) is not var (label, assigned, goal))
            return;

        var amount = Math.Abs(integerField);
        var isBroken = IsBroken(goal, tag == "CriticalAcclaim" ? floatField : amount);
        switch (tag)
        {
            case "FrugalRecord" or "FrugalTour" or "FrugalFilm": Judge(isHigh: isBroken, BudgetFor(tag), "Frugal"); break;
            case "LavishRecord" or "LavishTour" or "LavishFilm": Judge(isHigh: !isBroken, BudgetFor(tag), "Lavish"); break;
            case "CriticalAcclaim": Judge(isHigh: !isBroken, "Release Quality", label.Artistic, $"'{textField}'"); break;
            case "NoVacations": Break("Going on Vacation"); break;
            case "NoRelaxing": Break("Relaxing at Home"); break;
            case "FrugalPopup" when amount == 1:
            case "LavishPopup" when integerField == 0:
            case "NoDeluxeAlbums" or "NoOutsideSongwriters" or "Relax12WeeksOrMore" or "NoAwards" or "LongTour15" or "NoShortWritingSessions":
                FailedMandate(goal, assigned);
                break;
        }

        void Judge(bool isHigh, string action, string? trait, string? subject = null)
        {
            if (isBroken)
                FailedMandate(goal, assigned);
            CreateLabelNote(action, trait, isHigh ? "High" : "Low", subject);
        }

        void Break(string action)
        {
            FailedMandate(goal, assigned);
            CreateLabelNote(action, "Lazy", null, null);
        }
    }

    /// <summary>The rules that the player is about to break, in the label's words; empty when there are none.</summary>
    /// <param name="value">What it would cost, or how good it would be; a rule without a sum is broken by the deed itself.</param>
    public static string Warning(float value, params string[] tags)
    {
        string[] broken = [.. tags.Select(tag => RuleOf(tag)?.Goal).OfType<Goal>().Where(goal => IsBroken(goal, value))
            .Select(goal => $"\"{GoalsUI.Describe(goal, AmountOf(goal, Attributes.recordLabelID))}\"")];
        return broken.Length == 0 ? ""
            : $"This breaks {(broken.Length == 1 ? "a house rule" : "house rules")} of {Attributes.recordLabel}: {string.Join(' ', broken)}";
    }

    /// <summary>What a record of these songs would break, and whether the deal counts it. How good they are is known once all are recorded.</summary>
    /// <param name="type">One of <see cref="ReleaseOrder.Types"/>.</param>
    public static string WarningOfRecord(IEnumerable<int> songIDs, string type)
    {
        int[] songs = [.. songIDs];
        var quality = Db.ExecuteScalar<int?>($"""
            SELECT CASE WHEN MIN(COALESCE(Recorded, 0)) = 1 THEN CAST(AVG(RecordedQuality) AS INTEGER) END FROM Songs WHERE SongID IN ({string.Join(", ", songs)})
            """);
        string[] judged = quality is null ? [] : ["CriticalAcclaim"];
        var warning = Warning(quality ?? 0, type == "Deluxe Album" ? [.. judged, "NoDeluxeAlbums"] : judged);
        return type == "Album" ? $"{ContractManager.WarnOfOldSongs(songs)} {warning}".Trim() : warning;
    }

    /// <summary>A word about an activity that the label forbids, where it is chosen; none when it doesn't.</summary>
    /// <param name="price">What it costs, for a rule that names a sum.</param>
    internal static string? Objection(string tag, int price = 0) =>
        RuleOf(tag) is var (_, _, goal) && IsBroken(goal, price) ? "Your label won't like it" : null;

    private static (RecordLabels Label, AssignedGoal Assigned, Goal Goal)? RuleOf(string tag) =>
        Attributes.recordLabel != "" && !RecordDeal.Current().IsOwnLabel && ContractManager.getCurrentRecordLabelDetails() is { Management: not HandsOff } label
        && Db.QueryFirstRecord<AssignedGoal>("SELECT * FROM AssignedGoals WHERE Tag = ? AND isActive = true", tag) is { } assigned
        && GoalOf(assigned) is { } goal
            ? (label, assigned, goal) : null;

    /// <summary>A rule without a sum is broken by the deed itself.</summary>
    private static bool IsBroken(Goal goal, float value)
    {
        var limit = AmountOf(goal, Attributes.recordLabelID);
        return goal.Tag.StartsWith("Frugal") ? value > limit : limit == 0 || value < limit;
    }

    public static void FailedMandate(Goal goalData, AssignedGoal assignedGoal) => UpdateLabelRelationship(BrokenMandate, goalData, assignedGoal);

    /// <summary>The label's latest word on a subject; the one before is gone.</summary>
    /// <param name="SpecialStringReplacement">What the text speaks of.</param>
    public static void CreateLabelNote(string ActionType, string? LabelTrait, string? ActionTrigger, string? SpecialStringReplacement)
    {
        var category = $"{LabelTrait} {ActionType}";
        Db.Execute("DELETE FROM AssignedLabelNotes WHERE NoteCategory = ?", category);
        var status = ContractManager.getCurrentRecordLabelDetails()?.Relationship switch { > Positive => "Positive", < Negative => "Negative", _ => "Neutral" };
        if (Catalogue.QueryFirstRecord<LabelFeedback>(
            "SELECT * FROM labelfeedback WHERE ActionType = ? AND LabelTrait = ? AND ActionTrigger = ? AND RelationshipStatus = ?",
            ActionType, LabelTrait, ActionTrigger, status) is not { } feedback)
        {
            return;
        }

        var note = !string.IsNullOrEmpty(SpecialStringReplacement)
            ? placeholders.Aggregate(feedback.Feedback ?? "", (text, placeholder) => text.Replace(placeholder, SpecialStringReplacement))
            : feedback.IsDynamicText ? feedback.Feedback : null;
        Db.Execute("INSERT INTO AssignedLabelNotes (FeedbackID, VisibleTimeLeft, Note, NoteCategory) VALUES (?, ?, ?, ?)",
            feedback.FeedbackID, GameManager.weekTotal, note, category);
    }

    private static string BudgetFor(string tag) => tag[6..] switch { "Record" => "Recording Budget", "Tour" => "Tour Budget", _ => "Music Video Budget" };
}
