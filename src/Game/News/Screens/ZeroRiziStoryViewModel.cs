namespace KEL;

/// <summary>A story of the magazine.</summary>
public sealed class ZeroRiziStoryViewModel
{
    private const int LastPrinted = 40;

    /// <summary>Its section, such as "LEGACY AWARDS".</summary>
    public string Category { get; init; } = "";

    public string ToneTag { get; init; } = "";
    public string Headline { get; init; } = "";
    public string ShortSummary { get; init; } = "";
    public string ArticleBody { get; init; } = "";

    /// <summary>The desk that signs it.</summary>
    public string Byline { get; init; } = "";

    public string DateLine { get; init; } = "";
    public string PrimaryArtistName { get; init; } = "";
    public bool IsPlayerStory { get; init; }
    public string StatOneLabel { get; init; } = "";
    public string StatOneValue { get; init; } = "";
    public string StatTwoLabel { get; init; } = "";
    public string StatTwoValue { get; init; } = "";
    public string TemplateKey { get; init; } = "";
    public string SourceType { get; init; } = "";
    public int SourceID { get; init; }
    public string BackendStoryID { get; init; } = "";
    public string EventType { get; init; } = "";
    public bool IsRead { get; set; }

    /// <summary>Worth keeping with the career.</summary>
    public bool ShouldArchive { get; init; }

    public IReadOnlyList<string> InvolvedArtists { get; init; } = [];
    public IReadOnlyList<string> RelatedSongsAlbums { get; init; } = [];

    /// <summary>What people could post about it.</summary>
    public IReadOnlyList<string> VedizaSeedPosts { get; init; } = [];

    /// <summary>What to watch next.</summary>
    public IReadOnlyList<string> FollowUpHooks { get; init; } = [];

    /// <summary>The record that it is about; none for stories about people.</summary>
    public Discs? Record { get; init; }

    /// <summary>The best place that the record has had, for the cover; 0 for none.</summary>
    public int Peak { get; init; }

    /// <summary>The show whose trophy it tells of.</summary>
    public string Awardshow { get; init; } = "";

    /// <summary>Who stands on the cover; the player without a name.</summary>
    public string? Person => IsPlayerStory ? null : PrimaryArtistName;

    public string Pose => Awardshow != "" ? "cheering" : "handsOnHips";

    /// <summary>Stands behind the act while the record has no place to boast of.</summary>
    public Discs? Sleeve => Numeral == 0 ? Record : null;

    /// <summary>The place that is worth printing behind the act; 0 for none.</summary>
    public int Numeral => Peak <= LastPrinted ? Peak : 0;

    public string CoverTitle => Record?.Title ?? (Awardshow != "" ? RelatedSongsAlbums[^1] : Category);

    /// <summary>The mark of the football league or of its halftime show, on stories about them.</summary>
    public string? NplWordmarkImageSource => IsOfHalftime ? "NPLTeams/super-terrific-halftime-show-logo-transparent"
        : Says(Category, "NPL") ? "NPLTeams/npl-football-wordmark" : null;

    /// <summary>Below the mark: whose story it is, unless it is the player's.</summary>
    public string NplGraphicSubjectLine => NplWordmarkImageSource is null || IsPlayerStory ? ""
        : "BAND | " + StoryText.Clean(PrimaryArtistName, InvolvedArtists.FirstOrDefault(), "Featured Artist");

    private bool IsOfHalftime => SourceType == "DavevErizezuvFootballGame" || Says(Headline, "Derid Odudazer")
        || Says(ArticleBody, "Zezev Ivezozev Izurided Irar") || Says(ArticleBody, "Derid Odudazer halftime");

    /// <summary>By which a rebuilt feed is recognised.</summary>
    internal string Signature => $"{BackendStoryID}\u001e{SourceType}\u001e{SourceID}\u001e{TemplateKey}\u001e{PrimaryArtistName}\u001e{Headline}";

    private static bool Says(string text, string words) => text.Contains(words, StringComparison.OrdinalIgnoreCase);
}
