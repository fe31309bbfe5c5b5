using System.Diagnostics;
using Avalonia.Controls;
using Avalonia.Threading;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>Runs the game's frames on the window's thread, between its input and its drawing.</summary>
internal sealed class Frames
{
    /// <summary>After a longer pause (a sleeping machine, a file dialog) time goes on as if it had lasted no longer.</summary>
    private const double LongestFrame = 1.0 / 3;

    /// <summary>Frames a second while nobody plays.</summary>
    private const int RestingRate = 30;

    private readonly DispatcherTimer timer = new(DispatcherPriority.Input);
    private readonly DesktopDevice device;
    private readonly SoundOut sound;
    private readonly MemoryCleaner memory;
    private long last;

    public Frames(Window window, DesktopDevice device, SoundOut sound)
    {
        (this.device, this.sound, memory) = (device, sound, new MemoryCleaner(window));
        timer.Tick += (_, _) => Go();
    }

    public void Start()
    {
        last = Stopwatch.GetTimestamp();
        SetRate();
        timer.Start();
    }

    public void Stop() => timer.Stop();

    /// <summary>The player did something.</summary>
    public void Wake()
    {
        memory.Wake();
        SetRate();
    }

    /// <summary>A timer whose tick fails never ticks again.</summary>
    private void Go()
    {
        try
        {
            Next();
        }
        catch (Exception fault)
        {
            Log.Fault("A frame failed", fault);
        }
    }

    private void Next()
    {
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(last, now).TotalSeconds;
        last = now;
        device.BeginFrame();
        try
        {
            Loop.Tick(Math.Min(passed, LongestFrame));
        }
        finally
        {
            device.EndFrame();
        }
        sound.Feed();
        memory.Wait(passed);
        SetRate();
    }

    private void SetRate()
    {
        var rate = memory.IsResting && !Loop.IsHurrying ? Math.Min(RestingRate, Loop.TargetFrameRate) : Loop.TargetFrameRate;
        var interval = TimeSpan.FromSeconds(1.0 / Math.Clamp(rate, 1, 240));
        if (timer.Interval != interval)
            timer.Interval = interval;
    }
}
