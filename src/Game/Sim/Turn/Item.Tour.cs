/*
 * Starts a tour with days of preparation and then, with one call of TourDay per day, counts these
 * down, plays gigs and ends the tour on finalEventDay.
 */
using System.Collections;

namespace KEL;

/// <summary>Touring: days of preparation, then a gig on most days.</summary>
public partial class Item
{
    private void PrepareTour()
    {
        QueueEvent("Prepare Tour", first: true);
        UIMaster.SetStatus("Rehearsing...");
        GameManager.tourActive = true;
        // Cut to whole days: a tVar of 1.5 gives 10.
        var preparation = (int)(tVar * 7);
        GameManager.tourTrigger = preparation;
        DaysToIncrease += preparation;
        GameManager.finalEventDay = DaysToIncrease;
    }

    private IEnumerator TourDay()
    {
        if (!GameManager.tourActive) yield break;
        var lastDay = GameManager.finalEventDay == LoopCount + 1;
        if (GameManager.day == 7 && Attributes.health < 40 && !lastDay)
            QueueEvent("Cancel Tour");
        // The day on which the count reaches 0 already belongs to the tour, so a trigger of 7
        // holds back six days.
        if (GameManager.tourTrigger > 0) GameManager.tourTrigger--;
        if (GameManager.tourTrigger > 0) yield break;
        PlayerActions.SetLocationPhoto("Small Tour");

        // Whole weeks only: 13 days left show as 1 more week, 6 as the last.
        var weeks = (GameManager.finalEventDay - LoopCount) / 7;
        UIMaster.SetStatus("On Tour... " + weeks switch { 0 => "last week", 1 => "1 more week left", _ => $"{weeks} weeks left" });
        if (lastDay)
        {
            GameManager.tourActive = false;
            GameManager.RemoveFlag("isTouring");
            QueueEvent("Conclude Tour");
            yield break;
        }
        if (Rand.Int(0, 3) == 0) yield break;
        GameManager.CreateNewFlag("isTouring");
        if (PlayerActions.tourEvent() is { } gig) Queue(gig, "On Tour");
    }
}
