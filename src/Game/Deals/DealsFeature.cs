/*
 * Registers the home cards, the demo activity, a warning and the news links of record deals,
 * mostly as delegates that read the player's state when they are called.
 */
namespace KEL;

/// <summary>How record deals join the game.</summary>
internal sealed class DealsFeature : Feature
{
    public override void Join()
    {
        HomeScreen.Add(Tab.Home, 10, "View Offers", "Record labels want you",
            "file-signature", UIMaster.ShowContractOffers, isThere: ContractManager.HasOffers);
        HomeScreen.Add(Tab.Home, 10, "Your Demo", "", "envelope", UIMaster.ShowRecordLabels,
            isThere: () => DemoManager.AwaitsAnswer, news: DemoManager.WhoListens);
        // Hidden without a label, and with the player's own.
        HomeScreen.Add(Tab.Home, 10, "Label Hub", "What your label expects of you", "file-signature", UIMaster.ShowLabelHub,
            isThere: () => RecordDeal.Current() is { Label: not null, IsOwnLabel: false }, news: () => HeaderBar.Deal);
        // Any song makes the demo appear, but only one that fits DemoManager.Takes unlocks it: a
        // player whose songs are all recorded sees it locked.
        ActivityRules.Add("Demo", new()
        {
            Opens = UIMaster.ShowDemoSelectionPopup, Detail = DemoManager.WhatLabelsWant,
            IsThere = () => Attributes.recordLabel == "" && SongsFeature.HasSong("true"),
            Lock = () => SongsFeature.HasSong(DemoManager.Takes) ? null : "Write a new song first."
        });

        // Speaks up if songs are at stake and a fixed term won't outlast the activity, as with 2
        // weeks left and 3 to be busy.
        ActivityRules.Warn(ContractManager.WarnOfTerm);

        TurnNews.Opens("New Demo", _ => UIMaster.ShowSubmitDemoSelection());
        TurnNews.Opens("Release Approval", entry => UIMaster.ShowReleaseApproval($"{entry.Id}"));
    }
}
