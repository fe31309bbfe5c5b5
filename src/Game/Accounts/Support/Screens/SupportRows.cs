/*
 * Turns support records into what the rows show. A report row computes its texts from its record
 * at each read, so Apply, Answer and Close need only change the record and raise one general
 * notification. A comment row keeps the record it was given and wraps its attachments as
 * SupportPicture objects, which the portal tells when an image has been fetched. Blank fields get
 * a fallback text or an empty one.
 */
namespace KEL;

/// <summary>A report in the list. What the desk says later takes the place of what it knew.</summary>
public sealed class BugReportItemViewModel : ViewModelBase
{
    private const int LongestPreview = 96;

    private BugReportData report;

    public BugReportItemViewModel(BugReportData report, Action<BugReportItemViewModel> open)
    {
        this.report = report;
        OpenCommand = new DelegateCommand(() => open(this));
    }

    public string ReportId => report.id ?? "";
    public string IssueType => Given(report.issue_type, "Other");
    public string AppVersion => Given(report.app_version, "Unknown");
    public string Description => report.description ?? "";
    /// <summary>
    /// A text of 96 characters stays whole; one of 97 is cut to 93 plus "...", which makes 96
    /// again.
    /// </summary>
    public string Preview =>
        Description.Trim() switch { "" => "No description", { Length: > LongestPreview } text => text[..(LongestPreview - 3)] + "...", var text => text };
    public bool IsClosed => Status == "closed";
    /// <summary>
    /// A status that isn't listed reads as "Open".
    /// </summary>
    public string StatusLabel =>
        Status switch { "needs_info" => "Needs Info", "in_progress" => "In Progress", "resolved" => "Resolved", "closed" => "Closed", _ => "Open" };
    public string StatusBrush => Status switch { "needs_info" => Tone.Waiting, "resolved" => Tone.Good, "closed" => Tone.Quiet, _ => Tone.Plain };
    public bool HasUnread => report.user_unread_count > 0;
    /// <summary>
    /// 99 shows as "99", 100 as "99+".
    /// </summary>
    public string UnreadText => report.user_unread_count > 99 ? "99+" : $"{report.user_unread_count}";
    public string CreatedDateText => ServerTime.Read(report.created_at) is { } time ? ServerTime.Text(time) : "Unknown";
    public string LastActivityText => Activity is { } time ? ServerTime.Text(time) : "Unknown";
    public long ActivitySortTicks => Activity?.UtcTicks ?? 0;
    public bool HasSaveAttachment => new[] { report.save_id, report.save_url, report.save_zip_url }.Any(save => !string.IsNullOrWhiteSpace(save));
    public DelegateCommand OpenCommand { get; }

    /// <summary>
    /// Trimmed and in lower case, so " Closed " matches "closed"; a blank status counts as open.
    /// </summary>
    private string Status => Given(report.status, "open").ToLowerInvariant();
    /// <summary>
    /// A report without comments goes by its creation time. When no time can be read,
    /// ActivitySortTicks is 0, which puts the report last in the list.
    /// </summary>
    private DateTimeOffset? Activity => ServerTime.Read(Given(report.last_comment_at, report.created_at ?? ""));

    /// <summary>The player has read it.</summary>
    public void Apply(BugReportData detail)
    {
        // The known id is kept if the details lack one, since opening and answering the report
        // depend on it. The passed object is changed and then becomes the row's record.
        detail.id = Given(detail.id, ReportId);
        detail.user_unread_count = 0;
        report = detail;
        OnPropertyChanged("");
    }

    public void Answer(string? createdAt)
    {
        report.last_comment_at = createdAt;
        OnPropertyChanged("");
    }

    public void Close()
    {
        // IsClosed follows from this, and with it the portal's refusal of further replies.
        report.status = "closed";
        OnPropertyChanged("");
    }

    private static string Given(string? text, string missing) => string.IsNullOrWhiteSpace(text) ? missing : text.Trim();
}

/// <summary>What the player or the support team has written.</summary>
public sealed class BugReportCommentViewModel(BugReportCommentData comment)
{
    public string Body => comment.body ?? "";
    /// <summary>
    /// Any other author type, null included, counts as support.
    /// </summary>
    public bool IsPlayer => string.Equals(comment.author_type, "user", StringComparison.OrdinalIgnoreCase);
    public string AuthorLabel => IsPlayer ? "Player" : "Support";
    public string CreatedText => ServerTime.Read(comment.created_at)?.ToLocalTime().ToString("MMM d, h:mm tt") ?? "";
    /// <summary>
    /// An unreadable time gives 0, which puts the comment first, as comments run from oldest to
    /// newest.
    /// </summary>
    public long CreatedSortTicks => ServerTime.Read(comment.created_at)?.UtcTicks ?? 0;
    /// <summary>
    /// Built once, so the objects the view shows are the same ones that the portal later calls Show
    /// on. Files without an address are dropped, which SupportPicture relies on.
    /// </summary>
    public IReadOnlyList<SupportPicture> Attachments { get; } = [.. (comment.attachments ?? [])
        .Where(file => !string.IsNullOrWhiteSpace(file.url)).Select(file => new SupportPicture(file))];
    public bool HasAttachments => Attachments.Count > 0;
}

/// <summary>A file that lies with the support desk. A press opens it outside the game.</summary>
public sealed class SupportPicture(BugReportAttachmentData file) : ViewModelBase
{
    /// <summary>
    /// The ! rests on the callers: both the comment row and the portal filter out blank addresses
    /// before they create a picture.
    /// </summary>
    public string Url => file.url!;
    public string OriginalName => string.IsNullOrWhiteSpace(file.original_name) ? "attachment" : file.original_name;
    public string SizeText => file.size_bytes > 0 ? SupportFile.SizeOf(file.size_bytes) : "";
    public bool IsVideo => Is("video");

    /// <summary>None for a picture that stands still.</summary>
    public string? GifPath => IsVideo ? null : FeedText.Played(Url);

    public bool IsStill => !IsVideo && GifPath is null;
    /// <summary>
    /// The converter is asked at each read, so Show only has to make the view read again once the
    /// image is there.
    /// </summary>
    public ImageSource? ImageSource => IsVideo ? null : ResourceImageConverter.Convert(Url, "nullonerror");
    public DelegateCommand OpenCommand => new(() => Machine.Device.OpenLink(Url));

    /// <summary>The picture has been fetched: the row shows it.</summary>
    public void Show() => OnPropertyChanged(nameof(ImageSource));

    /// <summary>
    /// Either field is enough: a null type with content_type "video/mp4" is a video. A null
    /// content_type compares as not true.
    /// </summary>
    private bool Is(string kind) => string.Equals(file.type, kind, StringComparison.OrdinalIgnoreCase)
        || file.content_type?.StartsWith(kind + "/", StringComparison.OrdinalIgnoreCase) == true;
}
