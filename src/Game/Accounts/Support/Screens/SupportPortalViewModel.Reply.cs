/*
 * Lets the player answer the open report with text and up to three files. AddAttachment takes a
 * path from the picker and lets Refusal judge it before the bytes are read; SubmitReply sends
 * everything, then appends the returned comment or loads the report again. IsReplyEnabled gates
 * both, and rests on SelectedReport and IsBusy, which the loading code of this class sets. Changes
 * to these plain properties become visible only through Announce.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>The player's answer to the support team.</summary>
public sealed partial class SupportPortalViewModel
{
    /// <summary>
    /// The shifts count in binary megabytes: 10 &lt;&lt; 20 is 10,485,760 bytes and 50 &lt;&lt; 20
    /// is 52,428,800.
    /// </summary>
    private const int MaxReplyLength = 4000, MaxReplyAttachments = 3, MaxReplyImageBytes = 10 << 20, MaxReplyVideoBytes = 50 << 20;
    private const string ReportClosed = "This report is closed.",
        SignInAgain = "Please sign in again to view support requests.", NotFound = "This report could not be found.";
    private const string ImageTooLarge = "Images must be 10MB or smaller.", VideoTooLarge = "Videos must be 50MB or smaller.";

    public ObservableCollection<SupportFile> SelectedAttachments { get; } = [];

    /// <summary>
    /// The initial "" goes straight into the backing field. The setter doesn't run for it, which
    /// matters because SubmitReplyCommand is still null at that time.
    /// </summary>
    public string ReplyBody
    {
        get;
        set
        {
            field = value.Whole(MaxReplyLength);
            OnPropertiesChanged(nameof(ReplyBody), nameof(ReplyCountText));
            SubmitReplyCommand.RaiseCanExecuteChanged();
        }
    } = "";

    public bool IsUploadingReply { get; private set; }
    /// <summary>
    /// False with no report selected, since the pattern doesn't match null.
    /// </summary>
    public bool IsReplyEnabled => SelectedReport is { IsClosed: false } && !IsBusy && !IsUploadingReply;
    public bool CanAddReplyAttachment => IsReplyEnabled && SelectedAttachments.Count < MaxReplyAttachments;
    public bool CanSubmitReply => IsReplyEnabled && !string.IsNullOrWhiteSpace(ReplyBody);
    public string ReplyPlaceholder => SelectedReport?.IsClosed == true ? ReportClosed : "Reply to Support...";
    public string ReplyCountText => $"{ReplyBody.Length}/{MaxReplyLength}";
    public string AttachmentCountText => $"{SelectedAttachments.Count}/{MaxReplyAttachments}";

    public DelegateCommand SubmitReplyCommand { get; }
    public DelegateCommand AddAttachmentCommand { get; }
    public DelegateCommand<SupportFile> RemoveAttachmentCommand { get; }

    private async Task SubmitReply()
    {
        // The report is held in a local so that the code after the await can tell whether the
        // player has moved on to another one.
        if (!CanSubmitReply || SelectedReport is not { } report)
            return;
        (IsUploadingReply, StatusMessage) = (true, "");
        Announce();
        try
        {
            // The attachments are copied into a new collection, so clearing or removing them later
            // doesn't touch what is being sent.
            var comment = await BugReportSupportService.ReplyToReport(report.ReportId, ReplyBody.Trim(), attachments: [.. SelectedAttachments]);
            // The player may have gone back while the reply was under way. Its result must then
            // neither wipe a newer draft nor land among another report's comments; finally still
            // runs.
            if (isLeft || report != SelectedReport)
                return;
            ClearReply();
            // A comment without an id isn't added as a row; the whole report is fetched again
            // instead.
            if (comment.id is null)
            {
                OpenReport(report);
            }
            else
            {
                Comments.Add(new BugReportCommentViewModel(comment));
                report.Answer(comment.created_at);
            }
        }
        catch (SupportError error)
        {
            if (report != SelectedReport)
                return;
            // Status 409 closes the row locally, so IsReplyEnabled turns false and the placeholder
            // changes. The draft stays after an error, as ClearReply runs only on success.
            if (error.Status == 409)
                report.Close();
            StatusMessage = error.Status == 409 ? ReportClosed : MapReplyError(error);
        }
        finally
        {
            IsUploadingReply = false;
            Announce();
        }
    }

    private void AddAttachment(string? path)
    {
        if (path is null || !CanAddReplyAttachment)
            return;
        try
        {
            // The length is asked for before the content, so a file that is too large is never
            // loaded into memory. A missing file throws here and is explained below.
            var (name, type, length) = (Path.GetFileName(path), SupportFile.TypeOf(path), new FileInfo(path).Length);
            StatusMessage = Refusal(type, length);
            if (StatusMessage == "")
                SelectedAttachments.Add(new SupportFile(File.ReadAllBytes(path), name, type));
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Warn("[SupportPortal] Failed to add attachment: " + failure.Message);
            StatusMessage = failure is FileNotFoundException ? "Attachment could not be found." : "Attachment could not be added.";
        }
        Announce();
    }

    private void ClearReply()
    {
        ReplyBody = "";
        SelectedAttachments.Clear();
    }

    /// <summary>
    /// The arms are tried in order, so an empty file is reported as unreadable whatever its type.
    /// The limits are inclusive: a png of 10,485,760 bytes passes, one byte more gives
    /// ImageTooLarge. An empty result means accepted.
    /// </summary>
    private static string Refusal(string type, long length) => (type.Split('/')[0], length) switch
    {
        (_, 0) => "Attachment could not be read.",
        ("image", > MaxReplyImageBytes) => ImageTooLarge,
        ("video", > MaxReplyVideoBytes) => VideoTooLarge,
        ("image" or "video", _) => "",
        _ => "Only jpg, png, webp, gif, mp4, mov, and webm files are supported."
    };

    private static string MapError(SupportError error, string fallback) =>
        error.Status switch { 404 => NotFound, 401 => SignInAgain, 409 => ReportClosed, _ => fallback };

    /// <summary>
    /// The code decides first, or the message when the code is empty. With an unknown code, a
    /// message that contains "50MB" gives VideoTooLarge; otherwise the status decides, so 401 asks
    /// the player to sign in again.
    /// </summary>
    private static string MapReplyError(SupportError error) => (error.Code == "" ? error.Message : error.Code).Trim() switch
    {
        "MISSING_BODY" => "Please enter a reply before sending.",
        "UNSUPPORTED_ATTACHMENT_TYPE" => "That attachment type is not supported.",
        "IMAGE_TOO_LARGE" => ImageTooLarge,
        "REPORT_NOT_FOUND" => NotFound,
        "REPORT_CLOSED" => ReportClosed,
        _ => error.Message.Contains("50MB", StringComparison.Ordinal) ? VideoTooLarge : MapError(error, "Reply could not be sent.")
    };
}
