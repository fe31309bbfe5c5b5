/*
 * Renames a rival act through the popup a player uses and checks that what refers to it by name
 * follows. The test first ties the act to a request, an award nomination, a block in the feed and
 * a request frequency, then presses Confirm and looks for the new name in the tables and in the
 * running managers. Names serve as keys here, so a table left out of the renaming would lose its
 * act.
 */
namespace KEL.Tests;

public sealed class RenameTests : IDisposable
{
    private readonly TestGame game = new();

    public RenameTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_renamed_act_keeps_its_records_and_its_request()
    {
        // Takes the act with the most discs, so that there is plenty to carry over.
        var before = TestGame.Save.ExecuteScalar<string>(
            "SELECT Artist FROM Discs WHERE Artist IN (SELECT name FROM bands) GROUP BY Artist ORDER BY COUNT(*) DESC LIMIT 1")!;
        TestGame.Save.Execute("INSERT INTO Invites (InviteType, String1, Week, Year) VALUES ('Feature Request', ?, 1, 1)", before);
        // Collaborators is one text with a comma before and after each name, so the old name has
        // to be replaced inside a longer value.
        TestGame.Save.Execute("INSERT INTO Nominees (Award, Awardshow, Year, Nominee, Collaborators) VALUES ('Best Duet', 'LEGACY Awards', 1, 'Somebody', ',Somebody,' || ? || ',')", before);
        var records = Count("Discs", "Artist", before);
        Feed.Block(VedizaMessages.HandleOf(before));
        WorkRequestManager.SetRequestFrequencyModifier(before, 2, 4);
        // Scouts have found them under the new name once, and offer them no more.
        TestGame.Save.Execute("""
            INSERT INTO ScoutedBands (BandName, IsAvailable, BandType, Genre, Region, TierLetter, TierColor, TierTextColor, PotentialRating, SigningCost, DateScouted, RequiredLabelSize)
            VALUES ('The Quiet Ones', 0, '', '', '', '', '', '', 0, 0, '', '')
            """);

        // The popup gets no argument; currentAI tells which act is meant.
        UIMaster.currentAI = before;
        UIMaster.ShowAINameChangePopup();
        var popup = Scene.First<ChangeAIName>()!;
        popup.NewName.Text = "The Quiet Ones";
        TestGame.Press(popup.Confirm);

        Assert.Equal((records, 1), (Count("Discs", "Artist", "The Quiet Ones"), Count("bands", "name", "The Quiet Ones")));
        // No row may keep the old name, in the live tables, the archives, the chart or the queue.
        foreach (var (table, column) in new[] { ("Songs", "Band"), ("Songs", "Feature1"), ("Discs", "Artist"), ("SongsArchive", "Band"), ("DiscsArchive", "Artist"), ("artists_chart", "Artist"), ("PendingNPCSongsQueue", "Band") })
            Assert.Equal(0, Count(table, column, before));
        Assert.Equal(before, TestGame.Save.ExecuteScalar<string>("SELECT originalname FROM bands WHERE name = 'The Quiet Ones'"));
        Assert.Equal(1, Count("Nominees", "Collaborators", ",Somebody,The Quiet Ones,"));
        Assert.True(Feed.IsBlocked("@TheQuietOnes"));
        Assert.Equal(2, WorkRequestManager.GetRequestFrequencyMultiplier("The Quiet Ones"));
        // The request was sent before the renaming, yet its dialog must name the act as it is
        // called now.
        Invitations.Pending()[0].Open();
        Loop.Tick(0.1);
        Assert.Equal("The Quiet Ones", Assert.IsType<ArtistFeatureRequestViewModel>(XamlManager.MainViewModel!.ActiveDialog).BandName);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Table and column are pasted in because SQL parameters can't stand for identifiers; the name
    /// is bound.
    /// </summary>
    private static int Count(string table, string column, string name) =>
        TestGame.Save.ExecuteScalar<int>($"SELECT COUNT(*) FROM {table} WHERE {column} = ?", name);
}
