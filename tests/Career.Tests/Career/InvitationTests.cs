/*
 * Accepts a feature request from the planning page and expects to be told about a single or a
 * song.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class InvitationTests
{
    [AvaloniaFact]
    public void Acts_ask_for_features()
    {
        using var player = Player.AtHome();
        // The name comes from an existing pop act; if there were none, no row would be inserted
        // and Invites[0] would throw.
        Db.Execute("INSERT INTO Invites (InviteType, String1, Week, Year) SELECT 'Feature Request', name, 1, 1 FROM bands WHERE genre = 'Pop' LIMIT 1");
        player.Press("Plan your week");
        player.Save("activities-invited");
        player.Press(XamlManager.MainViewModel!.CurrentScreen is ActivitiesViewModel hub ? hub.Invites[0].Title : "");
        player.Save("feature-request");
        player.Press("Accept Offer");
        Assert.True(player.Sees("single") || player.Sees("song"));
        player.Press("OK");
        Assert.Empty(player.Errors);
    }
}
