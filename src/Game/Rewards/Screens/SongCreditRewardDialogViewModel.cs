namespace KEL;

/// <summary>Offers a video for a song credit, or tells how one went.</summary>
public sealed class SongCreditRewardDialogViewModel : ConfirmationDialogViewModel
{
    public string Offer { get; init; } = "";
}
