/*
 * Runs the support screen: the list of reports and, once one is opened, its comments and
 * screenshots. LoadReports and OpenReport both go through Load, which marks the screen busy,
 * clears the old message and turns a SupportError into a new one. SelectedReport is set as soon as
 * opening starts, but IsDetailVisible only when the details have arrived, so the list stays in
 * view until then. The properties don't notify by themselves; Announce does it for them after a
 * change.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The problems that the player has reported, and what was said about each.</summary>
public sealed partial class SupportPortalViewModel : ViewModelBase
{
    private const int MostReports = 50;

    /// <summary>
    /// Set by Dispose and checked after each fetch, so that an answer arriving late doesn't fill a
    /// screen that is gone.
    /// </summary>
    private bool isLeft;

    public SupportPortalViewModel()
    {
        BackCommand = new DelegateCommand(Back);
        RefreshCommand = new DelegateCommand(() => _ = LoadReports(), () => !IsBusy);
        NewReportCommand = new DelegateCommand(XamlManager.ShowBugReportDialog, () => !IsBusy);
        SubmitReplyCommand = new DelegateCommand(() => _ = SubmitReply(), () => CanSubmitReply);
        AddAttachmentCommand = new DelegateCommand(() => Machine.Device.PickImage("Attachment", AddAttachment, orVideo: true),
            () => CanAddReplyAttachment && !Machine.Device.PickerOpen);
        // Announce is needed because a removal can allow adding again, as when the count drops
        // from 3/3 to 2/3.
        RemoveAttachmentCommand = new DelegateCommand<SupportFile>(file =>
        {
            SelectedAttachments.Remove(file);
            Announce();
        });
        ResourceImageConverter.OnImageLoaded += ShowPicture;
        // This comes last because Load calls Announce before its first await, and Announce needs
        // the commands to exist.
        _ = LoadReports();
    }

    /// <summary>The one with the latest comment first.</summary>
    public ObservableCollection<BugReportItemViewModel> Reports { get; } = [];

    /// <summary>Of the open report, the oldest first.</summary>
    public ObservableCollection<BugReportCommentViewModel> Comments { get; } = [];

    public ObservableCollection<SupportPicture> Screenshots { get; } = [];

    /// <summary>The report that is open, or being opened.</summary>
    public BugReportItemViewModel? SelectedReport { get; private set; }

    public bool IsBusy { get; private set; }
    public bool IsDetailVisible { get; private set; }
    public bool IsListVisible => !IsDetailVisible;

    /// <summary>What went wrong; empty when nothing did.</summary>
    public string StatusMessage { get; private set; } = "";

    /// <summary>
    /// The ! holds because Apply uses SelectedReport before it sets IsDetailVisible, and BackToList
    /// resets both together.
    /// </summary>
    public string Title => IsDetailVisible ? SelectedReport!.IssueType : "Support";
    public bool HasStatusMessage => StatusMessage != "";
    public bool HasReports => Reports.Count > 0;
    public bool HasScreenshots => Screenshots.Count > 0;
    /// <summary>
    /// Without reports, the list shows one of three things: IsLoading during a fetch, HasFailed
    /// when there is a message, otherwise this. With reports, a message appears through
    /// HasListMessage beside the rows.
    /// </summary>
    public bool ShowEmptyState => !IsBusy && !HasReports && IsListVisible && !HasStatusMessage;

    /// <summary>Nothing is there to show but the failure itself.</summary>
    public bool HasFailed => !IsBusy && !HasReports && HasStatusMessage;

    public bool HasListMessage => HasReports && HasStatusMessage;
    public bool IsLoading => IsBusy && !HasReports;

    public DelegateCommand BackCommand { get; }
    public DelegateCommand RefreshCommand { get; }
    public DelegateCommand NewReportCommand { get; }

    /// <summary>A new report may have been sent meanwhile.</summary>
    public override void ComeBack()
    {
        if (IsListVisible && !IsBusy)
            _ = LoadReports();
    }

    protected override void Dispose(bool disposing)
    {
        isLeft = true;
        // The event outlives this screen, and would keep it in memory and keep calling it if the
        // handler stayed.
        ResourceImageConverter.OnImageLoaded -= ShowPicture;
        base.Dispose(disposing);
    }

    private Task LoadReports() => Load(async () =>
    {
        var reports = await BugReportSupportService.ListReports(limit: MostReports);
        if (isLeft)
            return;
        // Cleared only after the fetch has succeeded, so a failed refresh leaves the old rows in
        // place under its message.
        Reports.Clear();
        foreach (var report in reports.Select(report => new BugReportItemViewModel(report, OpenReport)).OrderByDescending(report => report.ActivitySortTicks))
            Reports.Add(report);
    }, error => error.Status == 401 ? SignInAgain : "Support requests could not be loaded.");

    private void OpenReport(BugReportItemViewModel report)
    {
        // One load at a time: a press during another load is ignored. A report without an id can't
        // be asked for.
        if (IsBusy || report.ReportId == "")
            return;
        SelectedReport = report;
        _ = Load(async () =>
        {
            var detail = await BugReportSupportService.GetReport(report.ReportId);
            if (!isLeft)
                Apply(detail);
        }, error => MapError(error, "This report could not be loaded."));
    }

    private void Apply(BugReportData detail)
    {
        // The row itself takes the details, so the list is up to date, with the unread mark gone,
        // when the player returns to it.
        SelectedReport!.Apply(detail);
        Comments.Clear();
        foreach (var comment in (detail.comments ?? []).Select(comment => new BugReportCommentViewModel(comment)).OrderBy(comment => comment.CreatedSortTicks))
            Comments.Add(comment);
        Screenshots.Clear();
        // Only the address is known here. With type and content_type left null, IsVideo is false
        // and the file is treated as a picture.
        foreach (var url in (detail.screenshot_urls ?? []).Where(url => !string.IsNullOrWhiteSpace(url)))
            Screenshots.Add(new SupportPicture(new() { url = url }));
        IsDetailVisible = true;
        ClearReply();
    }

    /// <summary>
    /// IsBusy is set before the first await, so callers that don't wait for the task still find the
    /// screen busy when the call returns. The explain function chooses the player's text for an
    /// error.
    /// </summary>
    private async Task Load(Func<Task> load, Func<SupportError, string> explain)
    {
        (IsBusy, StatusMessage) = (true, "");
        Announce();
        try
        {
            await load();
        }
        catch (SupportError error)
        {
            StatusMessage = explain(error);
        }
        IsBusy = false;
        Announce();
    }

    /// <summary>From a report to the list, and from there out.</summary>
    private void Back()
    {
        if (IsListVisible)
        {
            Shell.Leave(this);
            return;
        }
        // The first argument is true only while unsent text exists and no upload is running;
        // BackToList is handed over as the way out.
        Shell.LeaveWriting(!IsUploadingReply && !string.IsNullOrWhiteSpace(ReplyBody), BackToList);
    }

    private void BackToList()
    {
        (IsDetailVisible, SelectedReport, StatusMessage) = (false, null, "");
        Comments.Clear();
        Screenshots.Clear();
        ClearReply();
        Announce();
    }

    private void ShowPicture(string url)
    {
        // The same address may appear among the screenshots and in several comments, so each match
        // is refreshed.
        foreach (var picture in Screenshots.Concat(Comments.SelectMany(comment => comment.Attachments)).Where(picture => picture.Url == url))
            picture.Show();
    }

    private void Announce()
    {
        // An empty name tells bindings that all properties may have changed, which covers the many
        // computed ones. Commands don't listen to that and are raised one by one.
        OnPropertyChanged("");
        foreach (var command in new[] { RefreshCommand, NewReportCommand, SubmitReplyCommand, AddAttachmentCommand })
            command.RaiseCanExecuteChanged();
    }
}
