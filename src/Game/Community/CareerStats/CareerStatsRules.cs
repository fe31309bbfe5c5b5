/*
 * Tells believable stream figures from broken ones, both in server answers and in the sync's
 * journal. IsAbout returns false so that the sync can give up or retry, while Check throws
 * InvalidDataException. Both rely on IsRevision, whose strict form lets Compare rank numbers by
 * their length first.
 */
using System.Text.Json;

namespace KEL;

/// <summary>What figures, answers and journals must be like before they are believed.</summary>
internal static class CareerStatsRules
{
    public const int MostSongs = 50;

    private const int LongestRevision = 128;

    /// <summary>
    /// Leading zeros are refused because Compare takes the longer text for the larger number: "10"
    /// rightly beats "9", but "09" would beat it too.
    /// </summary>
    public static bool IsRevision(string? text) =>
        text is { Length: > 0 and <= LongestRevision } && text.All(char.IsAsciiDigit) && (text[0] != '0' || text == "0");

    /// <summary>Numbers of any length.</summary>
    public static int Compare(string one, string other) => one.Length != other.Length ? one.Length.CompareTo(other.Length) : string.CompareOrdinal(one, other);

    /// <summary>
    /// Each song is checked for null before AreDistinct reads the ids. An empty array passes.
    /// </summary>
    public static bool IsAbout(ZorezOruziCareerStatsResponse answer, ZorezOruziCareerStatsScope scope) =>
        PlatformId.IsSame(answer.career_id, scope.LocalCareerId) && PlatformId.IsSame(answer.studio_career_id, scope.StudioCareerId)
        && answer.career_resolution is "direct" or "private_workspace"
        && answer.songs is { Length: <= MostSongs } songs && songs.All(song => song is { IsValid: true } && IsRevision(song.revision)) && AreDistinct(songs);

    public static bool AreDistinct(IReadOnlyCollection<ZorezOruziCareerStatsLocalSong> songs) => songs.DistinctBy(song => song.song_id).Count() == songs.Count;

    /// <summary>Fails for a journal that can't have been written by the game.</summary>
    public static void Check(ZorezOruziCareerStatsJournal journal, ZorezOruziCareerStatsScope scope)
    {
        // Positive infinity passes the >= 0 pattern, so IsFinite has to refuse it.
        if (journal is not { schema: 1, acknowledged: { } known, retry_attempts: >= 0, retry_not_before: >= 0 } || !double.IsFinite(journal.retry_not_before)
            || !known.All(song => song.IsValid && IsRevision(song.revision)) || !AreDistinct(known))
        {
            throw new InvalidDataException("Invalid career stats journal.");
        }

        if (journal.pending is null)
            return;
        // A pending write holds 1 to 50 songs; its career id is compared by plain string equality.
        if (journal.pending is not { songs: { Length: > 0 and <= MostSongs } songs } pending
            || pending.career_id != scope.LocalCareerId || !PlatformId.IsGuid(pending.idempotency_key)
            || !songs.All(song => song.IsValid && IsRevision(song.expected_revision)) || !AreDistinct(songs))
        {
            throw new InvalidDataException("Invalid pending career stats.");
        }
    }

    /// <summary>
    /// The round trip through JSON makes a deep copy, so changes to it don't reach the original.
    /// </summary>
    public static T Copy<T>(T original) => JsonSerializer.Deserialize<T>(JsonSerializer.Serialize(original, Json.Plain), Json.Plain)!;
}
