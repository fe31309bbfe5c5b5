/*
 * Holds the shape of the service's answer and writes its posts to the career's VedizaEvents table.
 * Keep reads the JSON into VedizaResponse and passes each post to InsertSyncedVedizaEvent, which
 * turns the service's names into the table's columns. A member that the answer leaves out keeps
 * its default, such as 0, false or null.
 */
namespace KEL;

/// <summary>The answer of all requests for new posts.</summary>
public sealed class VedizaResponse
{
    public List<VedizaPostTS>? posts { get; set; }
}

/// <summary>A post as the service writes it.</summary>
public sealed class VedizaPostTS
{
    public string? vediza_id { get; set; }
    public string? game_id { get; set; }
    public string? vediza_user { get; set; }
    public string? vediza_message { get; set; }
    public string? vediza_type { get; set; }
    public string? reply_to_vediza_id { get; set; }
    public int day { get; set; }
    public int week { get; set; }
    public int year { get; set; }
    public int time_passed { get; set; }
    public bool player { get; set; }
    public bool pinned { get; set; }
    public bool player_likes { get; set; }
    public bool player_comment { get; set; }
    public bool player_shares { get; set; }
    public int likes { get; set; }
    public int comments { get; set; }
    public int shares { get; set; }
    public string? tone { get; set; }
    /// <summary>
    /// The insert doesn't use this number; it works out its own from the rows in the table.
    /// </summary>
    public int? SortID { get; set; }
    public string? display_name { get; set; }
    public bool is_fan { get; set; }
    public bool is_reported { get; set; }
    public bool is_blocked { get; set; }
    public bool is_deleted { get; set; }
    public bool effects_triggered { get; set; }
    public bool has_effects { get; set; }
    public string? effects_type { get; set; }
    public string? created_at { get; set; }
    public string? topic_label { get; set; }
    public int likes_target { get; set; }
    public float likes_velocity { get; set; }
    public int shares_target { get; set; }
    public float shares_velocity { get; set; }
    public int comments_target { get; set; }
    public float comments_velocity { get; set; }
    public string? last_engagement_tick { get; set; }
    public string? image_uris { get; set; }
}

public sealed partial class VedizaTurnService
{
    /// <summary>One that can't be kept doesn't stop the others.</summary>
    public static void InsertSyncedVedizaEvent(VedizaPostTS? post)
    {
        // The list itself may hold a null where the JSON has one.
        if (post is null)
        {
            Log.Error("❌ Post data is null");
            return;
        }
        try
        {
            // The values are bound by position, so columns, question marks and arguments must keep
            // the same order. There are 26 columns but 24 arguments: SortID is counted by the
            // subquery and PlayerComments is always 0. With 40 rows in the table the next post
            // gets SortID 41, and the one after it 42.
            Db.Execute("""
                INSERT INTO VedizaEvents (vediza_id, vedizaUser, vedizaMessage, vedizaType, DisplayName, Tone, Day, Week, Year, createdAt, Likes, Shares, Comments,
                    likesTarget, sharesTarget, commentsTarget, likesVelocity, sharesVelocity, commentsVelocity, Player, SortID, isFan, TimePassed, PlayerComments, isBlocked, PlayerShares)
                VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, (SELECT COUNT(*) + 1 FROM VedizaEvents), ?, ?, 0, ?, ?)
                """, post.vediza_id, post.vediza_user, post.vediza_message, post.vediza_type, post.display_name, post.tone,
                post.day, post.week, post.year, post.created_at, post.likes, post.shares, post.comments, post.likes_target,
                post.shares_target, post.comments_target, post.likes_velocity, post.shares_velocity, post.comments_velocity,
                post.player, post.is_fan, post.time_passed, post.is_blocked, post.player_shares);
        }
        catch (DatabaseException failure)
        {
            // Caught here so that the loop over the other posts goes on. Failures of another kind
            // still reach the caller.
            Log.Error("❌ Error inserting Vediza event: " + failure.Message);
        }
    }
}
