/*
 * Turns an invitation into an event card and holds its request open until the answer.
 * OpenWorkRequestInvite loads the request, makes sure the act still exists, stores the request in
 * currentRequest and plays the card from BuildWorkRequestEvent. The card carries its consequences:
 * each outcome has a release type or DeclinedOutcomeKey as its key, and those for accepting add
 * cash and perhaps a change in fame. ResolveCurrentWorkRequest takes such a key to settle the
 * request.
 */
namespace KEL;

/// <summary>An opened request is a card that the player accepts or declines.</summary>
public static partial class WorkRequestManager
{
    /// <summary>
    /// ResolveCurrentWorkRequest compares this key without regard to case; any other key counts as
    /// acceptance.
    /// </summary>
    public const string DeclinedOutcomeKey = "declined";

    public static void OpenWorkRequestInvite(int inviteRowId)
    {
        if (LoadWorkRequestFromInvite(inviteRowId) is not { } request)
        {
            Log.Warn("[WorkRequestManager] Unable to load work request invite.");
            return;
        }
        // Without the act there is nobody to deliver to, so the invitation is answered as declined
        // and no card opens.
        if (Bands.Find(request.RequesterName) is null)
        {
            UpdateInviteResponse(inviteRowId, false, "Declined");
            UIMaster.ShowPopup("Request Withdrawn", $"{request.RequesterName} no longer makes music, so nobody needs the song.");
            return;
        }
        // Set before the card is played, because the input and the answer both work on
        // currentRequest; if the card can't be played, it is cleared again below.
        currentRequest = request;
        Log.Info($"[WorkRequestManager] Opened work request invite {inviteRowId}. InputMode={request.InputMode}, Theme='{request.ThemeName}', Title='{request.SongTitle}', Success={request.SuccessReleaseType}, Failure={request.FailureReleaseType}, Producer={request.IsProducerRequest}");
        if (GameEventsManager.PlayEvent(BuildWorkRequestEvent(request), null))
            return;
        Log.Warn("[WorkRequestManager] GameEventsManager not ready; work request not started.");
        currentRequest = null;
    }

    /// <summary>
    /// An unset genre, theme or title gets neutral wording: in mode None with neither genre nor
    /// title, the text is "a track titled" followed by UntitledSong.
    /// </summary>
    public static string BuildWorkRequestPrompt(WorkRequestData request)
    {
        var track = request.RequesterGenre is not { Length: > 0 } genre ? "a track" : genre.WithArticle() + " track";
        return request.InputMode switch
        {
            WorkRequestInputMode.SubjectAndTitleInput => track + ". You pick the subject and title.",
            WorkRequestInputMode.ThemeChosenTitleInput =>
                $"{track} built around the theme \"{(string.IsNullOrEmpty(request.ThemeName) ? "a fresh theme" : request.ThemeName)}\". You choose the title.",
            _ => $"{track} titled \"{(string.IsNullOrEmpty(request.SongTitle) ? UntitledSong : request.SongTitle)}\"."
        };
    }

    /// <summary>
    /// A missing type reads as a demo, which is also what ResolveCurrentWorkRequest falls back to.
    /// </summary>
    public static string DescribeOutcome(string? releaseType) => releaseType switch
    {
        "lead_single" => "push it as a lead single",
        "single" => "release it as a new single",
        "album_track" => "save it for a forthcoming album",
        _ => "archive it as a demo"
    };

    private static GameEvent BuildWorkRequestEvent(WorkRequestData request)
    {
        var act = request.RequesterName;
        var (kind, work, verb, job) = request.IsProducerRequest ? ("Production", "production", "produce", "a production")
            : ("Songwriting", "writing", "write", "a writing");
        var teamKind = kind.ToLowerInvariant() + " team";
        var team = string.IsNullOrEmpty(request.TeamName) ? teamKind : request.TeamName;
        // An invitation is also a team request, so it has to be tested first; otherwise it would
        // read like a job from a team already joined.
        var who = request.IsTeamInvitation ? $"A&R wants you to join {act.Possessive()} {teamKind} for "
            : request.IsTeamRequest ? $"{team} asks you to {verb} "
            : $"A&R contacts you with {job} request from {act}: ";
        var text = $"{who}{BuildWorkRequestPrompt(request)} The fee is {UIMaster.Dollars(request.Fee)}.{Attributes.ManagersPartOf(request.Fee)}{Chances(request)}";

        var joined = request.IsTeamInvitation ? $"You join {team}. " : "";
        var success = Delivered(request, request.SuccessReleaseType,
            $"{joined}You {(request.IsProducerRequest ? "produce" : "deliver")} the song. {act} plans to {DescribeOutcome(request.SuccessReleaseType)}.");
        var failure = Delivered(request, request.FailureReleaseType,
            $"{joined}The song lands, but it isn't a breakout moment. {act} will {DescribeOutcome(request.FailureReleaseType)}.");
        // Declining carries no cash and no fame, and this one outcome serves both results of the
        // decline option.
        var declined = new Outcome
        {
            workRequestOutcome = DeclinedOutcomeKey,
            FollowUpText = request.IsTeamInvitation ? "You pass on the team offer and keep your schedule open."
                : "You pass on the offer and keep your schedule open."
        };
        // Rand.Int leaves out its upper bound: an album track gives 1 or 2, and a single gives 1
        // to 3 in half of the cases and otherwise 0.
        AddFame(request, success, request.SuccessReleaseType switch
        {
            "album_track" => Rand.Int(1, 3),
            "single" or "lead_single" when Rand.Int(0, 100) < 50 => Rand.Int(1, 4),
            _ => 0
        });
        // After a failure a demo costs 2 in 35 of 100 cases, an album track still gives 1 or 2,
        // and the rest change nothing.
        AddFame(request, failure, request.FailureReleaseType switch { "album_track" => Rand.Int(1, 3), "demo" when Rand.Int(0, 100) < 35 => -2, _ => 0 });
        GameOption[] options =
        [
            new()
            {
                optionText = request.IsTeamInvitation ? "Join the " + teamKind : $"Accept the {work} request",
                successPercentage = request.SuccessChance, positiveOutcome = success, negativeOutcome = failure
            },
            new()
            {
                optionText = request.IsTeamInvitation ? "Decline the team offer" : "Decline the offer",
                successPercentage = 100, positiveOutcome = declined, negativeOutcome = declined
            }
        ];
        return GameEventsManager.CreateTemporaryWorkRequestEvent($"{kind} {(request.IsTeamRequest ? "Team " : "")}Request", text, options, "home", "curious");
    }

    /// <summary>From this chance on nobody has to be told how to raise it.</summary>
    private const int SureEnough = 80;

    /// <summary>
    /// The hint at a skill appears up to 79% and is left out from 80% on, which also saves the
    /// query in SkillToRaise.
    /// </summary>
    private static string Chances(WorkRequestData request) =>
        $"\n\nThe chance that they love the song and {DescribeOutcome(request.SuccessReleaseType)} is {request.SuccessChance}%. "
        + Risk(request) + (request.SuccessChance < SureEnough ? $" More {SkillToRaise(request)} helps with later requests." : "");

    /// <summary>Whoever can't get any better at songwriting still can at words and music.</summary>
    private static string SkillToRaise(WorkRequestData request) => request.IsProducerRequest ? "Producing"
        : Db.ExecuteScalar<string>("SELECT CASE WHEN songwriting < 100 THEN 'Songwriting' WHEN lyrics < melody THEN 'Lyrics' ELSE 'Melody' END FROM bandmembers WHERE player = true")!;

    /// <summary>
    /// The warning about fame needs a demo as the failure and some popularity to lose, as only a
    /// demo brings a penalty in BuildWorkRequestEvent.
    /// </summary>
    private static string Risk(WorkRequestData request) =>
        $"If they don't, you're still paid, but they'll like you less{(request.FailureReleaseType == "demo" && IsKnown(Trade(request)) ? ", and you may become less known" : "")}.";

    private static string Trade(WorkRequestData request) => request.IsProducerRequest ? "Producer" : "Songwriter";

    /// <summary>
    /// One region with popularity above 0 is enough.
    /// </summary>
    private static bool IsKnown(string trade) => LevelsManager.RegionsThatCount.Any(region => Attributes.CareerPopularity(trade, region) > 0);

    /// <summary>The song as it has become.</summary>
    private static string Told(WorkRequestData request, float written, float recorded) =>
        $"\"{request.SongTitle}\" scores {(request.IsProducerRequest ? recorded : written):0} for its {(request.IsProducerRequest ? "recording" : "writing")}.";

    /// <summary>
    /// Success and failure both pay the full fee, as Risk promises; only the key and the text
    /// differ here.
    /// </summary>
    private static Outcome Delivered(WorkRequestData request, string? releaseType, string text) =>
        new() { workRequestOutcome = releaseType, cash = request.Fee, FollowUpText = text };

    private static void AddFame(WorkRequestData request, Outcome outcome, int change)
    {
        // The sign picks the key and stays in the value: -2 for a writer is stored as
        // songwriterPopPenalty = -2. Zero adds no entry.
        if (change != 0)
            outcome.effects[(request.IsProducerRequest ? "producerPop" : "songwriterPop") + (change > 0 ? "Bonus" : "Penalty")] = change;
    }
}
