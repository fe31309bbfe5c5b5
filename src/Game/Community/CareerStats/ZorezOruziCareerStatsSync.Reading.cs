/*
 * Fetches the server's figures page by page, checks them and merges them into the journal. Read
 * starts afresh, Ask requests a page, Take checks its order, and Merge commits the result and
 * moves on to Plan. Nothing reaches the journal before the last page has been accepted.
 */
namespace KEL;

/// <summary>What the server has, page by page.</summary>
public sealed partial class ZorezOruziCareerStatsSync
{
    /// <summary>The songs of the last reading.</summary>
    private readonly SortedDictionary<int, ZorezOruziCareerStatsSong> received = [];

    private void Read()
    {
        (refresh, busy, readChanged) = (false, true, false);
        received.Clear();
        // Makes answers to earlier requests fail the check in Ask.
        generation++;
        Tell("Checking career streams…");
        Ask(null);
    }

    private void Ask(string? cursor)
    {
        var own = generation;
        api.Read(scope.LocalCareerId, cursor, scope.Uid, result =>
        {
            if (generation != own || !IsAlive)
                return;
            if (!result.Succeeded)
            {
                (busy, refresh) = (false, true);
                Fail(result, isWrite: false);
            }
            else if (!CareerStatsRules.IsAbout(result.Value!, scope) || !Take(result.Value!, cursor))
            {
                // A page that is about another career or out of order spoils the whole reading.
                GiveUpReading();
            }
            else if (result.Value!.has_more)
            {
                Ask(result.Value.next_cursor);
            }
            else
            {
                Merge();
            }
        });
    }

    /// <returns>Whether the page follows the one before.</returns>
    private bool Take(ZorezOruziCareerStatsResponse page, string? cursor)
    {
        // The cursor is the last song id of the page before; Take has matched it with a number, so
        // it can be parsed. Starting at -1 lets song 0 in.
        var last = cursor is null ? -1 : int.Parse(cursor);
        foreach (var song in page.songs!)
        {
            if (song.song_id <= last || !received.TryAdd(song.song_id, song))
                return false;
            last = song.song_id;
        }
        // After cursor "7", a page with songs 8 and 12 must name "12" if more follow, and no
        // cursor if it is the last.
        return page.has_more ? page.songs.Length > 0 && page.next_cursor == last.ToString() : page.next_cursor is null;
    }

    private void Merge()
    {
        (busy, readAttempts) = (false, 0);
        var known = journal.acknowledged.ToDictionary(song => song.song_id);
        foreach (var song in received.Values)
        {
            if (!known.TryGetValue(song.song_id, out var before))
            {
                // Revision "0" means the server has nothing yet, so such a song is no news.
                readChanged |= song.revision != "0";
                known[song.song_id] = song;
                continue;
            }
            // An answer older than what was acknowledged is ignored, not treated as an error.
            var age = CareerStatsRules.Compare(song.revision!, before.revision!);
            if (age < 0)
                continue;
            // One revision can't have two sets of figures, and streams may not fall or vanish:
            // after 120, both 119 and null end the reading with the journal untouched.
            if ((age == 0 && !song.HasValuesOf(before)) || (before.career_zorezoruzi_streams is { } streams && !(song.career_zorezoruzi_streams >= streams)))
            {
                GiveUpReading();
                return;
            }
            readChanged |= age > 0;
            known[song.song_id] = song;
        }
        // If a refresh is wanted by now, planning is left to the next reading.
        if (!Commit(next => (next.acknowledged, next.retry_not_before) = (Sorted(known.Values), 0)) || refresh)
            return;
        (dirty, captureDue) = (true, clock());
        Plan();
    }

    /// <summary>
    /// Sets refresh along with the pause, so the server is still to be read again.
    /// </summary>
    private void GiveUpReading()
    {
        (busy, paused, refresh) = (false, true, true);
        Tell("Career streams could not be checked. Try syncing again.");
    }

    private static ZorezOruziCareerStatsSong[] Sorted(IEnumerable<ZorezOruziCareerStatsSong> songs) => songs.OrderBy(song => song.song_id).ToArray();
}
