/*
 * Decides after each press whether something went wrong, and keeps the record. Do calls Judge once
 * the press is over; Judge gathers new log lines, queued exceptions and the state of cash, and at
 * times draws the page to see whether it is blank. Findings end in Note, which drops repeats,
 * writes to the found file and fills faults, on which the test's verdict rests. Watch runs beside
 * this on its own thread and reads what Say, Do and Draw leave in doing and doingSince.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Input;
using Avalonia.VisualTree;

namespace KEL.Desktop.Tests;

/// <summary>What is wrong after a press, and what is written about it.</summary>
public sealed partial class Monkey
{
    /// <summary>Milliseconds of this thread's own work; the machine may be busy with others.</summary>
    private const double Slow = 1000;

    /// <summary>
    /// LongestPress is in seconds. A picture with three sampled colours counts as blank, one with
    /// four doesn't.
    /// </summary>
    private const int LongestPress = 240, MostPictures = 60, FewestColours = 4;

    /// <summary>What is noted, and no fault yet: a busy machine is slow, and some covers are meant.</summary>
    private static readonly string[] onlyNoted = ["Slow", "Covered"];

    private readonly string name, folder;
    private readonly StreamWriter found, presses;
    private readonly Dictionary<string, int> told = [];
    private readonly HashSet<string> drawn = [];
    /// <summary>
    /// way starts anew with each career, and Use may still extend its last entry; faults lasts for
    /// the whole run.
    /// </summary>
    private readonly List<string> way = [], faults = [];
    private readonly List<(string What, string Stack)> failures = [];
    private int kept;

    /// <summary>
    /// Call it before acting: the line is flushed at once, so the presses file ends with the press
    /// that hung, and Page() names where it began.
    /// </summary>
    private void Say(string what)
    {
        doing = $"{Page()}/{what}";
        way.Add(what);
        presses.WriteLine($"{count} {doing}");
    }

    /// <summary>A press that never ends is found, too.</summary>
    private void Watch() => new Thread(() =>
    {
        for (; ; Thread.Sleep(1000))
        {
            if (doingSince == 0 || Stopwatch.GetElapsedTime(doingSince).TotalSeconds < LongestPress)
                continue;
            var text = $"HANGS {name} after {count} presses: {doing}\n  {string.Join(" > ", way.TakeLast(15))}";
            found.WriteLine(text);
            Console.Error.WriteLine(text);
            Process.GetCurrentProcess().Kill();
        }
    })
    { IsBackground = true }.Start();

    private void Judge()
    {
        // errors counts the log lines already judged: with 2 judged and 5 in the log, the last
        // three are new.
        foreach (var line in player.Errors.Skip(errors))
            failures.Add(("The log has an error", line));
        errors = player.Errors.Count;
        foreach (var (what, stack) in failures.ToArray())
            Note(what, stack);
        // Draw comes after this, so what the window's handler queues while drawing waits for the
        // next Judge.
        failures.Clear();
        if (!float.IsFinite(Attributes.money))
            Note("Cash is no number", Attributes.money.ToString());
        if (Window.IsVisible && (drawn.Add($"{Page()} {Window.Width}") || count % LookAround == 0))
            Draw();
        if (way.Count > 3000)
            way.RemoveRange(0, 1000);
    }

    private void Covered(Choice picked)
    {
        var place = Center(picked.Control);
        var by = (Window.InputHitTest(place) as Visual)?.GetSelfAndVisualAncestors()
            .Take(5).Select(part => $"{part.GetType().Name}({(part as Control)?.Name})");
        // The key is given because place and size in the text would make the same control look new
        // each time.
        if (Note("Covered", $"{picked.Name} at {place} of {Window.ClientSize}, size {picked.Control.Bounds.Size}, by {string.Join(" in ", by ?? ["nothing"])}", "covered " + picked.Key))
            Keep("covered");
    }

    /// <summary>Drawing may fail, too, and a page mustn't be blank.</summary>
    private void Draw()
    {
        // Do has already stopped its clock, so drawing starts its own, and a hang here is reported
        // as drawing.
        try
        {
            (doing, doingSince) = ("drawing " + Page(), Stopwatch.GetTimestamp());
            if (IsBlank())
            {
                // Something may still be on its way.
                for (var moment = 0; moment < 30; moment++)
                    Step();
                if (IsBlank() && Note("Blank", Page(), "blank " + Page()))
                    Keep("blank");
            }
        }
        catch (Exception failure)
        {
            Note("Drawing failed", failure.ToString());
        }
        doingSince = 0;
    }

    private bool IsBlank()
    {
        Curtain.Lift(Window);
        using var frame = Window.GetLastRenderedFrame();
        if (frame is null)
            return false;
        using var pixels = frame.Lock();
        HashSet<int> colours = [];
        // One pixel in 81 is read: 42 × 91 = 3822 for a picture of 375x812. RowBytes leads to the
        // next row, as rows may be padded; a pixel takes 4 bytes.
        for (var y = 0; y < pixels.Size.Height; y += 9)
        {
            for (var x = 0; x < pixels.Size.Width; x += 9)
                colours.Add(Marshal.ReadInt32(pixels.Address, y * pixels.RowBytes + x * 4));
        }
        return colours.Count < FewestColours;
    }

    private void Keep(string why)
    {
        if (kept++ > MostPictures)
            return;
        Curtain.Lift(Window);
        using var frame = Window.GetLastRenderedFrame();
        frame?.Save(Path.Combine(folder, $"{name}-{count}-{why}.png"), new Avalonia.Media.Imaging.PngBitmapEncoderOptions());
    }

    /// <returns>Whether it is new.</returns>
    private bool Note(string what, string text, string? key = null)
    {
        // Without a key, the first line and the next four stack lines tell findings apart, so the
        // same failure from the same place is one, whatever lies deeper in the stack.
        key ??= what + string.Join('|', text.Split('\n').Where((line, at) => at == 0 || line.Contains(" at ")).Take(5).Select(Plain));
        var times = told[key] = told.GetValueOrDefault(key) + 1;
        if (times > 1)
            return false;
        var note = $"## {what} — {name}, press {count}, {Window.Width}x{Window.Height}, year {GameManager.year} week {GameManager.week}\n{doing}\n  way: {string.Join(" > ", way.TakeLast(25))}\n{text}\n";
        found.WriteLine(note);
        if (!onlyNoted.Contains(what))
            faults.Add(note);
        return true;
    }

    private void Tell()
    {
        var sum = $"{name}: {count} presses, {begun} beginnings, {weeks} weeks, {pages.Count} pages, {known.Values.Count(control => control.Pressed > 0)} of {known.Count} controls";
        Console.WriteLine(sum);
        File.WriteAllText(Path.Combine(folder, $"reached-{name}.txt"), new StringBuilder().AppendLine(sum)
            .AppendJoin('\n', told.OrderByDescending(each => each.Value).Select(each => $"{each.Value}× {each.Key.ReplaceLineEndings(" ")}")).AppendLine()
            .AppendJoin('\n', pages.OrderBy(page => page.Key).Select(page => $"page {page.Key} {page.Value}")).AppendLine()
            .AppendJoin('\n', known.OrderBy(each => each.Key)
                .Select(each => $"control {each.Value.Pressed} {each.Key} -> {string.Join(", ", each.Value.To.Keys)}")).AppendLine().ToString());
    }

    /// <summary>
    /// Step subtracts two readings. 2 s and 500,000,000 ns give 2500 ms; where the clock can't be
    /// read both are 0, so nothing counts as slow.
    /// </summary>
    private static double WorkOfThread() =>
        OperatingSystem.IsLinux() && clock_gettime(3, out var time) == 0 ? time.Seconds * 1000.0 + time.Nanoseconds / 1e6 : 0;

    /// <summary>
    /// The C library fills this by position: seconds must stay first.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Time
    {
        public long Seconds, Nanoseconds;
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out Time time);
}
