namespace KEL;

/// <summary>Which moments of a career are heard.</summary>
internal sealed class SoundFeature : Feature
{
    public override void Join()
    {
        StatsHooks.On<MoneyMoved>(money =>
        {
            if (money.Amount < 0 && GameManager.currentState == GameManager.State.Running) KELSoundManager.Instance?.PlayPurchase();
            if (Attributes.money < 0 && Attributes.money - money.Amount >= 0) Mark(KELSoundManager.MusicTrack.Defeat);
        });
        StatsHooks.On<SingleInTopTen>(_ => KELSoundManager.Instance?.PlayNotification());
        StatsHooks.On<PayolaNoticed>(payola =>
        {
            if (payola.IsCaught) Mark(KELSoundManager.MusicTrack.Defeat);
        });
        StatsHooks.On<CareerLevelIncreased>(_ => Mark(KELSoundManager.MusicTrack.Victory));
        StatsHooks.On<AwardReceived>(_ => Mark(KELSoundManager.MusicTrack.Victory));
        GameManager.OnLeaveCareer(() => KELSoundManager.Instance?.EndOccasion());
    }

    private static void Mark(KELSoundManager.MusicTrack track) => KELSoundManager.Instance?.PlayOccasion(track);
}
