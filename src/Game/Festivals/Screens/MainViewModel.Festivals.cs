/*
 * Opens the festival screens for callers that hold an ID or a finished object. IDs are resolved
 * first, and when a lookup comes back empty an error is logged and no screen opens.
 */
namespace KEL;

public partial class MainViewModel
{
    /// <summary>The player's day at a festival. Without a set there is none.</summary>
    public static void ShowFestivalEventSequence(int instanceId)
    {
        if (FestivalSet.Of(instanceId) is { } set)
            Shell.Open(new FestivalEventSequenceViewModel(set));
        else
            Log.Error($"[MainViewModel] The player isn't on the bill of edition {instanceId}");
    }

    /// <summary>
    /// A null result is passed on as it is, since the card copes with it.
    /// </summary>
    public static void ShowFestivalPerformanceResult(FestivalPerformanceResult? result, FestivalSet set) =>
        Shell.Open(new FestivalPerformanceResultCardViewModel(result, set));

    /// <summary>An invitation, as a contract.</summary>
    public static void ShowFestivalInvitationContract(int inviteId)
    {
        if (FestivalDatabaseHelper.GetPlayerInviteById(inviteId) is { } invite && FestivalOffer.Of(invite) is { } offer)
            ShowFestivalInvitationContract(offer);
        else
            Log.Error($"[FestivalInvitationContract] Invite {inviteId} not found");
    }

    /// <summary>
    /// Also reached directly from slot selection, whose offer has no invitation ID to look up.
    /// </summary>
    public static void ShowFestivalInvitationContract(FestivalOffer offer) => Shell.Open(main => new FestivalInvitationContractViewModel(main, offer));
}
