/*
 * Draws the stadium's reactions and the broadcast's opening pictures without playing a show. The
 * first test lays out every reaction on one sheet and advances the clock by hand, saving pictures
 * to be judged by eye. The second needs no window: Pixels renders a reel at a given second into
 * memory, and two moments are compared.
 */
using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Primitives;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>What the stadium answers, to be looked at.</summary>
public class ReactionTests
{
    [AvaloniaFact]
    public void Every_reaction_that_the_show_names_is_drawn()
    {
        // Every key the show can name must be among those that Reaction draws; extra drawn keys
        // are allowed.
        Assert.Superset(LiveEventViewModel.WarmReactionAnimationKeys.Concat(LiveEventViewModel.ElectricReactionAnimationKeys).ToHashSet(),
            Reaction.Keys.ToHashSet());
        var sheet = new UniformGrid { Columns = 6 };
        foreach (var key in Reaction.Keys)
            sheet.Children.Add(new Panel { Background = Look.Brush("Raised"), Margin = new(4), Children = { new TextBlock { Text = key, FontSize = 11 }, new Reaction { Key = key } } });
        var window = TestWindow.Show(sheet, 1560, 1000);
        // Sixteen steps of 0.1 seconds, with pictures at 0.3, 0.9 and 1.6. Each step moves the
        // clock, runs the waiting jobs and forces a frame, in that order, so the frame shows the
        // new time.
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
    public void The_pictures_of_the_broadcasts_opening_move()
    {
        Action<DrawingContext, Size, double>[] reels = [IntroReel.Past, IntroReel.Present, IntroReel.Future, IntroReel.Connected];
        // The arrays are compared by content, so a reel that stood still between the two moments
        // would fail.
        Assert.All(reels, draw => Assert.NotEqual(Pixels(draw, 0.4), Pixels(draw, 1.3)));
    }

    private static int[] Pixels(Action<DrawingContext, Size, double> draw, double seconds)
    {
        using var seen = new RenderTargetBitmap(new PixelSize(320, 200));
        // The context is disposed before the pixels are copied, which completes the drawing.
        using (var context = seen.CreateDrawingContext())
            draw(context, new(320, 200), seconds);
        var pixels = new int[320 * 200];
        // Pinned, so the garbage collector cannot move the array while it is filled through its
        // address. The copy takes 4 bytes a pixel: 1,280 a row and 256,000 in all.
        var held = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        seen.CopyPixels(new PixelRect(seen.PixelSize), held.AddrOfPinnedObject(), pixels.Length * 4, 320 * 4);
        held.Free();
        return pixels;
    }
}
