namespace KEL;

/// <summary>An opened request is a card that the player accepts or declines.</summary>
public static partial class WorkRequestManager
{
    public const string DeclinedOutcomeKey = "declined";

    public static void OpenWorkRequestInvite(int inviteRowId)
    {
        if (LoadWorkRequestFromInvite(inviteRowId) is not { } request)
        {
            Log.Warn("[WorkRequestManager] Unable to load work request invite.");
            return;
        }
        if (Bands.Find(request.RequesterName) is null)
        {
            UpdateInviteResponse(inviteRowId, false, "Declined");
            UIMaster.ShowPopup("Request Withdrawn", $"{request.RequesterName} no longer makes music, so nobody needs the song.");
            return;
        }
        currentRequest = request;
        Log.Info($"[WorkRequestManager] Opened work request invite {inviteRowId}. InputMode={request.InputMode}, Theme='{request.ThemeName}', Title='{request.SongTitle}', Success={request.SuccessReleaseType}, Failure={request.FailureReleaseType}, Producer={request.IsProducerRequest}");
        if (GameEventsManager.PlayEvent(BuildWorkRequestEvent(request), null))
            return;
        Log.Warn("[WorkRequestManager] GameEventsManager not ready; work request not started.");
        currentRequest = null;
    }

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
        var who = request.IsTeamInvitation ? $"A&R wants you to join {act.Possessive()} {teamKind} for "
            : request.IsTeamRequest ? $"{team} asks you to {verb} "
            : $"A&R contacts you with {job} request from {act}: ";
        var text = $"{who}{BuildWorkRequestPrompt(request)} The fee is {UIMaster.Dollars(request.Fee)}, whatever becomes of the song.{Attributes.ManagersPartOf(request.Fee)}{Chances(request)}";

        var joined = request.IsTeamInvitation ? $"You join {team}. " : "";
        var success = Delivered(request, request.SuccessReleaseType,
            $"{joined}You {(request.IsProducerRequest ? "produce" : "deliver")} the song. {act} plans to {DescribeOutcome(request.SuccessReleaseType)}.");
        var failure = Delivered(request, request.FailureReleaseType,
            $"{joined}The song lands, but it isn't a breakout moment. {act} will {DescribeOutcome(request.FailureReleaseType)}.");
        var declined = new Outcome
        {
            workRequestOutcome = DeclinedOutcomeKey,
            FollowUpText = request.IsTeamInvitation ? "You pass on the team offer and keep your schedule open."
                : "You pass on the offer and keep your schedule open."
        };
        AddFame(request, success, request.SuccessReleaseType switch
        {
            "album_track" => Rand.Int(1, 3),
            "single" or "lead_single" when Rand.Int(0, 100) < 50 => Rand.Int(1, 4),
            _ => 0
        });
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

    /// <summary>What the player is good at counts, and is seen before the answer.</summary>
    private static string Chances(WorkRequestData request) => $"\n\nYour {(request.IsProducerRequest ? "Producing" : "average in Songwriting, Lyrics and Melody")} is {PlayerSkill(request.IsProducerRequest):0}. The chance that they love the song and {DescribeOutcome(request.SuccessReleaseType)} is {request.SuccessChance}%. {Risk(request)}{Fame(request)}";

    private static string Risk(WorkRequestData request) =>
        $"If they don't, they'll like you less{(request.FailureReleaseType == "demo" && IsKnown(Trade(request)) ? ", and you may become less known" : "")}.";

    /// <summary>What the plan does for the player's name; nothing where everybody knows it.</summary>
    private static string Fame(WorkRequestData request) => request.SuccessReleaseType switch
    {
        _ when IsKnownToAll(Trade(request)) => "",
        "album_track" => $" An album track makes you better known as soon as they take it{(request.IsProducerRequest ? "" : ", and again if it gets good reviews")}.",
        "single" or "lead_single" => $" A single may make you better known as soon as they take it, and again if it {(request.IsProducerRequest ? "makes the Global top ten within two weeks" : "does well")}.",
        _ => ""
    };

    private static string Trade(WorkRequestData request) => request.IsProducerRequest ? "Producer" : "Songwriter";

    private static bool IsKnown(string trade) => LevelsManager.RegionsThatCount.Any(region => Attributes.CareerPopularity(trade, region) > 0);

    private static bool IsKnownToAll(string trade) => LevelsManager.RegionsThatCount.All(region => Attributes.CareerPopularity(trade, region) >= 100);

    /// <summary>The song as it has become, and whose part in it is how large.</summary>
    private static string Told(WorkRequestData request, Bands requester, float written, float recorded, string releaseType)
    {
        var song = $"\"{request.SongTitle}\"";
        var whole = request.IsProducerRequest ? recorded : written;
        var own = Math.Min(PlayerSkill(request.IsProducerRequest) * (request.IsProducerRequest ? OwnPartOfSound : OwnPartOfWriting), whole);
        var made = $"{song} scores {whole:0} out of 100 for its {(request.IsProducerRequest ? "recording" : "writing")}. Your {(request.IsProducerRequest ? "producing" : "words and tunes")} brought {own:0} of that, and {requester.name} the rest."
            + (request.IsProducerRequest ? "" : $" Their recording scores {recorded:0}.");
        return releaseType == "demo" ? made + " Nobody will hear the song for now." : made + " You'll hear how the song does.";
    }

    private static Outcome Delivered(WorkRequestData request, string? releaseType, string text) =>
        new() { workRequestOutcome = releaseType, cash = request.Fee, FollowUpText = text };

    private static void AddFame(WorkRequestData request, Outcome outcome, int change)
    {
        if (change != 0)
            outcome.effects[(request.IsProducerRequest ? "producerPop" : "songwriterPop") + (change > 0 ? "Bonus" : "Penalty")] = change;
    }
}
