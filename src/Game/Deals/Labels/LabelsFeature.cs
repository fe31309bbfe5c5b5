namespace KEL;

/// <summary>How the world's record labels, and the wishes of the player's own one, join the game.</summary>
internal sealed class LabelsFeature : Feature
{
    public override void Join()
    {
        HeaderBar.Add(30, "Goals", "bullseye", UIMaster.ShowGoals, GoalsManager.HasGoals, () => GoalsManager.hasNewGoal ? 1 : 0);
        HomeScreen.Add(Tab.World, 40, "Record Labels", "What they think of you", "building", UIMaster.ShowRecordLabels, group: HomeScreen.Business);
        GoalReports.Subscribe();
        StatsHooks.On<RecordLabelContractSigned>(_ => RecordLabelsUI.Refresh());
    }
}
