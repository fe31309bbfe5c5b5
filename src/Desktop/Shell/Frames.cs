namespace KEL.Desktop;

using System.Diagnostics;
using Avalonia.Threading;
using KEL.Engine;

/// <summary>Runs the game's frames on the window's thread, between its input and its drawing.</summary>
internal sealed class Frames
{
    /// <summary>After a longer pause (a sleeping machine, a file dialog) time goes on as if it had lasted no longer.</summary>
    private const double LongestFrame = 1.0 / 3;

    /// <summary>Frames a second while nobody plays.</summary>
    private const int RestingRate = 30;

    private readonly DispatcherTimer _timer = new(DispatcherPriority.Input);
    private readonly DesktopDevice _device;
    private readonly SoundOut _sound;
    private readonly Thrift _thrift = new();
    private long _last;

    public Frames(DesktopDevice device, SoundOut sound)
    {
        (_device, _sound) = (device, sound);
        _timer.Tick += (_, _) => Next();
    }

    public void Start()
    {
        _last = Stopwatch.GetTimestamp();
        SetRate();
        _timer.Start();
    }

    public void Stop() => _timer.Stop();

    /// <summary>The player did something.</summary>
    public void Wake()
    {
        _thrift.Wake();
        SetRate();
    }

    private void Next()
    {
        var now = Stopwatch.GetTimestamp();
        var passed = Stopwatch.GetElapsedTime(_last, now).TotalSeconds;
        _last = now;
        _device.BeginFrame();
        try
        {
            Loop.Tick(Math.Min(passed, LongestFrame));
        }
        finally
        {
            _device.EndFrame();
        }
        _sound.Feed();
        _thrift.Wait(passed);
        SetRate();
    }

    private void SetRate()
    {
        var rate = _thrift.IsResting && !Loop.IsHurrying ? Math.Min(RestingRate, Loop.TargetFrameRate) : Loop.TargetFrameRate;
        var interval = TimeSpan.FromSeconds(1.0 / Math.Clamp(rate, 1, 240));
        if (_timer.Interval != interval)
            _timer.Interval = interval;
    }
}
