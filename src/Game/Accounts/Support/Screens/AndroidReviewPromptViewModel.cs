/*
 * Offers four ratings and a way to put them off. The first answer of either kind sets isAnswered,
 * is saved in the global settings and closes the dialog. A rating is also recorded in the cloud,
 * and leads either to the store or to a toast of thanks.
 */
namespace KEL;

/// <summary>Asks the player how much they enjoy the game. Who likes it is led to the store.</summary>
public sealed class AndroidReviewPromptViewModel : ViewModelBase, IDialog
{
    private const int Good = 4;

    private readonly MainViewModel main;
    private bool isAnswered;

    public AndroidReviewPromptViewModel(MainViewModel main)
    {
        this.main = main;
        RateFiveCommand = new DelegateCommand(() => SubmitRating(5));
        RateFourCommand = new DelegateCommand(() => SubmitRating(4));
        RateThreeCommand = new DelegateCommand(() => SubmitRating(3));
        // Low is recorded as 2, the least that can be given here.
        RateLowCommand = new DelegateCommand(() => SubmitRating(2));
        LaterCommand = new DelegateCommand(DismissForLater);
    }

    public DelegateCommand RateFiveCommand { get; }
    public DelegateCommand RateFourCommand { get; }
    public DelegateCommand RateThreeCommand { get; }
    public DelegateCommand RateLowCommand { get; }
    public DelegateCommand LaterCommand { get; }

    private void SubmitRating(int rating)
    {
        // A second press before the dialog is gone would otherwise count and record another
        // rating.
        if (isAnswered)
            return;
        isAnswered = true;
        GameManager.hasRatedGame++;
        GameManager.SaveGlobalSettings();
        // Not awaited, so that closing doesn't wait for the network; Record catches and logs its
        // own failures.
        _ = Record(rating);
        Shell.Leave(this);
        // A 3 never asks for the store. A 4 or 5 does, and gets the toast only when there is no
        // store page.
        if (rating < Good || !ReviewPromptManager.RequestReviewFlow())
            main.ShowToast("Thanks for the feedback. We'll keep improving Backline.", "\uf005", Tone.Fair, 3000);
    }

    private void DismissForLater()
    {
        if (isAnswered)
            return;
        isAnswered = GameManager.hasClickedLater = true;
        GameManager.SaveGlobalSettings();
        Shell.Leave(this);
    }

    private static async Task Record(int rating)
    {
        try
        {
            await Cloud.Documents.Add("userRatings", new Dictionary<string, object?>
            {
                ["UserId"] = Cloud.Accounts.User?.Uid ?? "Anonymous",
                ["Rating"] = rating,
                ["Genre"] = Attributes.genre,
                ["Platform"] = Machine.Device.Platform,
                ["Timestamp"] = DateTimeOffset.UtcNow
            });
        }
        catch (Exception failure)
        {
            Log.Warn("[AndroidReviewPromptViewModel] Could not log rating: " + failure.Message);
        }
    }
}
