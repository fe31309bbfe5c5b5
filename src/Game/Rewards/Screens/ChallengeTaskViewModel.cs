/*
 * Turns the backend's record of one task into texts and a status colour for display, all worked
 * out once in the constructor, so a changed task needs a new instance.
 */
using static KEL.ChallengeService;

namespace KEL;

/// <summary>A task in the list of its challenge.</summary>
public sealed class ChallengeTaskViewModel : NotifyPropertyChanged
{
    public ChallengeTaskViewModel(ChallengeTaskData task, ChallengeData challenge)
    {
        BackingTaskData = task;
        var (current, target) = Progress(task);
        ProgressDisplay = FormatProgress(current, target, task.type);
        (StatusLabel, StatusColor) = Status(task);
        // The challenge goes along because the detail view is built from both.
        OpenDetailCommand = new(() => XamlManager.NavigateToChallengeTaskDetail(ChallengeTaskDetailViewModel.FromApiData(task, challenge)));
    }

    public ChallengeTaskData BackingTaskData { get; }
    public string Title => BackingTaskData.title;
    public string ShortDescription => BackingTaskData.description;
    public string ProgressDisplay { get; }
    public string StatusLabel { get; }
    public string StatusColor { get; }
    public bool IsComplete => ChallengeCardViewModel.IsDone(BackingTaskData);
    public DelegateCommand OpenDetailCommand { get; }

    /// <summary>
    /// Without a progress record the count is 0 and the target comes from the task itself, or is 1
    /// if that has none either.
    /// </summary>
    internal static (long Current, long Target) Progress(ChallengeTaskData task) =>
        (task.progress?.progress_value ?? 0, task.progress?.target_value ?? task.target ?? 1);

    /// <summary>
    /// Being done is asked first, so a finished task reads "Complete" even if its count is 0.
    /// </summary>
    internal static (string Label, string Color) Status(ChallengeTaskData task) =>
        ChallengeCardViewModel.IsDone(task) ? ("Complete", Tone.Good) : Progress(task).Current < 1 ? ("Not Started", Tone.Quiet) : ("In Progress", Tone.Plain);

    internal static string FormatProgress(long current, long target, string type) => type is "REACH_THRESHOLD" or "BEST_VALUE" or "RANK_ACHIEVEMENT"
        ? $"{FormatLargeNumber(current)} / {FormatLargeNumber(target)}" : $"{current} / {target}";

    /// <summary>
    /// Keeps at most one decimal: 1,500 gives "1.5K" and 12,000 gives "12K", while 999 and negative
    /// numbers stay as they are.
    /// </summary>
    internal static string FormatLargeNumber(long value) => value switch
    {
        >= 1_000_000 => (value / 1_000_000.0).ToString("0.#") + "M",
        >= 1_000 => (value / 1_000.0).ToString("0.#") + "K",
        _ => $"{value}",
    };
}
