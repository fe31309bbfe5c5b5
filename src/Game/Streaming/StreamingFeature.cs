/*
 * Hooks streaming into the rest of the game. Join registers the home screen entries, an invitation
 * card and the outcomes that take songs off platforms or ban the player. CareerOpened then deals
 * with platforms that are open although their level is above the player's: it lists songs there
 * and tells the player once if some are still missing.
 */
namespace KEL;

/// <summary>How the streaming platforms join the game.</summary>
internal sealed class StreamingFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 30, "Streaming", "Who listens, and where", "headphones",
            Show.ShowStreamingPlatforms, group: HomeScreen.Records, news: Listeners,
            isThere: () => CloudAuthManager.CanSignIn || ReleasesFeature.IsHeard());  // it also leads to what other players make
        HomeScreen.Add(Tab.Profile, 40, "Digital store", "Where your records are sold", "bag-shopping",
            () => Show.ShowVorirOvavo(), group: HomeScreen.Records, isThere: ReleasesFeature.HasRecord,
            news: () => GameManager.hasVorirOvavo() ? "" : "Nobody can buy your records online");
        HomeScreen.Add(Tab.Profile, 35, "DuvAvozi", "Your videos, and who watches them", "circle-play",
            UIMaster.ShowDuvAvoziModal, group: HomeScreen.Records, isThere: ReleasesFeature.HasRecord);

        // Asked anew at each call, so the card comes and goes with IsWrappedAvailable.
        Invitations.Add(() => UIMaster.IsWrappedAvailable ? [WrappedUI.Card] : []);

        OutcomesManager.Add("RemoveStreaming", "Song Taken Off a Platform", OutcomesManager.RemoveStreaming, EffectText.None);
        OutcomesManager.Add("RemoveStreamingAll", "All Songs Taken Off a Platform", OutcomesManager.RemoveStreamingAll);
        OutcomesManager.Add("BanPlayer", "Banned", OutcomesManager.BanPlayer, EffectText.None);
    }

    /// <summary>A platform that another career has opened has no songs of this one yet, and nobody has said how they get there.</summary>
    public override void CareerOpened(bool isNew)
    {
        foreach (var platform in Market.Platforms.Where(platform => platform.IsOpen && platform.Level > LevelsManager.levelValue))
        {
            if (PlatformDeals.HasHadSongs(platform))
                continue;
            PlatformDeals.ListOnOpening(platform);
            var flag = "toldOf_" + platform.Name;
            // Counted after ListOnOpening, so only songs that the listing left out lead to a
            // message. The flag carries the platform's name, so each platform is told of
            // separately.
            if (PlatformDeals.SongsMissing(platform) == 0 || GameManager.HasFlag(flag))
                continue;
            PlatformDeals.TellOfOpening(platform);
            GameManager.CreateNewFlag(flag);
        }
    }

    /// <summary>
    /// Without streams last week the text is empty rather than "0 streams last week".
    /// </summary>
    private static string Listeners() =>
        Db.ExecuteScalar<long>($"SELECT SUM({Market.SumOf("StreamsLW")}) FROM Songs WHERE Band = ? AND Released = 1",
            GameManager.bandName) is > 0 and var streams
            ? UIMaster.ConvertNumberToShortFormat(streams) + " streams last week" : "";
}
