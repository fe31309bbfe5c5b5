namespace KEL.Desktop.Tests;

using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using KEL.Art;

/// <summary>What pages bring as their stage, to be looked at.</summary>
public class SceneTests
{
    public static TheoryData<string> Sets => [.. Moment.Sets.Order()];

    /// <summary>With the people who stand there as examples, and without what the game fills in.</summary>
    [AvaloniaTheory]
    [MemberData(nameof(Sets))]
    public void A_set_is_drawn_in_every_window(string set)
    {
        foreach (var (width, height) in new[] { (1280, 800), (375, 812) })
        {
            var stage = new Stage { Place = set, Tall = width < 1000 ? 0.5 : 1 };
            var window = TestWindow.Show(stage, width, height);
            for (var wait = 0; wait < 500 && !stage.IsReady; wait++)
            {
                Dispatcher.UIThread.RunJobs();
                PictureStore.Settle();
                AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            }
            Assert.True(stage.IsReady);
            window.Save($"set-{set}-{width}");
            window.Close();
        }
    }
}
