namespace KEL;

/// <summary>How touring joins the game.</summary>
internal sealed class ToursFeature : Feature
{
    public override void Join()
    {
        OutcomesManager.Add("cancelTour", "Tour Cancelled", OutcomesManager.CancelTour, EffectText.NameAlone);
    }
}
