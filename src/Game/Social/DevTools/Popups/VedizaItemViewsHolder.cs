namespace KEL;

/// <summary>A row of the popups' lists: one post, with what can be done there.</summary>
public sealed class VedizaItemViewsHolder
{
    public string DisplayName { get; init; } = "";
    public string User { get; init; } = "";
    public string Message { get; init; } = "";
    public bool IsOwn { get; init; }
    public bool IsFan { get; init; }
    public bool IsVerified { get; init; }
    public bool IsPinned { get; init; }
    public bool IsShared { get; init; }
    public ImageSource? PostImage { get; init; }
    public string Likes { get; init; } = "";
    public string Reposts { get; init; } = "";
    public string Comments { get; init; } = "";

    /// <summary>Empty where the list doesn't tell them.</summary>
    public string Views { get; init; } = "";

    public string? Sign => IsOwn ? null : FeedText.Sign(DisplayName, IsFan);

    /// <summary>What a list doesn't offer is none.</summary>
    public DelegateCommand? Open { get; init; }

    public DelegateCommand? Menu { get; init; }
    public DelegateCommand? Repost { get; init; }
}
