/*
 * Lets the player set an act of the label to write, to rest or to stay idle. Each command ends in
 * Assign, which stores the work status with its end date, and then in Tell, which updates the
 * shown status, reports it and closes the dialog. Rest and idleness go through Stop first, which
 * asks when songs are still to come. Writing goes through a check and a question about the price;
 * an act that is refused with no songs to come can take the path of WriteForNothing, which skips
 * Assign but also ends in Tell.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>What an act of the label is to do next.</summary>
public sealed class CoreActionsDialogViewModel : ViewModelBase, IDialog
{
    private const int FewestWeeks = 2, MostWeeks = 5;

    /// <summary>What an act brings for one advance: a song in each week of work.</summary>
    public static string Batch => $"{FewestWeeks} to {MostWeeks} songs";

    private readonly MainViewModel? main;
    private readonly ArtistItemViewModel artist;

    public CoreActionsDialogViewModel(MainViewModel? main, ArtistItemViewModel artist)
    {
        (this.main, this.artist) = (main, artist);
        WorkOnMaterialCommand = new DelegateCommand(WorkOnMaterial);
        // The length of the rest is drawn in the inner lambda, so only once Stop lets the change
        // through. Idleness passes null for the weeks and so gets no end date.
        SetToRestCommand = new DelegateCommand(() => Stop(() => Assign(ProposedSongsManager.ArtistWorkStatus.Resting,
            "Recovery", Rand.Int(1, 4), ArtistStatus.Inactive, "is now resting and recovering")));
        SetToIdleCommand = new DelegateCommand(() => Stop(() => Assign(ProposedSongsManager.ArtistWorkStatus.Idle,
            "", null, ArtistStatus.Idle, "is now available for new assignments")));
        CancelCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public string Title => "Manage " + artist.Name;
    public string Message => "Choose an action for this artist:";

    /// <summary>Each period of new material costs the advance, also where the contract ends first: a renewal brings the rest of its songs.</summary>
    public string MaterialDetail => $"{FewestWeeks} to {MostSongs} songs, one a week" + artist.Contract switch
    {
        null => "",
        { IsAdvancePaid: true } => ", paid for with the renewal",
        { AdvanceHeld: > 0, AdvanceDue: var due } => due > 0 ? $", for ${due:N0} more" : ", paid ahead",
        _ => $", for an advance of {artist.Advance}"
    } + (artist.Contract is { } contract && LabelMode.ContractManager.WeeksLeft(contract) is var weeks && weeks < MostSongs
        ? $". The contract ends after {weeks} song(s)".WithPlurals() : "");

    /// <summary>An act writes until it asks what the label thinks.</summary>
    private int MostSongs => Math.Min(MostWeeks, ProposedSongsManager.CalculateMaterialThreshold(artist.BandId));

    public ICommand WorkOnMaterialCommand { get; }
    public ICommand SetToRestCommand { get; }
    public ICommand SetToIdleCommand { get; }
    public ICommand CancelCommand { get; }

    /// <summary>
    /// The cap comes last and can go below FewestWeeks: a draw of 5 with MostSongs at 3 gives 3
    /// weeks, and with MostSongs at 1 gives a single week.
    /// </summary>
    private int WeeksOfWork() => Math.Min(Rand.Int(FewestWeeks, MostWeeks + 1), MostSongs);

    /// <summary>Songs that are paid for don't go by one press.</summary>
    private void Stop(Action assign)
    {
        if (ProposedSongsManager.SongsToCome(artist.BandId) is > 0 and var songs)
            Shell.Question("Stop writing?", $"{songs} song(s){(ProposedSongsManager.IsUnpaid(artist.BandId) ? "" : " you've paid for")} won't be written.".WithPlurals(), "Stop", "Go on", assign, isLoss: true);
        else
            assign();
    }

    private void WorkOnMaterial()
    {
        // Zero without a contract or with nothing due; AskFirst below is still called with that
        // price.
        var price = artist.Contract?.AdvanceDue ?? 0;
        // A refusal has two readings here: with songs still to come the given reason is shown, and
        // without them it counts as an advance that can't be paid. A new kind of refusal in
        // CanWorkOnMaterial needs its own branch.
        if (ProposedSongsManager.CanWorkOnMaterial(artist.BandId) is (false, var reason))
        {
            if (ProposedSongsManager.SongsToCome(artist.BandId) > 0)
                main?.ShowErrorToast(reason, 3000);
            else
                Shell.Question("No advance?", $"The label can't pay the ${price:N0} advance. They'll write one song for free, half as good as the ones you pay for.", "One song", "Not now", WriteForNothing);
            return;
        }
        // WeeksOfWork runs inside the callback, so the length isn't settled while the question is
        // open.
        PlayerLabelManager.Instance.Purse.AskFirst("Work on New Material", (double)price, "Pay", () => Assign(ProposedSongsManager.ArtistWorkStatus.WorkingOnMaterial,
            "Song Creation", WeeksOfWork(), ArtistStatus.Recording, "is now working on new material!"));
    }

    private void Assign(ProposedSongsManager.ArtistWorkStatus status, string project, int? weeks, ArtistStatus shown, string success)
    {
        // Each week is seven days from today: 3 weeks begun on March 1 end on March 22.
        DateTime? end = weeks is { } count ? GameCalendar.Today.AddDays(7 * count) : null;
        // On failure the dialog stays open and the shown status is left alone, so the two can't
        // drift apart.
        if (!ProposedSongsManager.SetArtistWorkStatus(artist.BandId, status, project, end))
        {
            main?.ShowErrorToast("Failed to update artist status", 3000);
            return;
        }
        Tell(shown, success);
    }

    private void WriteForNothing()
    {
        if (ProposedSongsManager.WriteForNothing(artist.BandId))
            Tell(ArtistStatus.Recording, "is now working on new material!");
    }

    private void Tell(ArtistStatus shown, string success)
    {
        PlayerLabelManager.Instance.UpdateArtistStatus(artist.Name, shown);
        main?.ShowSuccessToast($"{artist.Name} {success}");
        Shell.Leave(this);
    }
}
