/*
 * Writes the service's stories into the career's ZeroRiziStories table and tells listeners to read
 * them anew. PersistResponseStories sorts an answer into stories, a skip or nothing, and logs the
 * last two. Mirror stores a whole list in one transaction and then raises StoriesMirrored. For
 * each story InsertOrUpdateSyncedStory tries an insert and, if the story has a backend id,
 * refreshes its marks; it finds the row by source type, source number and template key, and
 * ToStableSourceId makes that number.
 */
using System.Text.Json;

namespace KEL;

/// <summary>Stories that have come are kept with the career.</summary>
public static partial class ZeroRiziNewsTurnService
{
    /// <summary>Some have come; whoever shows stories reads them anew.</summary>
    public static event Action? StoriesMirrored;

    /// <summary>
    /// Stories win over the skipped flag: an answer that carries both is stored.
    /// </summary>
    public static void PersistResponseStories(ZeroRiziGenerateResponse response)
    {
        if (!string.IsNullOrWhiteSpace(response.arc?.id))
            Log.Info($"[ZeroRiziNewsTurnService] ZeroRizi arc returned. type={response.arc.arc_type}, status={response.arc.arc_status}, stage={response.arc.current_stage}/{response.arc.max_stage}");
        if (response.stories is { Count: > 0 } stories)
            Mirror(stories);
        else if (response.skipped)
            Log.Info("[ZeroRiziNewsTurnService] ZeroRizi story skipped. reason=" + (response.reason ?? "none"));
        else
            Log.Info($"[ZeroRiziNewsTurnService] No ZeroRizi stories returned. status={response.status ?? "none"}, message={response.message ?? "none"}");
    }

    /// <summary>One that has come before only gets the service's marks again.</summary>
    public static void InsertOrUpdateSyncedStory(ZeroRiziStoryDto? story)
    {
        if (string.IsNullOrWhiteSpace(story?.headline))
            return;
        var (id, source) = (Clean(story.id, ""), Clean(story.source_id, ""));
        var (type, template) = (Clean(story.source_type, "Backend"), Clean(story.template_key, "backend_story"));
        // The source id is preferred, then the story's own id, then the template key. The template
        // has a fallback and is never blank here, so the random value in ToStableSourceId isn't
        // reached from this call.
        var sourceId = ToStableSourceId(source, id, template);
        // Used twice in this order: as columns four to nine of the insert and as the SET list of
        // the update. A change here needs both statements changed.
        object?[] marks = [id, source, Clean(story.event_type, ""), Clean(story.event_category, ""), SerializeMetadata(story.metadata), story.is_read];
        // The 24 placeholders are filled by position: three keys, the six marks, then fifteen more
        // values. A row that the table's constraints refuse is passed over without an error.
        Db.Execute("""
            INSERT OR IGNORE INTO ZeroRiziStories (TemplateKey, SourceType, SourceID, BackendStoryID, BackendSourceID, EventType, EventCategory, MetadataJson, IsRead,
                Category, ToneTag, Headline, ShortSummary, ArticleBody, PrimaryArtistName, InvolvedArtists, RelatedSongsAlbums, VedizaSeedPosts, FollowUpHooks,
                IsPlayerStory, Day, Week, Year, CreatedAt)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """,
            [
                template, type, sourceId, .. marks, Clean(story.category, "MUSIC"), Clean(story.tone_tag, "News"), Clean(story.headline, ""),
                Clean(story.short_summary, ""), Clean(story.article_body, story.short_summary ?? ""), Clean(story.primary_artist_name, ""),
                StoryText.JoinLines(story.involved_artists), StoryText.JoinLines(story.related_songs_albums), StoryText.JoinLines(story.vediza_seed_posts),
                StoryText.JoinLines(story.follow_up_hooks), story.is_player_story, story.day, story.week, story.year, Clean(story.created_at, "")
            ]);
        // SQLite's changes() tells about the latest write, so it must be asked before the update
        // below. It gives 1 for a new row and 0 for an ignored one, which keeps a story that comes
        // again from counting as another mention.
        if (story.is_player_story && Db.ExecuteScalar<int>("SELECT changes()") > 0)
            PlayerStatsService.RecordZeroriziPlayerMention(type, Clean(story.tone_tag, "News"), GameManager.weekTotal);
        // For a row just inserted this writes the same values again. For an older one it replaces
        // the marks, IsRead among them, and leaves headline and body alone.
        if (id != "")
        {
            Db.Execute("""
                UPDATE ZeroRiziStories SET BackendStoryID = ?, BackendSourceID = ?, EventType = ?, EventCategory = ?, MetadataJson = ?, IsRead = ?
                WHERE SourceType = ? AND SourceID = ? AND TemplateKey = ?
                """, [.. marks, type, sourceId, template]);
        }
    }

    /// <summary>A number for the first text that there is: its own, or one made from its letters.</summary>
    public static int ToStableSourceId(params string[] values)
    {
        var text = values.FirstOrDefault(value => !string.IsNullOrWhiteSpace(value)) ?? $"{Guid.NewGuid():N}";
        // A positive number is taken as it is: "42" gives 42, while "0", "-5" and "abc" go on to
        // the hash.
        if (int.TryParse(text, out var number) && number > 0)
            return number;
        // Unlike string.GetHashCode, this gives the same number in every run, so a story finds its
        // row again. "AB" gives 23 * 31 + 65 = 778, then 778 * 31 + 66 = 24184. The mask clears
        // the sign after an overflow, and Max turns 0 into 1, so the result is always positive.
        return Math.Max(text.Aggregate(23, (hash, letter) => unchecked(hash * 31 + letter)) & int.MaxValue, 1);
    }

    public static void MarkLocalReadState(string backendStoryId, bool isRead) =>
        Db.Execute("UPDATE ZeroRiziStories SET IsRead = ? WHERE BackendStoryID = ?", isRead, backendStoryId);

    /// <summary>All stories of an answer, or none.</summary>
    private static void Mirror(List<ZeroRiziStoryDto> stories)
    {
        try
        {
            Db.InTransaction(() => stories.ForEach(InsertOrUpdateSyncedStory));
            Log.Info($"[ZeroRiziNewsTurnService] Mirrored {stories.Count} ZeroRizi story/stories.");
        }
        catch (DatabaseException failure)
        {
            Log.Warn("[ZeroRiziNewsTurnService] Persist stories failed: " + failure.Message);
        }
        // Raised after the transaction call, so that listeners don't read in the middle of the
        // writing. It is reached after a caught database failure too.
        StoriesMirrored?.Invoke();
    }

    private static string Clean(string? value, string fallback) => string.IsNullOrWhiteSpace(value) ? fallback : value.Trim();
    private static string SerializeMetadata(Dictionary<string, object?>? metadata) =>
        metadata is { Count: > 0 } ? JsonSerializer.Serialize(metadata, Json.Plain) : "";
}
