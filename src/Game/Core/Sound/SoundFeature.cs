namespace KEL;

/// <summary>Which moments of a career are heard.</summary>
internal sealed class SoundFeature : Feature
{
    /// <summary>The singles whose first place has been heard.</summary>
    private readonly HashSet<int> celebrated = [];

    public override void Join()
    {
        StatsHooks.On<MoneyMoved>(money =>
        {
            if (money.Amount < 0 && GameManager.currentState == GameManager.State.Running) KELSoundManager.Instance?.PlayPurchase();
            if (Attributes.money < 0 && Attributes.money - money.Amount >= 0) Mark(KELSoundManager.MusicTrack.Defeat);
        });
        StatsHooks.On<SongReleased>(_ => KELSoundManager.Instance?.PlaySuccess());
        StatsHooks.On<SingleInTopTen>(single =>
        {
            if (!single.IsNewPeak) return;
            if (single.Rank == 1 && celebrated.Add(single.DiscId)) Mark(KELSoundManager.MusicTrack.Victory);
            else KELSoundManager.Instance?.PlayNotification();
        });
        StatsHooks.On<PayolaNoticed>(payola =>
        {
            if (payola.IsCaught) Mark(KELSoundManager.MusicTrack.Defeat);
        });
        StatsHooks.On<CareerLevelIncreased>(_ => Mark(KELSoundManager.MusicTrack.Victory));
        StatsHooks.On<AwardReceived>(_ => Mark(KELSoundManager.MusicTrack.Victory));
        GameManager.OnLeaveCareer(() =>
        {
            celebrated.Clear();
            KELSoundManager.Instance?.EndOccasion();
        });
    }

    private static void Mark(KELSoundManager.MusicTrack track) => KELSoundManager.Instance?.PlayOccasion(track);
}
