namespace KEL.Desktop.Tests;

using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Threading;
using KEL.Engine;

/// <summary>What the stadium answers, to be looked at.</summary>
public class ReactionTests
{
    [AvaloniaFact]
    public void Every_reaction_that_the_show_names_is_drawn()
    {
        Assert.Superset(LiveEventViewModel.WarmReactionAnimationKeys.Concat(LiveEventViewModel.ElectricReactionAnimationKeys).ToHashSet(),
            Reaction.Keys.ToHashSet());
        var sheet = new UniformGrid { Columns = 6 };
        foreach (var key in Reaction.Keys)
            sheet.Children.Add(new Panel { Background = Look.Brush("Raised"), Margin = new(4), Children = { new TextBlock { Text = key, FontSize = 11 }, new Reaction { Key = key } } });
        var window = TestWindow.Show(sheet, 1560, 1000);
        for (var moment = 1; moment <= 16; moment++)
        {
            Loop.Tick(0.1);
            Dispatcher.UIThread.RunJobs();
            AvaloniaHeadlessPlatform.ForceRenderTimerTick();
            if (moment is 3 or 9 or 16)
                window.Save($"reactions-{moment}");
        }
        window.Close();
    }

    [AvaloniaFact]
    public void The_broadcast_opens_with_three_ages_of_the_game()
    {
        (string, Action<Avalonia.Media.DrawingContext, Avalonia.Size, double>)[] reels =
        [
            ("past", IntroReel.Past), ("present", IntroReel.Present), ("future", IntroReel.Future), ("connected", IntroReel.Connected)
        ];
        var sheet = new UniformGrid { Columns = 2 };
        foreach (var (_, draw) in reels)
            sheet.Children.Add(new Reel(draw));
        var window = TestWindow.Show(sheet, 1280, 800);
        window.Save("broadcast-reels");
        window.Close();
    }

    private sealed class Reel(Action<Avalonia.Media.DrawingContext, Avalonia.Size, double> draw) : Control
    {
        public override void Render(Avalonia.Media.DrawingContext context)
        {
            using (context.PushClip(new Avalonia.Rect(Bounds.Size)))
                draw(context, Bounds.Size, 1.3);
        }
    }
}
