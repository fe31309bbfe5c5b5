/*
 * Explains a single task: what it counts, how far it has come and where to work on it. FromApiData
 * creates the page and fills it once from the task and its challenge; ChallengeTaskViewModel
 * supplies the numbers and status, and ChallengeTaskActions the button. The rest turns scopes,
 * rules and filters from the backend into sentences, with a general one for values it doesn't
 * know.
 */
using System.Collections.ObjectModel;
using System.Text.Json;
using static KEL.ChallengeService;

namespace KEL;

/// <summary>What a task counts, how far the player has come, and where to go on.</summary>
public sealed class ChallengeTaskDetailViewModel : NotifyPropertyChanged
{
    /// <summary>
    /// Settled when the page is filled. Null means no screen to open, which hides the button and
    /// makes the command do nothing.
    /// </summary>
    private Action? open;

    public ChallengeTaskDetailViewModel()
    {
        GoBackCommand = new(() => Shell.Leave(this));
        PrimaryActionCommand = new(() => open?.Invoke());
    }

    public string Title { get; private set; } = "Task Title";
    public string FullDescription { get; private set; } = "Full task description goes here.";
    public string ParentChallengeTitle { get; private set; } = "";
    public string CountsWhen { get; private set; } = "";
    public string ScopeExplanation { get; private set; } = "";
    public ObservableCollection<ChallengeFilterChipViewModel> Filters { get; } = [];
    public ObservableCollection<ChallengeProgressBreakdownViewModel> ProgressBreakdown { get; } = [];
    public bool HasProgressBreakdown => ProgressBreakdown.Count > 0;
    public string ProgressDisplay { get; private set; } = "0 / 1";
    public double ProgressPercent { get; private set; }
    public bool IsComplete { get; private set; }
    public string StatusLabel { get; private set; } = "Not Started";
    public string StatusColor { get; private set; } = Tone.Quiet;
    public string MotivationalHint { get; private set; } = "";
    public string PrimaryActionText { get; private set; } = "Go to screen";

    /// <summary>There is something left to do, and a screen for it that can be opened now.</summary>
    public bool ShowTipsCta => !IsComplete && open is not null;

    public DelegateCommand GoBackCommand { get; }
    public DelegateCommand PrimaryActionCommand { get; }

    public static ChallengeTaskDetailViewModel FromApiData(ChallengeTaskData task, ChallengeData challenge)
    {
        var page = new ChallengeTaskDetailViewModel();
        page.PopulateFromData(task, challenge);
        return page;
    }

    /// <summary>
    /// Meant to run once, before the page is shown: the setters announce no change, and the filters
    /// and breakdown are added to without being cleared.
    /// </summary>
    private void PopulateFromData(ChallengeTaskData task, ChallengeData challenge)
    {
        var (current, target) = ChallengeTaskViewModel.Progress(task);
        (Title, ParentChallengeTitle) = (task.title, challenge.title);
        FullDescription = task.description != "" ? task.description : "Complete this task to make progress on the challenge.";
        ProgressDisplay = ChallengeTaskViewModel.FormatProgress(current, target, task.type);
        // 3 of 4 gives 75. A target below 1 gives 0, which avoids dividing by zero.
        ProgressPercent = target < 1 ? 0 : 100.0 * current / target;
        // Goes by the flag in the task's progress, not by comparing the count with the target.
        IsComplete = ChallengeCardViewModel.IsDone(task);
        (StatusLabel, StatusColor) = ChallengeTaskViewModel.Status(task);
        // The order matters: at 0 of 1 just one is missing too, but the player is told to begin. 4
        // of 5 gives "just 1 more". Math.Max keeps the rest from going negative when the count has
        // passed the target without the task being marked complete.
        MotivationalHint = IsComplete ? "Done! Head back to claim your reward."
            : current < 1 ? "Tap the button below to get started."
            : target - current == 1 ? "Almost there — just 1 more to go!"
            : $"Keep going — {Large(Math.Max(target - current, 0))} more to go!";
        // The task's own scope comes first. The challenge's default is used only when it is CAREER
        // or LEGACY; with an unknown task scope and a default of SEASON, the general sentence
        // appears.
        ScopeExplanation = ExplainScope(task.scope) ?? (challenge.default_scope is "CAREER" or "LEGACY" ? ExplainScope(challenge.default_scope) : null)
            ?? "Progress is tracked automatically.";
        CountsWhen = Rule(task, target);

        // Strings are shown without their JSON quotes, other values as their raw text, such as 3
        // or true. No filters at all counts as an empty list.
        foreach (var (name, value) in task.filters ?? [])
            Filters.Add(new($"{name}: {(value.ValueKind == JsonValueKind.String ? value.GetString() : value.GetRawText())}"));
        if (task.event_types is { Count: > 0 } events)
            Filters.Add(new(string.Join(", ", events.Select(Words))));
        ProgressBreakdown.Add(new("Current", Large(current)));
        ProgressBreakdown.Add(new("Target", Large(target)));
        // Left out at 0 and when complete, where the percentage would add nothing.
        if (target > 0 && current > 0 && !IsComplete)
            ProgressBreakdown.Add(new("Progress", ProgressPercent.ToString("0") + "%"));

        (PrimaryActionText, open) = ChallengeTaskActions.For(task.event_types?.FirstOrDefault());
        // Has to follow the assignment of open, since it takes back the advice to tap when no
        // screen was found or the game is loading.
        if (open is null && !IsComplete && current < 1)
            MotivationalHint = "";  // there is no button to tap
    }

    /// <summary>"SONG_RELEASED" as players read it.</summary>
    private static string Words(string name) => name == "" ? "" : name[0] + name[1..].Replace('_', ' ').ToLowerInvariant();

    private static string Large(long value) => ChallengeTaskViewModel.FormatLargeNumber(value);

    private static string? ExplainScope(string scope) => scope switch
    {
        "CAREER" => "Progress is tracked in the current career.",
        "LEGACY" => "Progress is tracked across all careers.",
        "SEASON" => "Progress is tracked for the current season.",
        "CHALLENGE_WINDOW" => "Only actions during the challenge window count.",
        _ => null,
    };

    /// <summary>
    /// Sums, best values and thresholds go through Large, while counts are written out in full.
    /// REACH_THRESHOLD prefers the task's own threshold and uses the target only when that is null.
    /// </summary>
    private static string Rule(ChallengeTaskData task, long target) => task.type switch
    {
        "COUNT_EVENT" => $"Counts each time a matching event occurs. Target: {target}.",
        "COUNT_UNIQUE_TARGETS" => $"Counts unique {Or(task.unique_field, "targets")}. Need {target}.",
        "SUM_EVENT_FIELD" => $"Sums the {Or(task.field, "value")} from matching events. Target: {Large(target)}.",
        "DISTINCT_VALUE_COUNT" => $"Counts distinct values of {Or(task.field, "items")}. Need {target} unique.",
        "BEST_VALUE" => $"Tracks your best {Or(task.field, "score")}. Target: {Large(target)}.",
        "REACH_THRESHOLD" => $"Completes when {Or(task.field, "value")} reaches {Large(task.threshold ?? target)}.",
        "RANK_ACHIEVEMENT" => $"Complete when your {Or(task.rank_field, "rank")} meets the target.",
        "STREAK_EVENT" => $"Complete {target} consecutive intervals with matching events.",
        "STATE_EQUALS" => "Completes when the required condition is met.",
        "WINDOW_ONLY" => "Completes when any matching event occurs during the window.",
        _ => "When the task requirements are met.",
    };

    /// <summary>
    /// Field names may be empty, so a general word keeps the sentence whole: "Sums the value from
    /// matching events."
    /// </summary>
    private static string Or(string name, string missing) => name != "" ? name : missing;
}

public sealed record ChallengeFilterChipViewModel(string Label);

public sealed record ChallengeProgressBreakdownViewModel(string Label, string Value);
