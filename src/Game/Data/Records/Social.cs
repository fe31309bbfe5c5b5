/*
 * Holds the posts, queued messages, biographies and pictures of the game's social side as plain
 * rows without methods. The types are not linked by reference, and dates appear either as separate
 * numbers or as text.
 */
namespace KEL;

public partial class VedizaEvents
{
    public string? vedizaMessage { get; set; }
    public string? vedizaType { get; set; }
    public string? vedizaUser { get; set; }
    public string? DisplayName { get; set; }
    /// <summary>
    /// The moment of a post is split over three numbers, so putting posts in order means comparing
    /// Year first, then Week, then Day.
    /// </summary>
    public int Day { get; set; }
    public int Week { get; set; }
    public int Year { get; set; }
    public int tCount { get; set; }
    public int TimePassed { get; set; }
    public bool Player { get; set; }
    public bool Pinned { get; set; }
    public int rowid { get; set; }
    /// <summary>
    /// PlayerShares and PlayerLikes are flags beside the Shares and Likes totals. Setting a flag
    /// does not raise its total, so code that handles a like has to update both.
    /// </summary>
    public bool PlayerShares { get; set; }
    public bool PlayerLikes { get; set; }
    public int Likes { get; set; }
    public int Comments { get; set; }
    public int Shares { get; set; }
    public int SortID { get; set; }
    public bool isFan { get; set; }
    public bool isReported { get; set; }
    public bool isBlocked { get; set; }

    /// <summary>The post's picture, below the save's folder.</summary>
    public string? topicLabel { get; set; }
}

public partial class Vediza
{
    public int rowid { get; set; }
    public string? eventText { get; set; }
    public string? fromUsr { get; set; }
    public string? eventCategory { get; set; }
    public string? mediumCategory { get; set; }
    public string? actionCategory { get; set; }
}

public partial class VedizaQueue
{
    public int recId { get; set; }
    public string? message { get; set; }
    public string? eventCategory { get; set; }
    public string? vedizaUser { get; set; }
    /// <summary>
    /// Starts as false, and setting it does not take the message out of the queue.
    /// </summary>
    public bool caught { get; set; }
}

public partial class VedizaContentPosts
{
    public int PostID { get; set; }
    public string PostContent { get; set; } = "";
    public string? EngagementLevel { get; set; }
    public string PostTitle { get; set; } = "";
}

public partial class BlockedUsers
{
    public string? username { get; set; }
}

public partial class PlayerBio
{
    public int BioID { get; set; }
    public string? Platform { get; set; }
    public string? BioText { get; set; }
    public string? LastUpdateDate { get; set; }
}

public partial class CharProfileCache
{
    public int CacheID { get; set; }
    public int CharID { get; set; }
    public string? imageURI { get; set; }
    /// <summary>
    /// An int rather than a bool, so C# code has to compare it with a number instead of testing it
    /// directly. It should be read together with imageURI and updated when that changes.
    /// </summary>
    public int isBase64 { get; set; }
    public string? lastUpdated { get; set; }
}

public partial class PlayerImage
{
    public int ImageID { get; set; }
    public string? Platform { get; set; }
    public string? FilePath { get; set; }
    public bool OverlayCharacter { get; set; }
}

public partial class CoverArtPrompts
{
    public string? SamplePrompt { get; set; }
}
