using System.Collections;

namespace KEL;

/// <summary>A post that the player has written. Whoever keeps the feed has to take it first; only then does the career hear of it.</summary>
public sealed class PlayerPost(string text)
{
    public VedizaNewPostViewModel.VedizaPostType Type { get; init; }

    /// <summary>The acts it speaks of, each with its "@".</summary>
    public IReadOnlyList<string> Tags { get; init; } = [];

    public VedizaNewPostViewModel.Record? Record { get; init; }

    /// <summary>The path of its picture.</summary>
    public string Picture { get; init; } = "";

    /// <summary>Why it didn't come out; empty when it has.</summary>
    public string Failure { get; private set; } = "";

    /// <summary>As it stands in the feed now; none when it didn't come out.</summary>
    public VedizaEvents? Kept { get; private set; }

    /// <summary>What a promotion has come to; null for other posts.</summary>
    public PostEffects.Promotion? Promotion { get; private set; }

    public long PromotedSales { get; private set; }

    /// <summary>The picture's place below the player's data.</summary>
    public static string? RelativePath(string path)
    {
        if (path == "")
            return null;
        const string scheme = "file://", slot = "/Save ";
        if (path.StartsWith(scheme, StringComparison.OrdinalIgnoreCase))
            path = path[scheme.Length..];
        if (path.StartsWith(Folders.Data, StringComparison.OrdinalIgnoreCase))
            return "/" + path[Folders.Data.Length..].TrimStart('/', '\\');
        var start = path.IndexOf(slot, StringComparison.OrdinalIgnoreCase);
        return start < 0 ? path : path[start..].Replace('\\', '/');
    }

    public IEnumerator Send()
    {
        var (career, state) = (Db, WorldStateSaver.Current);
        if (state is null && !VedizaTurnService.IsLocal)
        {
            Failure = "Error: No world state data found";
            yield break;
        }
        var request = new FeedRequest("POST", "player-post", new
        {
            game_id = Attributes.gameID,
            vedizaUser = Attributes.vedizaUsername,
            displayName = Attributes.vedizaDisplayName,
            vedizaMessage = text,
            image_uris = RelativePath(Picture),
            fame = $"{LevelsManager.CurrentLevel}",
            tone = "neutral",
            time = new { GameManager.day, GameManager.week, GameManager.year },
            post_type = $"{Type}",
            artist_tags = Tags,
            record_promotion = Record is null ? null : new { title = Record.Title, disc_id = Record.DiscID, format = Record.DiscFormat },
            world_state = state?.state_json,
            player_state = state?.player_state_json
        });
        yield return request.Send();
        // What is open may still be rolled back, and the post with it; another career has no use for it.
        yield return career.UntilFree();
        if (Db != career)
            yield break;
        if (!request.Succeeded)
        {
            Log.Error("[PlayerPost] Error creating post: " + request.Error);
            Failure = "Error creating post. Please try again.";
        }
        else if (request.Text.Trim() == "null")
        {
            Failure = "Failed to create post. Please try again.";
        }
        else if (request.Read<VedizaPostTS>() is null)
        {
            Log.Error("[PlayerPost] The answer can't be read: " + request.Text);
            Failure = "Error creating post. Please try again.";
        }
        // A service tells later how a post is received.
        else
        {
            Keep(isReceivedAtOnce: VedizaTurnService.IsLocal);
        }
    }

    /// <summary>Without asking anybody.</summary>
    public void Keep(bool isReceivedAtOnce)
    {
        try
        {
            var post = new VedizaEvents
            {
                Player = true, vedizaUser = Attributes.vedizaUsername, DisplayName = Attributes.vedizaDisplayName, vedizaType = "", vedizaMessage = text,
                topicLabel = Picture == "" ? null : "Vediza/" + Path.GetFileName(Picture)
            };
            Db.InTransaction(() =>
            {
                Affect();
                if (isReceivedAtOnce)
                    Rand.Aside(() => Feed.Engage(post, Attributes.Followers));
                Feed.Add(post);
            });
            Kept = post;
            StatsHooks.OnVedizaPostCreated();
        }
        catch (DatabaseException failure)
        {
            Log.Fault("[PlayerPost] The post couldn't be kept", failure);
            Failure = "Error creating post. Please try again.";
        }
    }

    private void Affect()
    {
        if (Record is not null)
        {
            Promotion = PostEffects.Promote(Record.DiscID, out var sales);
            PromotedSales = sales;
        }
        if (Type is not (VedizaNewPostViewModel.VedizaPostType.Flatter or VedizaNewPostViewModel.VedizaPostType.Insult))
            return;
        var isKind = Type == VedizaNewPostViewModel.VedizaPostType.Flatter;
        foreach (var act in Tags.Select(tag => tag[1..]))
        {
            PostEffects.Address(act, isKind);
            PostEffects.Notice(act, isKind);
        }
    }
}
