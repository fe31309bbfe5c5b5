/*
 * Plays one week from the home screen: opens the activities, picks Practice, checks that the
 * button is locked during the turn, then closes the messages until the activities can be opened
 * again. Home and Hub look up their screen on every use, since it changes along the way.
 */
namespace KEL.Tests;

/// <summary>What a player presses between two weeks.</summary>
public sealed class HomeTests : IDisposable
{
    private readonly TestGame game = new();

    public HomeTests() => game.Create(1, "Ana", "O'Hara");

    public void Dispose() => game.Dispose();

    private static HomeScreen Home => HomeScreen.instance!;
    private static ActivitiesViewModel Hub => Assert.IsType<ActivitiesViewModel>(XamlManager.MainViewModel!.CurrentScreen);

    [Fact]
    public void A_week_begins_at_home_and_ends_there()
    {
        OpenActivities();
        Choose("Practice");
        Loop.Tick(0.1);
        Loop.Tick(0.1);
        Assert.Equal(GameManager.State.Loading, GameManager.currentState);
        Assert.True(Home.GameView.GameViewLoading.IsShown);
        Assert.NotEqual("", Home.GameView.CurrentEventText.Text);
        Assert.False(Home.ActivitiesButton.Press());

        PlayOn();
        Assert.Equal(2, GameManager.week);
        // Week 2 starts on January 6, so this career began on December 30, 2024.
        Assert.StartsWith("Week: <color=#FFA500>2</color> January 6, 2025", Home.Header.WeekText.Text);
        Assert.False(Home.GameView.GameViewLoading.IsShown);
        Assert.True(PointsPanel.pointsLeft > 0);
        OpenActivities();
        Assert.Empty(game.Errors);
    }

    private static void OpenActivities()
    {
        TestGame.Press(Home.ActivitiesButton);
        Loop.Tick(0.1);
        Loop.Tick(0.1);
        Assert.Equal(XamlManager.UIMode.Xaml, XamlManager.CurrentMode);
    }

    /// <summary>
    /// Single fails if the title is missing or appears twice.
    /// </summary>
    private static void Choose(string title) => Hub.ActivityClickCommand.Execute(Hub.Activities.Single(entry => entry.Title == title));

    /// <summary>Closes every message with its first button until the week is over.</summary>
    private static void PlayOn() => Assert.True(Loop.RunUntil(() =>
    {
        // A press can close its popup and change Open, so the loop walks a copy.
        foreach (var popup in Popups.Open.ToArray()) popup.Below<UiButton>().First().Press();
        return GameManager.currentState == GameManager.State.Running;
    }), "The turn never ended");
}
