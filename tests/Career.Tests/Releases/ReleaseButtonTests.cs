/*
 * Presses the buttons of the release wizard and of the record list one after another and compares
 * the state behind them after each press. Two tables hold the steps with their button, reader and
 * expected text; the readers are functions over the live wizard and list, so they run after the
 * press. A row starts from the state the row before it left, which makes the order binding.
 * Between the tables the wizard is left and two singles are planned for the list to show.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

/// <summary>Every button of the way to a release changes what it says.</summary>
public class ReleaseButtonTests
{
    [AvaloniaFact]
    public void Buttons_do_what_they_say()
    {
        using var player = Player.AtHome();
        // No songs exist yet, so the wizard has to lead to the recording dialog.
        XamlManager.ShowReleaseWizardPopup();
        player.Press("Record a song");
        Assert.IsType<RecordingPopupViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        // Home is recognised by Lifestyle, so the test needn't know how many pages lie above it.
        while (!player.Sees("Lifestyle"))
            player.Press("Back");

        // The wizard lists them the other way round, which is why All is expected to give Hail Fog
        // Snow Sun Rain.
        Given.Songs("Rain", "Sun", "Snow", "Fog", "Hail");
        Attributes.money = 500_000;

        XamlManager.ShowReleaseWizardPopup();
        // Fetched after the wizard has opened, as the readers below look into this one object.
        var wizard = (ReleaseWizardPopupViewModel)XamlManager.MainViewModel.ActiveDialog!;
        string Tracks() => string.Join(" ", wizard.SelectedTracksForOrder.Select(track => track.TrackName));
        // Leaves out campaigns that can't shrink, so a single raised region reads as "Canada
        // Minor" and the others don't appear.
        string Loud() => string.Join(", ", wizard.MarketingCampaigns.Where(campaign => campaign.CanShrink)
            .Select(campaign => $"{campaign.RegionName} {campaign.CampaignLevel}"));
        string Regions() => string.Join(" ", wizard.MarketingCampaigns.Select(campaign => campaign.RegionName));
        string Page() => wizard.PageIndicator;
        string Platforms() => string.Join(" ", wizard.StreamingPlatforms.Where(platform => platform.IsEnabled).Select(platform => platform.PlatformName));
        // The track rows build on each other: All gives Hail Fog Snow Sun Rain, Snow takes itself
        // out, Later at place 0 puts Hail behind Fog, and Earlier at place 3 puts Rain before Sun.
        // Africa is switched off the same way, so marketing lists eight regions, and index 1 there
        // is Canada.
        foreach (var (button, index, seen, expected) in new (string, int, Func<string>, string)[]
        {
            ("Sun", 0, Tracks, "Sun"),
            ("Skip to the last step", 0, Page, "Step 4 of 4"),
            ("Send to radio", 0, () => $"{wizard.SendToRadio}", "False"),
            ("Back", 0, Page, "Step 3 of 4"),
            ("Back", 0, Page, "Step 2 of 4"),
            ("Back", 0, Page, "Step 1 of 4"),
            ("EP", 0, () => wizard.SelectedFormat, "EP"),
            ("All", 0, Tracks, "Hail Fog Snow Sun Rain"),
            ("None", 0, Tracks, ""),
            ("All", 0, Tracks, "Hail Fog Snow Sun Rain"),
            ("Snow", 0, Tracks, "Hail Fog Sun Rain"),
            ("Choose regions", 0, Page, "Step 2 of 4"),
            ("Africa", 0, Page, "Step 2 of 4"),
            ("Rudido", 0, Platforms, "Ruveveriv RevOdari Pandora's Box Dudo"),
            ("Choose marketing", 0, Regions, "USA Canada Latin America UK Europe South Korea Japan Oceania"),
            ("More marketing", 1, Loud, "Canada Minor"),
            ("More marketing", 1, Loud, "Canada Regional"),
            ("Less marketing", 0, Loud, "Canada Minor"),
            ("Choose the date", 0, Page, "Step 4 of 4"),
            ("Later", 0, Tracks, "Fog Hail Sun Rain"),
            ("Earlier", 3, Tracks, "Fog Hail Rain Sun"),
            ("Marketing", 0, Page, "Step 3 of 4"),
            ("Back", 0, Page, "Step 2 of 4"),
        })
        {
            player.Press(button, index);
            // The button stands in both tuples just to name the failing step in the message.
            Assert.Equal((button, expected), (button, seen()));
        }
        // The table ends on step 2: one Back reaches step 1, the next asks whether to leave. Stay
        // must keep the tracks and their order.
        player.Press("Back");
        player.Press("Back");
        player.Press("Stay");
        Assert.Equal("Fog Hail Rain Sun", Tracks());
        player.Press("Back");
        player.Press("Leave");
        while (!player.Sees("Lifestyle"))
            player.Press("Back");

        Given.Plan("Single", "", 1, "Rain");
        Given.Plan("Single", "", 2, "Sun");
        // Gives the earlier single the streams, so that Most streams and Newest lead to opposite
        // orders.
        Db.Execute("UPDATE Discs SET TotalStreamsUSA = 900 WHERE Title = 'Rain'");
        KEL.Engine.Loop.Call(UIMaster.ShowReleasesModal);
        player.Rest();
        var list = Releasesv2.instance!;
        // Covers and list are two views with data of their own; the active one is read.
        string Titles() => string.Join(" ", (list.GridView.Active ? list.GridView.Data.Select(cell => cell.Release)
            : list.ListView.Data.Select(item => item.Release)).Select(release => release.Title));
        Assert.Equal("Sun Rain", Titles());
        // Both records are singles, so Albums must empty the list and Singles bring them back.
        // Sort comes before each sorting because it opens the dialog with the choices. Covers must
        // keep the order chosen in the list.
        foreach (var (button, seen, expected) in new (string, Func<string>, string)[]
        {
            ("List", Titles, "Sun Rain"),
            ("Albums", Titles, ""),
            ("Singles", Titles, "Sun Rain"),
            ("Sort", () => $"{list.FilterModal.Active}", "True"),
            ("Most streams", Titles, "Rain Sun"),
            ("Sort", () => $"{list.FilterModal.Active}", "True"),
            ("A to Z", Titles, "Rain Sun"),
            ("Sort", () => $"{list.FilterModal.Active}", "True"),
            ("Newest", Titles, "Sun Rain"),
            ("Sort", () => $"{list.FilterModal.Active}", "True"),
            ("Oldest", Titles, "Rain Sun"),
            ("Covers", Titles, "Rain Sun"),
            ("Search", () => $"{list.DropdownModal.Active}", "True"),
            ("Release a record", () => $"{XamlManager.MainViewModel.ActiveDialog?.GetType().Name}", nameof(ReleaseWizardPopupViewModel)),
        })
        {
            player.Press(button);
            Assert.Equal((button, expected), (button, seen()));
        }
        Assert.Empty(player.Errors);
    }
}
