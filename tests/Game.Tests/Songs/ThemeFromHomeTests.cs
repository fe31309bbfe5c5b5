/*
 * Checks that the theme advised at home reaches the songs written later. SQL makes one theme stand
 * out, NextStage.Look produces the advice, and opening that advice leads to the songwriting wizard
 * with the theme already chosen. The wizard is then left with Back instead of being confirmed, so
 * the themes read from Songs at the end come from the two-week writing activity that runs
 * afterwards.
 */
namespace KEL.Tests;

public sealed class ThemeFromHomeTests
{
    /// <summary>Home is read before the week begins, and its songs come days later.</summary>
    [Fact]
    public void Songs_are_about_what_home_says_to_write_about()
    {
        using var game = new TestGame();
        game.Create(1, "Mara", "Quill");
        LevelsManager.CurrentLevel = LevelsManager.Level.MainstreamArtist;
        LevelsManager.LevelCheck();
        // SQLite counts a true comparison as 1 and a false one as 0, so theme 9 is rated 60 + 40 =
        // 100 and the others 60.
        TestGame.Save.Execute("UPDATE bandmembers SET USAPop = 60, LocalPop = 60, UKPop = 60, EUPop = 60; UPDATE ThemeTrends SET ThemeRating = 60 + 40 * (ThemeID = 9), IsSeasonal = 0");
        // Whoever has no label is told to look for one first.
        Attributes.recordLabel = Catalogue.ExecuteScalar<string>("SELECT Label FROM recordlabels WHERE LabelLevel = 1 AND hasSalesUSA = 1 LIMIT 1")!;
        Attributes.creativity = 100;
        Assert.True(NextStage.Look());
        Assert.Equal($"Write about \"{Theme.NameOf(9)}\", popular now", NextStage.Aim!.Beside);
        NextStage.Aim.Open();
        var wizard = Assert.IsType<SongwritingPopupViewModel>(XamlManager.MainViewModel!.ActiveDialog);
        Assert.Equal(Theme.NameOf(9), wizard.SelectedTheme);
        wizard.BackCommand.Execute();

        new Activity(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Tag = 'Writing' AND Desc = '2 Weeks'")!).Begin();
        Assert.True(Loop.RunUntil(() =>
        {
            TurnNews.Answer();
            return GameManager.currentState == GameManager.State.Running;
        }, frames: 20_000), "The weeks never ended");
        var themes = TestGame.Save.Query<int>("SELECT ThemeID FROM Songs WHERE Player = 1");
        Assert.True(themes.Count > 1);
        Assert.All(themes, theme => Assert.Equal(9, theme));
        Assert.Empty(game.Errors);
    }
}
