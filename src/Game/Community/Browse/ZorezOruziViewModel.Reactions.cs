/*
 * Brings the models of listener activity and tastemaker invitations, which are held by static
 * runtimes, into this screen. WatchActivity hears changes of the activity model from the
 * constructor until Dispose and passes them on as changes of the properties derived from it here.
 */
using System.ComponentModel;

namespace KEL;

/// <summary>What listeners did with the player's music, and whom the player is asked to hear.</summary>
public sealed partial class ZorezOruziViewModel
{
    public ZorezOruziActivityViewModel Activity => ZorezOruziActivityRuntime.Model;

    /// <summary>What listeners did lies over the page.</summary>
    public bool IsActivityOpen => Activity.IsOpen;
    public bool HasNews => Activity is { IsOpen: true, HasUnread: true };
    public ZorezOruziTastemakerInboxViewModel TastemakerActivity => ZorezOruziTastemakerRuntime.Inbox;
    public string DiscoveryInvitationLabel => ZorezOruziTastemakerRuntime.DiscoveryInvitationLabel;

    public DelegateCommand OpenActivityCommand => field ??= new(() =>
    {
        Activity.OpenCommand.Execute();
        TastemakerActivity.Refresh();
    });

    /// <summary>
    /// Opening or closing the activity changes more than its own flag: while it is open the title
    /// reads "Activity" and ShowsMessage is false, so these are announced together.
    /// </summary>
    private void WatchActivity(object? sender, PropertyChangedEventArgs change)
    {
        if (change.PropertyName == nameof(ZorezOruziActivityViewModel.HasUnread))
            OnPropertyChanged(nameof(HasNews));
        else if (change.PropertyName == nameof(ZorezOruziActivityViewModel.IsOpen))
            OnPropertiesChanged(nameof(IsActivityOpen), nameof(Title), nameof(HasMainAction), nameof(ShowsMessage));
    }

    public DelegateCommand TastemakerCommand => field ??= new(() =>
    {
        ZorezOruziTastemakerRuntime.RequestPreparation(null);
        SetMessage("Tastemaker invitations may replace an upcoming game event when a preview is ready.");
    });
}
