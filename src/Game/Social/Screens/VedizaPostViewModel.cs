namespace KEL;

/// <summary>One post as the feed's screens show it.</summary>
public sealed partial class VedizaPostViewModel : ViewModelBase
{
    private MainViewModel? main;
    private bool isDisposed;

    public VedizaPostViewModel(MainViewModel? main)
    {
        this.main = main;
        ResourceImageConverter.OnImageLoaded += ShowPicture;
    }

    /// <summary>What it was made from.</summary>
    public VedizaItem2 Record { get; private init; } = new();

    public string VedizaId { get; set; } = "";
    public string Username { get; set; } = "";
    public string DisplayName { get; set; } = "";
    public string TimeStamp { get; set; } = "";

    /// <summary>The key or the file of the author's picture; none where they have none of their own.</summary>
    public string? AvatarUrl { get; set; }

    public bool IsPlayerPosted { get; set; }
    public bool IsPlayerShared { get; set; }
    public bool IsFan { get; set; }
    public bool IsQuotePost { get; set; }
    public string QuotedContent { get; set; } = "";
    public string QuotedUsername { get; set; } = "";
    public string QuotedDisplayName { get; set; } = "";
    public string QuotedTimestamp { get; set; } = "";
    public string? QuotedAvatarUrl { get; set; }
    public bool IsRepost { get; set; }
    public string RepostType { get; set; } = "";
    public string OriginalVedizaId { get; set; } = "";
    public string RepostedByUsername { get; set; } = "";

    public string Content { get; set => Set(ref field, value, nameof(MarkedContent)); } = "";
    public bool IsVerified { get; set => Set(ref field, value); }
    public bool HasMedia { get; set => Set(ref field, value); }
    public bool IsGif { get; set => Set(ref field, value); }
    public bool IsMediaLoaded { get; set => Set(ref field, value); }
    public bool IsGifLoaded { get; set => Set(ref field, value); }

    /// <summary>A new picture is yet to be loaded.</summary>
    public string MediaUrl
    {
        get;
        set
        {
            if (field == value)
                return;
            IsMediaLoaded = IsGifLoaded = false;
            Set(ref field, value, nameof(Media));
            RaisePropertyChanged(nameof(PlayedMedia));
        }
    } = "";

    public int LikeCount { get; set => Set(ref field, value, nameof(FormattedLikeCount)); }
    public int ReplyCount { get; set => Set(ref field, value, nameof(FormattedReplyCount)); }
    public int RetweetCount { get; set => Set(ref field, value, nameof(FormattedRetweetCount)); }
    public int ViewCount { get; set => Set(ref field, value, nameof(FormattedViewCount)); }
    public bool IsLiked { get; set => Set(ref field, value); }
    public bool IsPinned { get; set => Set(ref field, value, nameof(PinMenuText)); }
    public bool IsHighlighted { get; set => Set(ref field, value, nameof(HighlightMenuText)); }
    public bool IsContextMenuOpen { get; set => Set(ref field, value); }
    public bool QuotedIsVerified { get; set => Set(ref field, value); }
    public bool QuotedHasMedia { get; set => Set(ref field, value); }
    public bool QuotedIsGif { get; set => Set(ref field, value); }
    public bool QuotedIsMediaLoaded { get; set => Set(ref field, value); }
    public bool QuotedIsGifLoaded { get; set => Set(ref field, value); }

    public string QuotedMediaUrl
    {
        get;
        set
        {
            if (field == value)
                return;
            QuotedIsMediaLoaded = QuotedIsGifLoaded = false;
            Set(ref field, value, nameof(QuotedMedia));
            RaisePropertyChanged(nameof(PlayedQuotedMedia));
        }
    } = "";

    public bool IsSimpleRepost => IsRepost && RepostType == "simple";
    public string PinMenuText => IsPinned ? "Unpin from Profile" : "Pin to Profile";
    public string HighlightMenuText => IsHighlighted ? "Remove Highlight" : "Highlight";
    public string FormattedLikeCount => NumberFormatter.FormatNumber(LikeCount, 1);
    public string FormattedReplyCount => NumberFormatter.FormatNumber(ReplyCount, 1);
    public string FormattedRetweetCount => NumberFormatter.FormatNumber(RetweetCount, 1);
    public string FormattedViewCount => NumberFormatter.FormatNumber(ViewCount, 1);

    public string MarkedContent => FeedText.MarkNames(Content);

    /// <summary>A post without words of its own shows the one that it passes on.</summary>
    public bool HasQuote => IsQuotePost || IsSimpleRepost;

    /// <summary>The post's picture is one of these two, if it has any.</summary>
    public ImageSource? Media => PictureOf(MediaUrl);

    public string? PlayedMedia => FeedText.Played(MediaUrl);
    public ImageSource? QuotedMedia => PictureOf(QuotedMediaUrl);
    public string? PlayedQuotedMedia => FeedText.Played(QuotedMediaUrl);

    /// <summary>Stations, magazines and machines have a sign, everybody else a face.</summary>
    public string? Sign => IsPlayerPosted ? null : FeedText.Sign(DisplayName, IsFan || AvatarUrl == FeedText.FanPicture);

    public static VedizaPostViewModel From(VedizaItem2 post, MainViewModel? main)
    {
        var isSimpleRepost = post is { is_repost: true, repost_type: "simple" };
        return new(main)
        {
            Record = post, VedizaId = post.vediza_id ?? "", Username = post.vediza_user ?? "", DisplayName = post.display_name ?? "",
            AvatarUrl = FeedText.GetAvatarUrl(post), TimeStamp = FeedText.GetTimeSince(post.week, post.day, post.year),
            Content = FeedText.Content(post.vediza_message), IsVerified = post.player ? UIMaster.VedizaVerified : post.isVerified,
            IsPlayerPosted = post.player, IsPlayerShared = post.player_shares, IsFan = post.is_fan, ReplyCount = post.comments + post.player_comments,
            RetweetCount = post.shares, LikeCount = post.likes, ViewCount = FeedText.CalculateViews(post.likes, post.shares, post.comments),
            HasMedia = !string.IsNullOrEmpty(post.image_uris), MediaUrl = FeedText.MediaUrl(post.image_uris),
            IsGif = isSimpleRepost ? post.quoted_is_gif : FeedText.IsGif(post.image_uris),
            IsPinned = post.pinned, IsHighlighted = post.is_highlighted, IsQuotePost = post.is_quote_post,
            QuotedContent = FeedText.CleanMessageContent(post.quoted_content), QuotedUsername = post.quoted_username ?? "",
            QuotedDisplayName = post.quoted_display_name ?? "", QuotedTimestamp = post.quoted_timestamp ?? "",
            QuotedAvatarUrl = FeedText.GetQuotedAvatarUrl(post.quoted_avatar_url), QuotedIsVerified = post.quoted_is_verified,
            QuotedHasMedia = post.quoted_has_media, QuotedMediaUrl = FeedText.MediaUrl(post.quoted_media_url), QuotedIsGif = post.quoted_is_gif,
            IsRepost = post.is_repost, RepostType = post.repost_type ?? "", OriginalVedizaId = post.original_vediza_id ?? "",
            RepostedByUsername = isSimpleRepost ? post.vediza_user ?? "" : ""
        };
    }

    /// <summary>What a list may have left out.</summary>
    public void Complete(VedizaItem2 post)
    {
        (HasMedia, MediaUrl, IsGif, Content) = (!string.IsNullOrEmpty(post.image_uris),
            FeedText.MediaUrl(post.image_uris), FeedText.IsGif(post.image_uris), FeedText.Content(post.vediza_message));
        (IsQuotePost, QuotedContent, QuotedUsername) = (post.is_quote_post, FeedText.CleanMessageContent(post.quoted_content), post.quoted_username ?? "");
        (QuotedDisplayName, QuotedTimestamp, QuotedAvatarUrl) =
            (post.quoted_display_name ?? "", post.quoted_timestamp ?? "", FeedText.GetQuotedAvatarUrl(post.quoted_avatar_url));
        (QuotedIsVerified, QuotedHasMedia, QuotedMediaUrl, QuotedIsGif) =
            (post.quoted_is_verified, post.quoted_has_media, FeedText.MediaUrl(post.quoted_media_url), post.quoted_is_gif);
    }

    public void RaisePropertyChanged(string name)
    {
        if (!isDisposed)
            OnPropertyChanged(name);
    }

    protected override void Dispose(bool disposing)
    {
        (main, isDisposed) = (null, true);
        ResourceImageConverter.OnImageLoaded -= ShowPicture;
        Content = MediaUrl = QuotedContent = QuotedMediaUrl = "";
        base.Dispose(disposing);
    }

    private void ShowPicture(string url)
    {
        foreach (var (own, property) in ((string?, string)[])[(MediaUrl, nameof(Media)), (QuotedMediaUrl, nameof(QuotedMedia))])
        {
            if (own == url)
                RaisePropertyChanged(property);
        }
    }

    private static ImageSource? PictureOf(string url) => FeedText.Played(url) is null ? ResourceImageConverter.Convert(url, "nullonerror") : null;

    /// <param name="dependent">Another property that changes with it.</param>
    private void Set<T>(ref T stored, T value, string? dependent = null, [System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        if (Equals(stored, value))
            return;
        stored = value;
        RaisePropertyChanged(name);
        if (dependent is not null)
            RaisePropertyChanged(dependent);
    }
}
