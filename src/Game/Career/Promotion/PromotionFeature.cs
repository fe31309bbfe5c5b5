/*
 * Adds the paid promotion entry to the home screen's World tab and listens for PayolaNoticed,
 * which PaidPromotion.Reveal raises per waiting post; posts where nothing was caught are ignored.
 */
namespace KEL;

/// <summary>How paid promotion joins the game.</summary>
internal sealed class PromotionFeature : Feature
{
    private const int ReadingTime = 5000;

    public override void Join()
    {
        HomeScreen.Add(Tab.World, 60, "Paid promotion", "Fame for those who can afford it", "sack-dollar",
            UIMaster.ShowMor, group: HomeScreen.Business, isThere: ReleasesFeature.IsHeard);
        StatsHooks.On<PayolaNoticed>(fan =>
        {
            if (!fan.IsCaught)
                return;
            // While the game is loading the line joins the turn's news; otherwise it is a toast.
            if (GameManager.currentState == GameManager.State.Loading)
                TurnNews.TellLine("bullhorn", fan.Message);
            else
                XamlManager.MainViewModel?.ShowErrorToast(fan.Message, ReadingTime);
            KELSoundManager.PlayWithNews(NewsSound.Loss);
        });
    }
}
