using System.Text.Json;

namespace KEL;

/// <summary>A request waits among the invitations until the player opens it or begins an activity.</summary>
public static partial class WorkRequestManager
{
    public const string WorkRequestInviteType = "Work Request";

    public static void CreateWorkRequestInvite(WorkRequestData request)
    {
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

    internal static IEnumerable<InviteEntryViewModel> PendingCards() =>
        Db.Query<Invites>("SELECT *, rowid AS rowid FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL", WorkRequestInviteType).Select(Card);

    internal static void CloseUnanswered()
    {
        foreach (var act in Db.Query<string>("SELECT String1 FROM Invites WHERE InviteType = ? AND PlayerResponse IS NULL AND String1 <> ''", WorkRequestInviteType))
            TurnNews.TellLine("envelope", $"{act} got no answer from you and asked somebody else.");
        Invites.CloseUnanswered(WorkRequestInviteType);
    }

    private static WorkRequestData? Read(Invites invite)
    {
        if (string.IsNullOrEmpty(invite.String2))
            return null;
        try
        {
            if (JsonSerializer.Deserialize<WorkRequestData>(invite.String2, Json.Plain) is not { } request)
                return null;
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

    private static InviteEntryViewModel Card(Invites invite)
    {
        var request = Read(invite) ?? new WorkRequestData { RequesterName = invite.String1 };
        var act = string.IsNullOrEmpty(request.RequesterName) ? "an artist" : request.RequesterName;
        var song = $"\"{(string.IsNullOrEmpty(request.SongTitle) ? UntitledSong : request.SongTitle)}\"";
        var kind = request.IsProducerRequest ? "Production" : "Songwriting";
        return new InviteEntryViewModel
        {
            Title = request.IsTeamRequest ? kind + " Team Request" : kind + " Request",
            Subtitle = request.RequesterName ?? "",
            Message = !request.IsTeamRequest ? $"A&R wants {song} for {act}. Tap to review the request."
                : request.IsTeamInvitation ? $"A&R wants you to join {act}'s {kind.ToLowerInvariant()} team for {song}. Tap to review."
                : $"Your {kind.ToLowerInvariant()} team for {act} needs {song}. Tap to review.",
            RowId = invite.rowid, InviteType = WorkRequestInviteType, InviteCategory = WorkRequestInviteType, ArtistName = request.RequesterName ?? "",
            Opens = card => OpenWorkRequestInvite(card.RowId)
        };
    }
}
