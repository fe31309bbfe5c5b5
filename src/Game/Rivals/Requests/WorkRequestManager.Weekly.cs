/*
 * Decides at the end of a week whether somebody asks the player for work, and builds that request.
 * RunEndOfWeekWorkRequests ages the frequency modifiers, rolls the chance and stores the result as
 * an invitation. BuildWorkRequest picks the trade and then one of three kinds: a job from a team
 * the player is in, an invitation to a new team, or a solo job. Each kind finds an act and a
 * success chance and leaves the rest to BuildRequest. A team request that can't be built falls
 * back to a solo one, and null from that means no invitation.
 */
namespace KEL;

/// <summary>Once a week somebody may ask a songwriter or producer for work: an act, a team, or an act that looks for a team.</summary>
public static partial class WorkRequestManager
{
    private const int WeeklyInviteChance = 25;

    /// <summary>There is little to live on until somebody asks: the first one does by the end of this week, and before the money runs out.</summary>
    private const int LatestFirstWeek = 5, LastMoney = 400;

    /// <summary>
    /// Together with the base of 25 this holds the weekly chance at 55 percent.
    /// </summary>
    private const int TeamInviteBonusCap = 30;
    /// <summary>
    /// What an invitation to a new team promises; a request from an existing team carries that
    /// team's own bonus.
    /// </summary>
    private const int TeamInviteBonusDefault = 10;
    private const int TeamRequestChance = 40;

    /// <summary>How often somebody who has a team is asked by another one.</summary>
    private const int OtherTeamChance = 25;

    /// <summary>The stage of the career from which on teams are interested.</summary>
    private const int LeastTeamLevel = 3;

    /// <summary>
    /// Filled from the columns of the query in GetRandomPlayerTeam, so the property names must
    /// match them.
    /// </summary>
    private sealed class PlayerTeamRecord
    {
        public int TeamID { get; set; }
        public string TeamName { get; set; } = "";
        public string RequesterName { get; set; } = "";
        public int InviteBonus { get; set; }
        public int AverageLevel { get; set; }
    }

    public static void RunEndOfWeekWorkRequests()
    {
        // Stands before the returns, so that impressions fade also in weeks when nobody can ask.
        OnWeekUpdate();
        if (currentRequest != null || AchievementManager.playerStats.CareerType == CareerKind.Artist)
            return;
        // With a bonus of 10, rolls below 35 pass. After a failed roll IsFirstDue can still let
        // the request through, and only then is it asked. The request is built last, once the week
        // allows one.
        if (Rand.Int(0, 100) >= WeeklyInviteChance + GetPlayerTeamInviteBonus() && !IsFirstDue() || BuildWorkRequest() is not { } request)
            return;
        CreateWorkRequestInvite(request);
        TurnNews.TellLine("envelope", Offer(request) + ".");
    }

    /// <summary>
    /// An answered invitation counts too, so this help ends with the first request ever stored.
    /// </summary>
    private static bool IsFirstDue() => (GameManager.weekTotal > LatestFirstWeek || Attributes.money < LastMoney)
        && Db.ExecuteScalar<int>("SELECT EXISTS (SELECT 1 FROM Invites WHERE InviteType = ?)", WorkRequestInviteType) == 0;

    /// <summary>A request at once, whatever the career and the week.</summary>
    public static bool DebugForceWorkRequestInvite()
    {
        // Skips the roll, the career and a current request, but still needs an act that may ask.
        if (BuildWorkRequest() is not { } request)
        {
            Log.Warn("[WorkRequestManager] Unable to build a test work request invite.");
            return false;
        }
        CreateWorkRequestInvite(request);
        Log.Info($"[WorkRequestManager] Forced work request invite from {request.RequesterName}.");
        return true;
    }

    /// <summary>Who works in teams is asked more often.</summary>
    private static int GetPlayerTeamInviteBonus()
    {
        // SUM over no rows is null, so a player without active teams of this type gets 0.
        static int Of(string type) => Db.ExecuteScalar<int>(
            "SELECT IFNULL(SUM(pt.InviteBonus), 0) FROM PlayerTeams pt JOIN Teams t ON t.TeamID = pt.TeamID WHERE pt.IsActive = 1 AND t.TeamType = ?", type);
        // A triple threat gets the average of both trades, in whole numbers: 30 and 15 give 22.
        return Math.Clamp(AchievementManager.playerStats.CareerType switch
        {
            CareerKind.TripleThreat => (Of("Songwriter") + Of("Producer")) / 2,
            CareerKind.Producer => Of("Producer"),
            _ => Of("Songwriter")
        }, 0, TeamInviteBonusCap);
    }

    private static WorkRequestData? BuildWorkRequest()
    {
        // A triple threat is asked for either trade with equal chance, anew for each request.
        var isProducer = AchievementManager.playerStats.CareerType switch { CareerKind.Producer => true, CareerKind.TripleThreat => Rand.Int(0, 2) == 0, _ => false };
        // Below the team level no team roll is made and the request is a solo one.
        if (!CanOfferTeamRequests(isProducer) || Rand.Int(0, 100) >= TeamRequestChance)
            return BuildSoloRequest(isProducer);
        // Being wanted elsewhere comes first and skips the player's own teams; having no active
        // team leads to an invitation as well. Otherwise a random team of theirs asks.
        return (IsWantedByAnotherTeam(isProducer) || GetRandomPlayerTeam(TeamType(isProducer)) is not { } team
            ? BuildTeamInviteRequest(isProducer) : BuildTeamRequestFromMembership(team, isProducer)) ?? BuildSoloRequest(isProducer);
    }

    /// <summary>A producer's team stays together. Writers go from room to room: three teams want to have a star.</summary>
    private static bool IsWantedByAnotherTeam(bool isProducer) => !isProducer && Rand.Int(0, 100) < OtherTeamChance
        && Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerTeams pt JOIN Teams t ON t.TeamID = pt.TeamID WHERE pt.IsActive = 1 AND t.TeamType = 'Songwriter'")
            < Level(isProducer: false) switch { >= 8 => 3, >= 6 => 2, _ => 1 };

    private static bool CanOfferTeamRequests(bool isProducer) => Level(isProducer) >= LeastTeamLevel;

    private static int Level(bool isProducer) => isProducer ? ProducerLevelsManager.instance.LevelValue : SongwriterLevelsManager.instance.LevelValue;

    /// <summary>
    /// These words are compared with Teams.TeamType in the queries, so they must match what is
    /// stored there.
    /// </summary>
    private static string TeamType(bool isProducer) => isProducer ? "Producer" : "Songwriter";

    private static string TeamNameOf(string act, bool isProducer) => act + (isProducer ? " Production Team" : " Songwriting Team");

    /// <summary>
    /// Null when the player has no active team of this type, which BuildWorkRequest takes as a
    /// reason to invite them to one.
    /// </summary>
    private static PlayerTeamRecord? GetRandomPlayerTeam(string teamType) => Db.QueryFirstRecord<PlayerTeamRecord>("""
        SELECT pt.TeamID, pt.RequesterName, pt.InviteBonus, t.TeamName, t.AverageLevel FROM PlayerTeams pt JOIN Teams t ON t.TeamID = pt.TeamID
        WHERE pt.IsActive = 1 AND t.TeamType = ? ORDER BY RANDOM() LIMIT 1
        """, teamType);

    private static WorkRequestData? BuildSoloRequest(bool isProducer)
    {
        if (GetRandomRequester(isProducer) is not { } act)
            return null;
        return BuildRequest(act, isProducer, CalculateSuccessChance(PlayerSkill(isProducer), act.talent, DetermineRequestTier(act)));
    }

    private static WorkRequestData? BuildTeamRequestFromMembership(PlayerTeamRecord team, bool isProducer)
    {
        // A team whose act can't be found works for a random one. The label check matters for the
        // team's own act, since GetRandomRequester already leaves out acts of the player's label;
        // null here leads to a solo request.
        if ((Bands.Find(team.RequesterName) ?? GetRandomRequester(isProducer)) is not { } act || RivalActs.IsOfOwnLabel(act))
            return null;
        // A team without a level is as demanding as its act is talented.
        var request = BuildRequest(act, isProducer,
            CalculateTeamSuccessChance(PlayerSkill(isProducer), team.AverageLevel > 0 ? team.AverageLevel : act.talent));
        (request.IsTeamRequest, request.TeamId, request.TeamInviteBonus) = (true, team.TeamID, team.InviteBonus);
        request.TeamName = team.TeamName != "" ? team.TeamName : TeamNameOf(act.name, isProducer);
        return request;
    }

    private static WorkRequestData? BuildTeamInviteRequest(bool isProducer)
    {
        if (GetRandomRequester(isProducer) is not { } act)
            return null;
        // There is no team level to go by yet, so the act's talent sets the difficulty. TeamId is
        // left unset, unlike in a request from an existing team.
        var request = BuildRequest(act, isProducer, CalculateTeamSuccessChance(PlayerSkill(isProducer), act.talent));
        (request.IsTeamRequest, request.TeamName, request.TeamInviteBonus) = (true, TeamNameOf(act.name, isProducer), TeamInviteBonusDefault);
        return request;
    }

    /// <summary>
    /// The success chance is handed in because solo and team requests reckon it differently; the
    /// other terms follow from the act and the trade.
    /// </summary>
    private static WorkRequestData BuildRequest(Bands act, bool isProducer, int successChance)
    {
        var tier = DetermineRequestTier(act);
        var (success, failure) = GetReleasePlanForTier(tier);
        var request = new WorkRequestData
        {
            RequesterName = act.name, RequesterGenre = act.genre, IsProducerRequest = isProducer,
            Tier = tier, Fee = CalculateFee(act, tier, isProducer), SuccessChance = successChance,
            SuccessReleaseType = success, FailureReleaseType = failure,
            AlbumTitle = tier == WorkRequestTier.Elite ? Titles.ForRecord(act.name) : ""
        };
        // Needs RequesterName to be set already, since a given title is made from it.
        ApplyInputMode(request);
        Log.Info($"[WorkRequestPlan] Building {(isProducer ? "producer" : "songwriter")} request for {act.name} Tier={tier}, SuccessRelease={success}, FailureRelease={failure}");
        return request;
    }

    /// <summary>Half of the requests come with a title, the others leave it to the player, some the subject, too.</summary>
    private static void ApplyInputMode(WorkRequestData request)
    {
        // One roll splits the requests 50, 25 and 25: a roll of 62 brings a theme but no title.
        switch (Rand.Int(0, 100))
        {
            case <= 49:
                request.SongTitle = Titles.ForSong(request.RequesterName!);
                break;
            case <= 74:
                (request.InputMode, request.SongTitle, request.ThemeName) = (WorkRequestInputMode.ThemeChosenTitleInput, "", SongIdeas.AnyTheme());
                break;
            // The theme stays unset here too; if it is still empty when the song is made,
            // CreateWorkRequestSong draws one.
            default:
                (request.InputMode, request.SongTitle, request.SubjectName) = (WorkRequestInputMode.SubjectAndTitleInput, "", "");
                break;
        }
    }
}
