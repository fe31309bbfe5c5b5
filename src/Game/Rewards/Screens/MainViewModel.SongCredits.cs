namespace KEL;

public partial class MainViewModel
{
    /// <param name="watch">None when there is nothing to watch.</param>
    public void ShowSongCreditRewardDialog(string offer, string details, Action? watch) => ShowDialogQueued(() => Ask(new SongCreditRewardDialogViewModel
    {
        Title = "Song Credit progress", Offer = offer, Message = details, ConfirmText = watch is null ? "OK" : "Watch ad", CancelText = "Later",
        CancelVisibility = watch is null ? Visibility.Collapsed : Visibility.Visible,
    }, watch, null), "SongCreditReward");
}
