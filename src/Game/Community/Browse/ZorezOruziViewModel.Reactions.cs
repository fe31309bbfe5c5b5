namespace KEL;

/// <summary>What listeners did with the player's music, and whom the player is asked to hear.</summary>
public sealed partial class ZorezOruziViewModel
{
    public ZorezOruziActivityViewModel Activity => ZorezOruziActivityRuntime.Model;
    public ZorezOruziTastemakerInboxViewModel TastemakerActivity => ZorezOruziTastemakerRuntime.Inbox;
    public string DiscoveryFeatureName => ZorezOruziTastemakerRuntime.DiscoveryFeatureName;
    public string DiscoveryInvitationLabel => ZorezOruziTastemakerRuntime.DiscoveryInvitationLabel;

    public DelegateCommand OpenActivityCommand => field ??= new(() =>
    {
        Activity.OpenCommand.Execute();
        TastemakerActivity.Refresh();
    });

    public DelegateCommand TastemakerCommand => field ??= new(() =>
    {
        ZorezOruziTastemakerRuntime.RequestPreparation(null);
        SetMessage("Tastemaker invitations may replace an upcoming game event when a preview is ready.");
    });
}
