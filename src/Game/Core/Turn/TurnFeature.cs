namespace KEL;

/// <summary>The kinds of news that any feature may tell.</summary>
internal sealed class TurnFeature : Feature
{
    public override void Join() =>
        TurnNews.Opens(TurnNews.Message, entry => UIMaster.ShowPopupNoPause(entry.Title, entry.Text));
}
