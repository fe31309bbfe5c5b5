/*
 * Turns a FeatureRequest into the texts of a dialog and carries the player's answer back to it.
 * The texts are worked out from the request whenever they are read, and the commands call Accept
 * or Decline on it. Closing the dialog calls neither.
 */
namespace KEL;

/// <summary>An act asks the player onto its next single.</summary>
public sealed class ArtistFeatureRequestViewModel : ViewModelBase, IDialog
{
    private readonly FeatureRequest request;

    public ArtistFeatureRequestViewModel(FeatureRequest request)
    {
        this.request = request;
        AcceptCommand = new DelegateCommand(AcceptInvite);
        DeclineCommand = new DelegateCommand(DeclineInvite);
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public string BandName => request.Act.name;
    public string Genre => request.Act.genre;
    public string PopularityText => request.Popularity + "%";
    public string SongTitle => request.Song;
    public int SongQuality => request.ExpectedQuality;
    public string SongQualityText => SongQuality + "%";
    public Paint SongQualityBrush => ColorToBrushConverter.Convert(UIMaster.PercentageColor(SongQuality));
    /// <summary>
    /// Any fee below 1 counts as waived. FeatureFeeSubtext makes the same test, so change both
    /// together or the two lines will contradict each other.
    /// </summary>
    public string FeatureFeeText => request.Fee < 1 ? "Labelmate Fee Waived" : UIMaster.Dollars(request.Fee) + " Feature Fee";
    public string FeatureFeeSubtext => request.Fee < 1 ? "No upfront cost • No recoup" : "Paid upfront • No recoup";
    public string DescriptionText => $"{BandName} wants you on their next single, \"{SongTitle}\".{Attributes.ManagersPartOf(request.Fee)}";
    public DelegateCommand AcceptCommand { get; }
    public DelegateCommand DeclineCommand { get; }

    /// <summary>Leaves the answer for later.</summary>
    public DelegateCommand CloseCommand { get; }

    private void AcceptInvite()
    {
        // Accept does the work and tells whether it went well; Outlook is read after it, and only
        // on success.
        var (title, text) = request.Accept()
            ? ("Success", "The collaboration was a success! " + request.Outlook)
            : ("Mixed Results", "The song is finished, but you two didn't get along during the collaboration process.");
        // The request closes before the answer opens. Without a MainViewModel no answer appears,
        // though the request has been accepted by then.
        Shell.Leave(this);
        XamlManager.MainViewModel?.ShowAnswerDialog(title, text);
    }

    private void DeclineInvite()
    {
        request.Decline();
        Shell.Leave(this);
    }
}
