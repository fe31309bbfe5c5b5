namespace KEL;

internal sealed class EventsFeature : Feature
{
    public override void Join()
    {
        TurnNews.Opens(TurnNews.Card, entry => GameEventsManager.PlayEvent(entry.Card, new PlaceholderContext(entry.Values)));
        TurnNews.Opens(TurnNews.Question, entry =>
        {
            GameManager.subid = entry.Values.GetValueOrDefault("SubId", "");
            GameManager.parentTag = entry.Values.GetValueOrDefault("ParentTag", "");
            GameManager.parentId = entry.Values.GetValueOrDefault("ParentId", "");
            UIMaster.ShowPopupTwoButtons(entry.Title, entry.Text);
        });
    }
}
