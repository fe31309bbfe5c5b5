/*
 * Keeps work requests as rows of Invites with the request as JSON, shows the unanswered ones as
 * cards and closes those left too long. PlayerResponse decides whether a row is pending.
 * PlayerAccepts is a second mark: false beside a null PlayerResponse means that the row has
 * already been carried over once. CloseUnanswered therefore passes a row twice, first to mark it
 * and then to answer it. Cards, home and the loading of a request go through Read, which turns a
 * bad payload into null.
 */
using System.Text.Json;

namespace KEL;

/// <summary>A request waits among the invitations until the player opens it. It outlasts one activity, so that nobody loses it unseen.</summary>
public static partial class WorkRequestManager
{
    public const string WorkRequestInviteType = "Work Request";

    /// <summary>
    /// SELECT * leaves out SQLite's rowid, so it is named here for Read and Card. The order is
    /// oldest first, which PendingCards and Waiting count on, and it must stay the last clause
    /// because Call appends LIMIT 1.
    /// </summary>
    private const string pending = "SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL ORDER BY rowid";

    public static void CreateWorkRequestInvite(WorkRequestData request)
    {
        // The name is passed beside the payload although the payload holds it too: Read lets the
        // row's name win.
        Invites.Add(WorkRequestInviteType, request.RequesterName, JsonSerializer.Serialize(request, Json.Plain), request.Fee);
        UIMaster.RefreshInviteNotifications();
    }

    /// <summary>None when the invitation is gone or can't be read.</summary>
    public static WorkRequestData? LoadWorkRequestFromInvite(int inviteRowId) =>
        Invites.Find(inviteRowId) is { } invite ? Read(invite) : null;

    public static void UpdateInviteResponse(int inviteRowId, bool accepted, string response)
    {
        Invites.Answer(inviteRowId, accepted, response);
        UIMaster.RefreshInviteNotifications();
        XamlManager.MainViewModel?.RefreshActivitiesInvites();
    }

    /// <summary>
    /// Select is lazy, so Waiting builds one card, not all of them. Index 0, the oldest row, is the
    /// one marked for home.
    /// </summary>
    internal static IEnumerable<InviteEntryViewModel> PendingCards() =>
        Db.Query<Invites>(pending, WorkRequestInviteType).Select((invite, index) => Card(invite, isFirst: index == 0));

    /// <summary>The one that home shows: whoever has waited longest.</summary>
    internal static InviteEntryViewModel? Waiting() => PendingCards().FirstOrDefault();

    /// <summary>What home says of it.</summary>
    internal static string Call() => Db.QueryFirstRecord<Invites>(pending + " LIMIT 1", WorkRequestInviteType) is { } invite && Read(invite) is { } request
        ? Offer(request) + (invite.PlayerAccepts is null ? "" : ": this is the last week to answer") : "";

    /// <summary>A new activity begins. Who has been kept waiting through the last one asks somebody else.</summary>
    internal static void CloseUnanswered()
    {
        foreach (var invite in Db.Query<Invites>(pending, WorkRequestInviteType))
        {
            if (invite.PlayerAccepts is null)
            {
                // Only PlayerAccepts is set. PlayerResponse stays null, so the row is still
                // pending, but its card now has a deadline and Call adds that this is the last
                // week.
                Db.Execute("UPDATE Invites SET PlayerAccepts = false WHERE rowid = ?", invite.rowid);
                TurnNews.TellLine("envelope", $"{invite.String1} is still waiting for your answer.");
                continue;
            }
            // Reached when an earlier run has set PlayerAccepts to false.
            Invites.Answer(invite.rowid, accepts: false, "No Response");
            TurnNews.TellLine("envelope", $"{invite.String1} got no answer from you and asked somebody else.");
        }
    }

    /// <summary>
    /// Ends without a full stop because Call may add the deadline and the weekly news adds its own
    /// stop.
    /// </summary>
    private static string Offer(WorkRequestData request) => $"{request.RequesterName} asks you to {(request.IsProducerRequest ? "produce" : "write")} a song for {UIMaster.Dollars(request.Fee)}";

    private static WorkRequestData? Read(Invites invite)
    {
        if (string.IsNullOrEmpty(invite.String2))
            return null;
        try
        {
            // A payload that is the JSON word null parses without an exception, hence this check
            // beside the catch.
            if (JsonSerializer.Deserialize<WorkRequestData>(invite.String2, Json.Plain) is not { } request)
                return null;
            // The row's id can't be in the payload, which is serialized before the row exists.
            request.InviteRowId = invite.rowid;
            // The row follows an act that is renamed.
            if (!string.IsNullOrEmpty(invite.String1))
                request.RequesterName = invite.String1;
            return request;
        }
        catch (JsonException e)
        {
            Log.Warn("[WorkRequestManager] Failed to parse invite payload: " + e.Message);
            return null;
        }
    }

    private static InviteEntryViewModel Card(Invites invite, bool isFirst)
    {
        // An unreadable payload still gets a card, made from the row's name and the defaults of
        // WorkRequestData.
        var request = Read(invite) ?? new WorkRequestData { RequesterName = invite.String1 };
        var act = string.IsNullOrEmpty(request.RequesterName) ? "an artist" : request.RequesterName;
        var song = $"\"{(string.IsNullOrEmpty(request.SongTitle) ? UntitledSong : request.SongTitle)}\"";
        var kind = request.IsProducerRequest ? "Production" : "Songwriting";
        return new InviteEntryViewModel
        {
            Title = request.IsTeamRequest ? kind + " Team Request" : kind + " Request",
            Subtitle = $"{act} pays {UIMaster.Dollars(request.Fee)}",
            Message = !request.IsTeamRequest ? $"A&R wants {song} for {act}. Tap to review the request."
                : request.IsTeamInvitation ? $"A&R wants you to join {act.Possessive()} {kind.ToLowerInvariant()} team for {song}. Tap to review."
                : $"Your {kind.ToLowerInvariant()} team for {act} needs {song}. Tap to review.",
            RowId = invite.rowid, InviteType = WorkRequestInviteType, InviteCategory = WorkRequestInviteType, ArtistName = request.RequesterName ?? "",
            Deadline = invite.PlayerAccepts is null ? "" : InviteEntryViewModel.UntilNextActivity,
            Opens = card => OpenWorkRequestInvite(card.RowId), IsOnHome = isFirst
        };
    }
}
