/*
 * Presents one comment to the view, with labels and permissions computed from the comment that it
 * was created with. Only the picture, the report options and the focus change later, and their
 * setters notify the view. A virtual author gets no handle, no artist page, and no delete or
 * block.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>One comment in the thread.</summary>
public sealed class ZorezOruziCommentRow(ZorezOruziComment comment) : Observable
{
    private ZorezOruziProfileImage? image;

    public ZorezOruziComment Comment => comment;
    public required ICommand OpenArtistCommand { get; init; }
    public required ICommand SeekCommand { get; init; }
    public required ICommand ReportCommand { get; init; }
    public required ICommand DeleteCommand { get; init; }
    public required ICommand BlockCommand { get; init; }

    /// <summary>Gets the reason.</summary>
    public required ICommand SubmitReportCommand { get; init; }
    public required ICommand CloseReportCommand { get; init; }

    public string Name => ZorezOruziCommentPresentation.Name(comment);
    public bool IsVirtual => comment.author_kind == "virtual";
    public string Handle => IsVirtual ? "" : ZorezOruziHandles.Label(comment.author?.handle);

    /// <summary>Whoever has no other name isn't named twice.</summary>
    public bool HasHandle => Handle != "" && Handle != Name;
    /// <summary>
    /// The artist page needs a well-formed id, so a missing or malformed one leaves the name
    /// without a link.
    /// </summary>
    public bool CanOpenArtist => !IsVirtual && PlatformId.IsGuid(comment.author?.artist_id);
    public string? Body => comment.body;
    public bool IsTimed => comment.IsTimed;
    public string Timestamp => PlayTime.Position(comment.IsTimed ? comment.position_seconds : null);
    public string AuthorLabel => IsVirtual ? "Virtual fan" : "";
    public ImageSource? AvatarSource => image?.Source;
    public bool HasAvatarSource => AvatarSource is not null;
    /// <summary>
    /// Initials that came with the picture win. InitialOf is reached only with a name that isn't
    /// blank; otherwise a question mark stands in.
    /// </summary>
    public string AvatarInitials => image is { Initials: { Length: > 0 } initials } ? initials
        : string.IsNullOrWhiteSpace(Name) ? "?"
        : ZorezOruziCard.InitialOf(Name);
    /// <summary>
    /// The image's colour is used only together with its initials, so that both come from the same
    /// source.
    /// </summary>
    public string AvatarBackground => image is { Initials.Length: > 0 } ? image.Background : IsVirtual ? "#633B19" : "#343434";
    /// <summary>
    /// Missing capabilities count as no permission.
    /// </summary>
    public bool CanDelete => !IsVirtual && comment.viewer_capabilities is { can_delete: true };
    public bool CanReport => comment.viewer_capabilities is { can_report: true };
    /// <summary>
    /// Whoever may delete the comment isn't offered a block, and without a participant_id there is
    /// nobody to block.
    /// </summary>
    public bool CanBlock => !IsVirtual && !CanDelete && !string.IsNullOrEmpty(comment.author?.participant_id);

    /// <summary>The player chooses why they report it.</summary>
    public bool ShowReportOptions { get; private set; }

    /// <summary>The view brings it into sight, and takes this back.</summary>
    public bool IsFocused
    {
        get;
        set
        {
            if (field == value)
                return;
            // The view has to set this back to false: setting true twice in a row is no change, so
            // a second request for focus would notify nobody.
            field = value;
            Notify(nameof(IsFocused));
        }
    }

    public void SetReportOpen(bool value)
    {
        if (ShowReportOptions == value)
            return;
        ShowReportOptions = value;
        Notify(nameof(ShowReportOptions));
    }

    public void SetImage(ZorezOruziProfileImage? value)
    {
        // All four names depend on the image. Null brings back the initials and colour made from
        // the comment.
        image = value;
        Notify(nameof(AvatarSource), nameof(HasAvatarSource), nameof(AvatarInitials), nameof(AvatarBackground));
    }
}
