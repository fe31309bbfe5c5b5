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
            if (money.Amount < 0 && GameManager.currentState == GameManager.State.Running)
                KELSoundManager.Instance?.PlayPurchase();
            if (Attributes.money < 0 && Attributes.money - money.Amount >= 0)
                Mark(KELSoundManager.MusicTrack.Defeat);
        });
        StatsHooks.On<SongReleased>(_ => KELSoundManager.Instance?.PlaySuccess());
        StatsHooks.On<SingleInTopTen>(single =>
        {
            if (!single.IsNewPeak)
                return;
            if (single.Rank == 1 && celebrated.Add(single.DiscId))
                Celebrate();
            else
                KELSoundManager.Instance?.PlayNotification();
        });
        StatsHooks.On<ReleaseCertified>(record =>
        {
            if (record.IsNew)
                Cue(DavevErizezuvSoundCue.ReactionMagicChime);
        });
        StatsHooks.On<FestivalPlayed>(set => Cue(set.Result.CrowdReaction switch
        {
            "Enthusiastic" => DavevErizezuvSoundCue.BigCheer,
            "Positive" => DavevErizezuvSoundCue.ShortCheer,
            _ => DavevErizezuvSoundCue.BooBacklash
        }));
        StatsHooks.On<TourEnded>(_ => Cue(DavevErizezuvSoundCue.BigCheer));
        StatsHooks.On<PayolaNoticed>(payola =>
        {
            if (payola.IsCaught)
                Mark(KELSoundManager.MusicTrack.Defeat);
        });
        StatsHooks.On<CareerLevelIncreased>(_ => Celebrate());
        StatsHooks.On<AwardReceived>(_ => Celebrate());
        GameManager.OnLeaveCareer(() =>
        {
            celebrated.Clear();
            KELSoundManager.Instance?.EndOccasion();
        });
    }

    /// <summary>The music comes slowly; the moment itself doesn't wait for it.</summary>
    private static void Celebrate()
    {
        Cue(DavevErizezuvSoundCue.ReactionGreat);
        Mark(KELSoundManager.MusicTrack.Victory);
    }

    private static void Cue(string key) => KELSoundManager.Instance?.PlayDavevErizezuvCue(key);

    private static void Mark(KELSoundManager.MusicTrack track) => KELSoundManager.Instance?.PlayOccasion(track);
}
