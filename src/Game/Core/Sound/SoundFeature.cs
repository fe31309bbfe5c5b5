namespace KEL;

/// <summary>Which moments of a career are heard, beside those whose news plays them.</summary>
internal sealed class SoundFeature : Feature
{
    /// <summary>Of a crowd's own loudness, which is that of a stadium.</summary>
    private const float Crowd = 0.6f;

    public override void Join()
    {
        StatsHooks.On<MoneyMoved>(money =>
        {
            if (money.Amount < 0 && GameManager.currentState == GameManager.State.Running)
                KELSoundManager.Instance?.PlayPurchase();
        });
        StatsHooks.On<SongReleased>(_ => KELSoundManager.Instance?.PlaySuccess());
        StatsHooks.On<RecordLabelContractSigned>(_ => KELSoundManager.Instance?.PlaySuccess());
        StatsHooks.On<FestivalPlayed>(set => Answer(set.Result.CrowdReaction switch
        {
            "Enthusiastic" => DavevErizezuvSoundCue.BigCheer,
            "Positive" => DavevErizezuvSoundCue.ShortCheer,
            _ => DavevErizezuvSoundCue.PostShowControversyCrowd
        }));
        StatsHooks.On<TourEnded>(tour =>
        {
            if (tour.IsCheered)
                Answer(tour.IsBooked ? DavevErizezuvSoundCue.BigCheer : DavevErizezuvSoundCue.ShortCheer);
        });
        StatsHooks.On<PayolaNoticed>(payola =>
        {
            if (payola.IsCaught)
                KELSoundManager.Instance?.PlayOccasion(KELSoundManager.MusicTrack.Defeat);
        });
        StatsHooks.On<AwardReceived>(_ => KELSoundManager.Instance?.Celebrate());
        GameManager.OnLeaveCareer(() => KELSoundManager.Instance?.EndOccasion());
    }

    private static void Answer(string crowd) => KELSoundManager.Instance?.PlayMoment(crowd, Crowd);
}
