/*
 * Settles the open request once its card is answered. ResolveCurrentWorkRequest takes it out of
 * currentRequest, files the answer on the invitation and, unless declined, hands it to Deliver
 * inside one transaction. Deliver files the team, rates and creates the song, has the act put it
 * out, and updates statistics and the relationship. Later steps rely on earlier ones: the song
 * needs its title and ratings, and the release needs the song's id.
 */
namespace KEL;

/// <summary>The player has answered: the song is written for the act, which makes of it what it planned.</summary>
public static partial class WorkRequestManager
{
    /// <returns>Whether the request is settled.</returns>
    public static bool ResolveCurrentWorkRequest(string outcomeKey, Outcome? outcomeContext)
    {
        if (currentRequest is not { } request)
        {
            Log.Warn("[WorkRequestManager] No active work request to resolve.");
            return false;
        }
        // Cleared before anything else, so a second call finds no request and can't deliver the
        // song twice.
        currentRequest = null;
        if (outcomeKey.Equals(DeclinedOutcomeKey, StringComparison.OrdinalIgnoreCase))
        {
            UpdateInviteResponse(request.InviteRowId, false, "Declined");
            return true;
        }
        // No outcome at all counts as a failure, and a missing release type falls back to a demo.
        var succeeds = outcomeContext?.isPositiveOutcome == true;
        var releaseType = (succeeds ? request.SuccessReleaseType : request.FailureReleaseType) ?? "demo";
        // The fee is paid by now. Whatever becomes of the song, it isn't paid again.
        UpdateInviteResponse(request.InviteRowId, true, releaseType);
        // The invitation stays answered although this returns false; no song is written.
        if (Bands.Find(request.RequesterName) is not { } requester)
        {
            Log.Warn("[WorkRequestManager] Requester band not found; aborting work request.");
            return false;
        }
        Db.InTransaction(() => Deliver(request, requester, succeeds, releaseType, outcomeContext));
        return true;
    }

    private static void Deliver(WorkRequestData request, Bands requester, bool succeeds, string releaseType, Outcome? story)
    {
        if (request.IsTeamRequest)
            EnsurePlayerTeam(request, requester);
        // A blank title is filled in here because the song's story and its release both use it.
        if (string.IsNullOrWhiteSpace(request.SongTitle))
            request.SongTitle = UntitledSong;
        var recorded = CalculateRecordedQuality(request, requester, succeeds);
        var written = CalculateWrittenQuality(request, requester, succeeds);
        var song = CreateWorkRequestSong(request, requester, written, recorded, releaseType);
        // Only a story that has text gets the rating added, capped at 100 for display; PutOut
        // still receives the uncapped recorded value.
        if (story?.FollowUpText is { Length: > 0 } told)
            story.FollowUpText = $"{told}\n\n{Told(request, MathF.Min(written, 100), MathF.Min(recorded, 100))}";
        StatsHooks.OnSongCreated((int)song, requester.BandId, isOtherArtist: true, request.IsProducerRequest);
        PutOut(request, song, recorded, releaseType);
        CountPay(request);
        UpdateRequesterRelationship(requester, succeeds, recorded);
        CheckGenreLearningOpportunity(request, requester, succeeds, recorded);
    }

    /// <summary>The act makes of the song what it planned. It counts for whoever wrote or produced it, who hears how it does.</summary>
    internal static void PutOut(WorkRequestData request, long song, float recorded, string releaseType)
    {
        Releases.AddAIWorkRequestRelease(request.RequesterName!, releaseType, request.SongTitle!, recorded, song, request.AlbumTitle);
        var work = request.IsProducerRequest ? "producer.songsProduced" : "songwriter.songsWritten";
        // Both kinds of single feed one counter. A demo raises neither, though its performance
        // review is still queued.
        if (releaseType is "single" or "lead_single")
            PlayerStatsService.IncrementStat(work + "ChosenAsSingles", 1);
        if (releaseType == "album_track")
            PlayerStatsService.IncrementStat(work + "IncludedOnAlbums", 1);
        EnqueueWorkRequestPerformanceReview(song, request.InviteRowId, releaseType);
    }

    private static void CountPay(WorkRequestData request)
    {
        var (money, team) = request.IsProducerRequest ? ("producer.moneyEarnedProducingSongs", "producer.hasJoinedProductionTeam")
            : ("songwriter.moneyEarnedWritingSongs", "songwriter.hasPlayedJoinedTeamAsWriter");
        // The fee counts whether or not the song succeeded.
        PlayerStatsService.IncrementStat(money, request.Fee);
        if (request.IsTeamRequest)
            PlayerStatsService.SetFlag(team);
    }

    /// <summary>Files the team, once by name and kind, and the player's place in it.</summary>
    private static void EnsurePlayerTeam(WorkRequestData request, Bands requester)
    {
        var type = TeamType(request.IsProducerRequest);
        var name = string.IsNullOrEmpty(request.TeamName) ? TeamNameOf(requester.name, request.IsProducerRequest) : request.TeamName;
        var team = request.TeamId;
        // A request with a team id skips the search by name. Otherwise case and outer spaces are
        // ignored, so " The Room " finds "the room", but the type has to match.
        if (team < 1)
            team = Db.ExecuteScalar<int>("SELECT TeamID FROM Teams WHERE LOWER(TRIM(TeamName)) = LOWER(TRIM(?)) AND TeamType = ? LIMIT 1", name, type);
        if (team < 1)
        {
            Db.Execute("INSERT INTO Teams (TeamName, TeamType, PrimaryGenre, IsActive, TotalCost, AverageLevel) VALUES (?, ?, ?, 1, 0, ?)",
                name, type, requester.genre, requester.talent);
            team = (int)Db.getLastInsertRowId();
        }
        // An existing place is only switched on again and keeps its first bonus and joining date.
        if (Db.ExecuteScalar<bool>("SELECT EXISTS (SELECT 1 FROM PlayerTeams WHERE TeamID = ?)", team))
        {
            Db.Execute("UPDATE PlayerTeams SET IsActive = 1 WHERE TeamID = ?", team);
        }
        else
        {
            // A bonus below 1 counts as not set and takes the default.
            Db.Execute("INSERT INTO PlayerTeams (TeamID, RequesterName, RequesterGenre, InviteBonus, IsActive, JoinedDate) VALUES (?, ?, ?, ?, 1, ?)",
                team, requester.name, requester.genre,
                request.TeamInviteBonus < 1 ? TeamInviteBonusDefault : request.TeamInviteBonus, TurnManager.GetCurrentGameDate());
        }
    }
}
