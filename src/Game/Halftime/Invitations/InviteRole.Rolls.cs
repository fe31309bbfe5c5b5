using static KEL.BigGame;

namespace KEL;

/// <summary>
/// Whom the league invites: in the five weeks before the game each role is rolled once. While an invitation is open it isn't
/// rolled again, but written anew to fit the player as they stand now.
/// </summary>
internal abstract partial class InviteRole
{
    public const int WeeksBeforeGame = 5;

    /// <summary>Whoever stands below this level gets no invitation at all.</summary>
    public const int LeastLevel = 5;

    /// <summary>How well the player stands for the role.</summary>
    public abstract AttendeeInviteScore Score();

    /// <summary>Why the league doesn't think of the player yet; none when it does.</summary>
    public virtual string? Inexperience => LevelsManager.levelValue >= LeastLevel ? null : $"career level {LevelsManager.levelValue} < required {LeastLevel}.";

    public string RollStat => $"davevErizezuvFootballGame.{char.ToLowerInvariant(Name[0])}{Name[1..].Replace(" ", "")}InviteLastRolledYear";

    /// <summary>The ways in which the invitation is worded.</summary>
    public TestInviteSeed[] Wordings => [.. Catalogue.Query<TestInviteSeed>("SELECT * FROM HalftimeInvites WHERE Role = ? ORDER BY rowid", Name)];

    public TestInviteSeed? FindWording(string? key) => Array.Find(Wordings, seed => seed.Key == key);

    /// <summary>Without such a key the first.</summary>
    public TestInviteSeed Wording(string? key) => FindWording(key) ?? Wordings[0];

    /// <summary>For how many years nobody asks again after an appearance, and which rows of the history are one.</summary>
    protected virtual (string Name, int Years, string Appearances) Rest => ("", 0, "0");

    /// <summary>What an open invitation says now.</summary>
    protected virtual string? WordingOf(Invites open, AttendeeInviteScore score) => score.Wording;

    /// <param name="force">For developers: whatever stands against it, the roll is won.</param>
    public virtual void Consider(bool force = false) =>
        Attempt($"Could not {(this == Attendee ? "consider" : "seed")} {Name.ToLowerInvariant()} invite", () =>
        {
            var score = Score();
            if (RewriteOpen(score))
                return;
            if (!force && Obstacle() is { } reason)
            {
                Tell($"{LogName} invite roll skipped; {reason}");
                return;
            }
            var (chance, roll) = (score.Chance, Rand.Int(0, 100));
            Tell($"{LogName} invite roll year={GameManager.year} score={score.Score} chance={chance} roll={(force ? 0 : roll)} naturalSuccess={roll < chance} autoMeet=False reason={score.InviteReason}"
                + (score is GuestPerformerInviteScore guest ? " npc=" + guest.InvitingNpcName : ""));
            MarkRolled(GameManager.year);
            if (force || roll < chance)
                GameInvite.Create(this, Wording(score.Wording), score);
        });

    /// <summary>What is done is done whole; a failure costs only this roll, and the next look tries again.</summary>
    public static void Attempt(string failure, Action work)
    {
        Loop.Call(() => Db.InTransaction(work), "[DavevErizezuvFootballGame] " + failure);
    }

    public static bool IsInvitedIn(int gameYear, int week)
    {
        var game = DateIn(gameYear).GameWeek;
        return week >= Math.Max(1, game - WeeksBeforeGame) && week < game;
    }

    public bool HasRolled(int gameYear) => PlayerStatsService.GetInt(RollStat, 0) == gameYear
        || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM DavevErizezuvFootballGameHistory WHERE GameYear = ? AND Role = ?", gameYear, Name) > 0;

    public void MarkRolled(int gameYear) => PlayerStatsService.SetStat(RollStat, gameYear);

    public bool IsResting(int gameYear, out int yearsRemaining, out int lastYear)
    {
        lastYear = Db.ExecuteScalar<int>(
            $"SELECT COALESCE(MAX(GameYear), 0) FROM DavevErizezuvFootballGameHistory WHERE {Rest.Appearances} AND GameYear < ?", gameYear);
        yearsRemaining = lastYear > 0 ? Math.Max(lastYear + Rest.Years - gameYear, 0) : 0;
        return yearsRemaining > 0;
    }

    public bool RewriteOpen(AttendeeInviteScore score) => Rewrite(open => Payload(Wording(WordingOf(open, score)), score));

    /// <summary>The newest open invitation says what is true now; others of its type go.</summary>
    public bool Rewrite(Func<Invites, DavevErizezuvInvitePayload> write)
    {
        var open = Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL ORDER BY rowid DESC", InviteType);
        if (open.Count == 0)
            return false;
        var payload = write(open[0]);
        open[0].String1 = payload.InviteTitle;
        Db.Execute("UPDATE Invites SET String1 = ?, String2 = ? WHERE rowid = ?", payload.InviteTitle, GameInvite.Write(payload), open[0].rowid);
        new GameInvite(open[0], payload).Record("Pending");
        foreach (var invite in open.Skip(1))
            GameInvite.RemoveExtra(invite);
        return true;
    }

    public DavevErizezuvInvitePayload Payload(TestInviteSeed invite, AttendeeInviteScore score)
    {
        var payload = new DavevErizezuvInvitePayload
        {
            VariantKey = invite.Key, Role = Name, EventName = GameName, InviteTitle = invite.Title,
            CreatedWeekTotal = GameManager.weekTotal, InviteScore = score.Score,
            NplRelationshipAtInvite = score.NplRelationship, PopularityAtInvite = score.Popularity, InviteReason = score.InviteReason
        };
        if (score is GuestPerformerInviteScore guest)
        {
            (payload.InvitingNpcName, payload.InvitingNpcGenre, payload.PlayerGenre) = (guest.InvitingNpcName, guest.InvitingNpcGenre, guest.PlayerGenre);
            (payload.NpcRelationshipAtInvite, payload.GenreSynergy, payload.SameGenre) = (guest.NpcRelationship, guest.GenreSynergy, guest.SameGenre);
        }
        return payload;
    }

    private string LogName => Name[..1] + Name[1..].ToLowerInvariant();

    private string? Obstacle()
    {
        var year = GameManager.year;
        if (!IsInvitedIn(year, GameManager.week))
            return "not in invite window.";
        if (Inexperience is { } reason)
            return reason;
        // Whoever is on its stage can be nowhere else that day.
        if (this != Attendee && GameBooking.PromisedElsewhere(year) is { } promise)
            return $"the player has promised that day to {promise.Name}.";
        if (IsResting(year, out var rest, out var last))
            return $"{Rest.Name} cooldown active after year {last}. Years remaining: {rest}.";
        return HasRolled(year) ? "already considered this year." : null;
    }
}
