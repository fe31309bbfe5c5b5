/*
 * Subscribes to career events once, in Join, and answers each with a sound. The manager is looked
 * up when the event comes, so without one the event passes in silence.
 */
namespace KEL;

/// <summary>Which moments of a career are heard, beside those whose news plays them.</summary>
internal sealed class SoundFeature : Feature
{
    public override void Join()
    {
        StatsHooks.On<MoneyMoved>(money =>
        {
            // Only spending in the Running state is heard; income and costs booked in other states
            // are not.
            if (money.Amount < 0 && GameManager.currentState == GameManager.State.Running)
                KELSoundManager.Instance?.PlayPurchase();
        });
        StatsHooks.On<SongReleased>(_ => KELSoundManager.Instance?.PlaySuccess());
        StatsHooks.On<RecordLabelContractSigned>(_ => KELSoundManager.Instance?.PlaySuccess());
        StatsHooks.On<FestivalPlayed>(set => KELSoundManager.Instance?.PlayMoment(set.Result.CrowdReaction switch
        {
            "Enthusiastic" => DavevErizezuvSoundCue.BigCheer,
            "Positive" => DavevErizezuvSoundCue.ShortCheer,
            _ => DavevErizezuvSoundCue.PostShowControversyCrowd
        }, KELSoundManager.Crowd));
        // During a running turn the sound may wait for the latest piece of news.
        StatsHooks.On<AwardReceived>(_ => KELSoundManager.PlayWithNews(NewsSound.Triumph));
        // Without this, PlayBackgroundMusic would hold back the menu's music until the occasion's
        // 40 seconds were over.
        GameManager.OnLeaveCareer(() => KELSoundManager.Instance?.EndOccasion());
    }
}
