/*
 * Registers what event stories need from the rest of the game: handlers for outcomes by key,
 * openers for two kinds of turn news, and a clean-up for leaving a career. Join only registers;
 * the handlers run later, when an outcome, a news entry or the end of a career calls for them.
 */
namespace KEL;

/// <summary>How stories join the game: by the flags that later stories ask for.</summary>
internal sealed class EventsFeature : Feature
{
    public override void Join()
    {
        OutcomesManager.Add("newFlag", "New Flag", OutcomesManager.CreateNewFlag, EffectText.None);
        OutcomesManager.Add("deleteFlag", "Delete Flag", OutcomesManager.DeleteActiveFlag, EffectText.None);
        OutcomesManager.Add("meetProducer", "New Producer Relationship", MeetProducerEvent.HandleMeetProducer, EffectText.NameAlone);
        OutcomesManager.Add("meetProducerAtLocation", "New Producer Relationship", MeetProducerEvent.HandleMeetProducerAtLocation, EffectText.NameAlone);
        OutcomesManager.Add("introducedToProducer", "New Producer Relationship", MeetProducerEvent.HandleIntroducedToProducer, EffectText.NameAlone);
        OutcomesManager.Add("meetLegendaryProducer", "Met Legendary Producer", MeetProducerEvent.HandleMeetLegendaryProducer, EffectText.NameAlone);
        OutcomesManager.Add("hireProducer", "Producer Hired", MeetProducerEvent.HandleHireProducer, EffectText.NameAlone);
        OutcomesManager.Add("partnerWithProducer", "Producer Partnership Formed", MeetProducerEvent.HandlePartnerWithProducer, EffectText.NameAlone);
        OutcomesManager.Add("producerOffersToRemix", "Remix Opportunity", MeetProducerEvent.HandleProducerOffersToRemix, EffectText.None);
        OutcomesManager.Add("unlockProductionTechnique", "New Production Technique", MeetProducerEvent.HandleUnlockProductionTechnique, EffectText.NameAlone);

        // The placeholder values travel with the entry, so the card is played with those and not
        // with a context from elsewhere.
        TurnNews.Opens(TurnNews.Card, entry => GameEventsManager.PlayEvent(entry.Card, new PlaceholderContext(entry.Values)));
        TurnNews.Opens(TurnNews.Question, entry =>
        {
            // The popup gets only title and text, so the rest is set in GameManager before it is
            // shown. A missing value becomes an empty text, which keeps an earlier question's
            // value from staying behind.
            GameManager.subid = entry.Values.GetValueOrDefault("SubId", "");
            GameManager.parentTag = entry.Values.GetValueOrDefault("ParentTag", "");
            GameManager.parentId = entry.Values.GetValueOrDefault("ParentId", "");
            GameManager.tempBooking = entry.Booking;
            UIMaster.ShowPopupTwoButtons(entry.Title, entry.Text);
        });

        // The field is static and would otherwise carry its event into the next career.
        GameManager.OnLeaveCareer(() => UIMaster.subEventDetails = null);
    }
}
