namespace KEL;

/// <summary>How the player's own label joins the game.</summary>
internal sealed class LabelFeature : Feature
{
    /// <summary>After all that a loaded career still lacks has been filled in.</summary>
    protected override int Order => 3;

    public override void Join()
    {
        HomeScreen.Add(Tab.Home, 20, "Manage Your Label", "Its acts, money and deals", "building",
            XamlManager.NavigateToLabelHub, isThere: Attributes.PlayerOwnsRecordLabel, state: () => LabelOutlook.Now().AtHome);
        HomeScreen.Add(Tab.World, 42, "Start Your Own Label", "Sign acts and release their music", "flag", XamlManager.NavigateToCreateLabel,
            group: HomeScreen.Business, isThere: () => !Attributes.PlayerOwnsRecordLabel() && ReleasesFeature.IsHeard());
        ActNames.AddPlaces("Inbox", "RelatedBandName");
    }

    public override void CareerOpened(bool isNew)
    {
        if (!isNew)
            LabelDatabaseFixer.CheckAndFixLabelSynchronization();
    }

    public override void ChangeUndone() => PlayerLabelManager.Instance.Initialize();
}
