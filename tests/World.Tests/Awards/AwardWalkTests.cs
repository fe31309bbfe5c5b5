namespace KEL.Desktop.Tests;

using Avalonia.Headless.XUnit;
using KEL.Engine;

/// <summary>The player answers an invitation, sings, loses one award and wins another.</summary>
public class AwardWalkTests
{
    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void FromTheInvitationToTheTrophy(double width, double height, string size)
    {
        using var player = new Player(width, height);
        player.StartCareer();
        Loop.Call(() => Nominate("LEGACY Awards"));
        player.Press("World");
        player.Press("Award shows");
        player.Save("award-shows" + size);
        player.Press("LEGACY Awards");
        player.Save("award-nominees" + size);
        Assert.False(player.Sees("Winner"));
        player.Press("Back");
        player.Press("Back");
        player.Press("Home");
        player.Press("Plan your week");
        player.Press(Assert.Single(Invitations.Pending(), card => card.InviteCategory == "Award Show").Title);
        player.Save("award-invitation" + size);
        player.Press("Perform");
        player.Press("OK");
        player.Press("Practice");
        player.PlayUntil("LEGACY Awards Performance");
        player.Save("award-night-song" + size);
        player.Press("Continue");
        for (var award = 0; !player.Sees("Home"); award++)
        {
            player.Save($"award-night-nominees{award}{size}");
            player.Press("Continue");
            player.Save($"award-night-envelope{award}{size}");
            player.Press("Open the envelope");
            player.Save($"award-night-name{award}{size}");
            player.Press("Continue");
            if (award > 3) break;
        }
        player.PlayUntilHome();
        Assert.Empty(player.Errors);
    }

    [AvaloniaTheory]
    [InlineData(375, 812, "")]
    [InlineData(1280, 800, "-wide")]
    public void TheRadioTheHallOfFameAndTheEncyclopedia(double width, double height, string size)
    {
        using var player = new Player(width, height);
        player.StartCareer();
        Loop.Call(() => Release());
        player.Press("World");
        player.Press("Hall of fame");
        player.Save("hall-of-fame" + size);
        player.Press("Back");
        player.Press("Radio");
        player.Save("radio" + size);
        player.Press("USA Top 40");
        player.Save("radio-chart" + size);
        player.Press("Back");
        player.Press("Your singles");
        player.Press("Every Umbrella in Town Is Broken");
        player.Press("Send to Europe");
        player.Save("radio-single" + size);
        player.Press("Back");
        player.Press("Back");
        player.Press("Back");
        player.Press("Profile");
        player.Press("Ruzorurez");
        player.Save("wiki" + size);
        player.Press("Singles");
        player.Save("wiki-singles" + size);
        player.Press("Awards");
        player.Save("wiki-awards" + size);
        Assert.Empty(player.Errors);
    }

    private static void Release() => Db.Execute("""
        INSERT INTO Songs (SongID, Band, Player, Song, Genre, RecordedQuality, Recorded, Released, Single, SingleTitle) VALUES (900001, ?1, 1, 'Every Umbrella in Town Is Broken', 'Pop', 72, 1, 1, 1, 'Every Umbrella in Town Is Broken');
        INSERT INTO Discs (DiscID, Title, Artist, Genre, DiscFormat, Player, Released, tracks, Wks, yearRelease, Quality, TotalSalesUSA)
            VALUES (900001, 'Every Umbrella in Town Is Broken', ?1, 'Pop', 'Single', 1, 1, 1, 3, 1, 99, 90000000);
        INSERT INTO songsdiscs (DiscID, SongID, TrackNumber) VALUES (900001, 900001, 1)
        """, GameManager.bandName);

    /// <summary>The show is at the end of this week.</summary>
    private static void Nominate(string name)
    {
        Release();
        var show = Catalogue.QueryFirstRecord<Awardshows>("SELECT * FROM awardshows WHERE Awardshow = ?", name)!;
        GameManager.week = show.Week;
        Awards.getNominees(show);
        Db.Execute("UPDATE Invites SET InviteType = 'Award Nomination and Performance' WHERE String1 = ?", name);
        UIMaster.RefreshInviteNotifications();
    }
}
