/*
 * Checks what fame brings an act: a promotion by chance, the state of being streamed everywhere,
 * and milestones of monthly listeners. The milestone path runs from CheckListeners through
 * CheckMilestone to TriggerMilestoneEvent, which raises the story event and sets a mark in the
 * player's stats. HasReached reads that mark back, so a milestone is not told again when listeners
 * fall and return.
 */
namespace KEL;

/// <summary>What comes to an act because of its name: promotions, a place on every platform, listeners by the million.</summary>
public partial class Item
{
    private const int Everywhere = 100_000_000;
    private const int MostBans = 5;

    /// <summary>
    /// These must stay in ascending order, because CheckMilestone takes the last match as the
    /// highest. A new value also needs its own case in TriggerMilestoneEvent and HasReached, or it
    /// would share the mark of 100 million.
    /// </summary>
    private static readonly long[] listenerMilestones = [1_000_000, 10_000_000, 50_000_000, 100_000_000];

    internal void OfferPromotion()
    {
        // The conditions stop at the first that fails: a manager, then a roll above 89, then at
        // least one of the two tasks.
        if (!Running.HasManager || Rand.Int(1, 100) <= 89 || !(Attributes.hasTask("arrange_interviews") || Attributes.hasTask("book_performances")))
            return;
        var roll = Rand.Real(0, 100);
        Log.Info($"Ageism Roll: {roll} Ageism: {Attributes.ageism}");
        // Ageism works as a percentage: at 30, rolls up to 30 end the offer, about three in ten.
        // The test for zero keeps a roll of exactly 0 from counting where there is no ageism.
        if (roll <= Attributes.ageism && Attributes.ageism != 0)
            return;
        if (PettyLabel.IsInTheWay(PettyLabel.GoodTerms, RecordDeal.Current().Label))
            TurnNews.TellLine("bullhorn", "Your record label blocked a promo opportunity because of your poor relationship with them.");
        else
            QueueEvent("Promo");
    }

    /// <summary>Stories ask whether the player is heard everywhere. Bans by most platforms end it.</summary>
    private static void CheckStreamingPresence()
    {
        // The sixth ban ends it. Field and flag change together here and below, and the field
        // keeps the flag from being created again. Falling streams alone don't undo it.
        if (GameManager.PlatformBans > MostBans)
        {
            GameManager.isStreaming = false;
            GameManager.RemoveFlag("isStreaming");
            GameManager.RemoveFlag("isStreamingAll");
        }
        else if (!GameManager.isStreaming && OwnRecords.Streams() >= Everywhere)
        {
            GameManager.isStreaming = true;
            GameManager.CreateNewFlag("isStreaming");
        }
    }

    internal void CheckListeners() => CheckMilestone(Running.ListenersBefore, Releases.getMonthlyListeners(GameManager.bandName));

    /// <summary>Tells of the highest milestone that the week has passed.</summary>
    public static void CheckMilestone(long listenersBefore, long listenersNow)
    {
        Log.Info($"Listeners before: {listenersBefore}, Listeners now: {listenersNow}");
        var streaming = AchievementManager.playerStats.Ruveveriv;
        // The record is kept whether or not a milestone is passed.
        streaming.MaxMonthlyListeners = Math.Max(streaming.MaxMonthlyListeners, listenersNow);
        // A rise from 800,000 to 12 million passes two milestones, but only 10 million is told and
        // marked. The first million stays unmarked, so it can still be told after a fall below it.
        // Zero means that none was passed.
        var passed = listenerMilestones.LastOrDefault(milestone => listenersBefore < milestone && listenersNow >= milestone && !HasReached(milestone));
        if (passed > 0)
            TriggerMilestoneEvent(passed);
    }

    public static void TriggerMilestoneEvent(long milestone)
    {
        Log.Info($"Congratulations! your reached {milestone:N0} monthly listeners!");
        // Other numbers must stop here, since the default case below would mark them as 100
        // million.
        if (!listenerMilestones.Contains(milestone))
            return;
        var millions = $"{milestone / 1_000_000}";
        var context = new PlaceholderContext();
        context.SetValue("Platform", "Ruveveriv");
        context.SetValue("x", millions);
        // The event's name is built from the number, so 50,000,000 looks for "50mListeners".
        GameEventsManager.TempEventCheck(millions + "mListeners", context);
        var streaming = AchievementManager.playerStats.Ruveveriv;
        switch (millions)
        {
            case "1": streaming.hasReached1MListeners = true; break;
            case "10": streaming.hasReached10MListeners = true; break;
            case "50": streaming.hasReached50MListeners = true; break;
            default: streaming.hasReached100MListeners = true; break;
        }
    }

    private static bool HasReached(long milestone)
    {
        var streaming = AchievementManager.playerStats.Ruveveriv;
        return milestone switch
        {
            1_000_000 => streaming.hasReached1MListeners,
            10_000_000 => streaming.hasReached10MListeners,
            50_000_000 => streaming.hasReached50MListeners,
            _ => streaming.hasReached100MListeners
        };
    }
}
