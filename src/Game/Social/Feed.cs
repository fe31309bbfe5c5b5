namespace KEL;

/// <summary>All posts that a career has seen: the one home of what is read from and written to them.</summary>
public static class Feed
{
    private const string Shown = "(isBlocked = false OR isBlocked IS NULL)";

    /// <summary>What others have posted, the newest first.</summary>
    private const string Others = $"SELECT *, rowid AS rowid FROM VedizaEvents WHERE {Shown} AND (Player = false OR Player IS NULL) ORDER BY vedizaId DESC";

    /// <summary>What the player has posted or shared, the pinned post first.</summary>
    private const string Own =
        $"SELECT *, rowid AS rowid FROM VedizaEvents WHERE {Shown} AND (Player = true OR PlayerShares = true) ORDER BY COALESCE(Pinned, false) DESC, SortID DESC, vedizaId DESC";

    public static List<VedizaEvents> Read(bool isPlayers, int limit = -1, int offset = 0) =>
        Db.Query<VedizaEvents>((isPlayers ? Own : Others) + " LIMIT ? OFFSET ?", limit, offset);

    public static VedizaEvents? Find(int id) => Db.QueryFirstRecord<VedizaEvents>("SELECT *, rowid AS rowid FROM VedizaEvents WHERE rowid = ?", id);

    /// <summary>A post of today. One of the player's goes to the top of the own feed.</summary>
    /// <returns>Its id.</returns>
    public static int Add(VedizaEvents post)
    {
        (post.Day, post.Week, post.Year) = (GameManager.day, GameManager.week, GameManager.year);
        if (post.Player)
            post.SortID = TopOfOwn();
        Db.Execute("""
            INSERT INTO VedizaEvents (vedizaUser, DisplayName, vedizaType, vedizaMessage, Day, Week, Year, Player, Likes, Comments, Shares, SortID, isFan, topicLabel)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, post.vedizaUser, post.DisplayName, post.vedizaType, post.vedizaMessage, post.Day, post.Week, post.Year, post.Player,
            post.Likes, post.Comments, post.Shares, post.SortID, post.isFan, post.topicLabel);
        return post.rowid = (int)Db.getLastInsertRowId();
    }

    /// <summary>What the player writes on joining.</summary>
    internal static void AddFirst(long followers)
    {
        if (Catalogue.ExecuteScalar<string>("SELECT eventText FROM vediza WHERE eventCategory = 'First Post' ORDER BY RANDOM() LIMIT 1") is not { } text)
            return;
        var post = new VedizaEvents
        {
            Player = true, vedizaUser = Attributes.vedizaUsername, DisplayName = Attributes.vedizaDisplayName, vedizaType = "", vedizaMessage = text
        };
        Engage(post, followers);
        Add(post);
    }

    /// <summary>What a post brings, by its author's followers.</summary>
    public static void Engage(VedizaEvents post, long followers)
    {
        (post.Likes, post.Comments, post.Shares) = (Some(0.001f), Some(0.0005f), Some(0.0001f));

        int Some(float share) => int.CreateSaturating(followers * Rand.Real(0, share));
    }

    public static void Pin(int id) => Db.InTransaction(() =>
    {
        Db.Execute("UPDATE VedizaEvents SET Pinned = false WHERE Pinned = true");
        Db.Execute("UPDATE VedizaEvents SET Pinned = true WHERE rowid = ?", id);
    });

    public static void Unpin() => Db.Execute("UPDATE VedizaEvents SET Pinned = NULL WHERE Pinned = true");

    /// <summary>Shared, a post stands at the top of the player's own.</summary>
    public static void Repost(int id) => Db.Execute("UPDATE VedizaEvents SET PlayerShares = true, SortID = ? WHERE rowid = ?", TopOfOwn(), id);

    public static void UndoRepost(int id) => Db.Execute("UPDATE VedizaEvents SET PlayerShares = false WHERE rowid = ?", id);

    public static void Report(int id) => Db.Execute("UPDATE VedizaEvents SET isReported = true WHERE rowid = ?", id);

    /// <summary>Hides all that somebody has posted; they aren't heard again until they are unblocked.</summary>
    public static void Block(string handle) => Db.InTransaction(() =>
    {
        Db.Execute("INSERT INTO blockedusers (username) VALUES (?)", handle);
        Db.Execute("UPDATE VedizaEvents SET isBlocked = true WHERE vedizaUser = ? AND (Player IS NULL OR Player = false)", handle);
    });

    public static bool IsBlocked(string handle) => Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM blockedusers WHERE username = ?)", handle);

    public static List<string> Blocked() => Db.Query<string>("SELECT DISTINCT username FROM blockedusers ORDER BY username COLLATE Alphabet");

    public static void Unblock(string handle) => Db.InTransaction(() =>
    {
        Db.Execute("DELETE FROM blockedusers WHERE username = ?", handle);
        Db.Execute("UPDATE VedizaEvents SET isBlocked = false WHERE vedizaUser = ?", handle);
    });

    public static void UnblockEverybody() => Db.InTransaction(() =>
    {
        Db.Execute("DELETE FROM blockedusers");
        Db.Execute("UPDATE VedizaEvents SET isBlocked = false");
    });

    /// <summary>An act has a new handle: who was blocked stays blocked.</summary>
    internal static void Rename(string handle, string to)
    {
        Db.Execute("UPDATE blockedusers SET username = ? WHERE username = ?", to, handle);
        Db.Execute("UPDATE VedizaEvents SET vedizaUser = ? WHERE vedizaUser = ? AND COALESCE(Player, false) = false", to, handle);
    }

    public static void Delete(int id) => Db.Execute("DELETE FROM VedizaEvents WHERE rowid = ?", id);

    private static int TopOfOwn() => Db.ExecuteScalar<int>("SELECT COALESCE(MAX(SortID), 0) + 1 FROM VedizaEvents");
}
