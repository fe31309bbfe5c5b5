namespace KEL;

/// <summary>How the player learns genres beside their own.</summary>
public static partial class PlayerActions
{
    public static bool getGenreProgress(string genre) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM learnedgenres WHERE genre = ? AND canUse = true", genre) > 0;

    /// <summary>The first gain never opens a genre, and neither does reaching 100 exactly: the next one does.</summary>
    public static void updateGenreProgress(string genre, float value)
    {
        if (Db.QueryFirstRecord<LearnedGenres>("SELECT * FROM learnedgenres WHERE genre = ?", genre) is not { } known)
        {
            Db.Execute("INSERT INTO learnedgenres (genre, progress, canUse) VALUES (?, ?, false)", genre, value);
            return;
        }
        if (known.progress + value <= 100)
        {
            Db.Execute("UPDATE learnedgenres SET progress = progress + ? WHERE genre = ?", value, genre);
            return;
        }
        Db.Execute("UPDATE learnedgenres SET progress = 100, canUse = true WHERE genre = ?", genre);
        GameManager.genreLearnedThisWeek = true;
        StatsHooks.Tell(new GenreLearned(genre));
    }

    /// <summary>Work in another genre teaches it, one genre a week. True when the player can use it from now on.</summary>
    public static bool LearnGenreFrom(string genre)
    {
        if (genre == Attributes.genre || GameManager.genreLearnedThisWeek || getGenreProgress(genre))
            return false;
        updateGenreProgress(genre, Rand.Int(10, 51));
        if (!getGenreProgress(genre))
            return false;
        TurnNews.TellLine("music",
            $"You acquired the {genre} genre through your experience working in the genre's field. Festivals looking for it may want you now.");
        return true;
    }
}
