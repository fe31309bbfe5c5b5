/*
 * Plays the game by random input until time runs out, or follows the steps given in WAY, and then
 * fails if a fault was noted. No_press_fails starts the watch, calls Begin for a career and sends
 * each turn through Do, which numbers it, times it, catches what it throws and hands over to
 * Judge. Once throws the dice for a key, the wheel, a size, weeks of rest, an errand or a control
 * to touch. The choices here draw on one seeded random, so an added, dropped or reordered draw
 * changes the presses after it.
 */
using System.Diagnostics;
using System.Reflection;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless;
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Threading;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>
/// Presses whatever can be pressed, at random, and fails with the presses that led to a fault. It runs only when asked for:
/// <code>SEED=7 MINUTES=10 dotnet test tests/Desktop.Tests --filter Monkey -- xUnit.Explicit=only</code>
/// The same seed presses the same, as far as pictures come in time. KIND says in which career (<see cref="Kind"/>; else the seed does), CAREER names a data
/// folder with another one, SIZE=1280x800 keeps the window as it is. WAY="World>Charts>[Escape]" presses only that. In artifacts/monkey lie every press
/// (presses-*.txt), what was found (found-*.txt) and what was reached (reached-*.txt).
/// </summary>
public sealed partial class Monkey
{
    /// <summary>
    /// Judge draws at least at every 40th press while the window is visible; more than 40 presses
    /// in a row without a running game lead to a new career.
    /// </summary>
    private const int LookAround = 40, MostAtStart = 40;

    /// <summary>
    /// The order matters: Begin takes one of the first three, and Once reaches the last, the
    /// dearest to draw, in only 1 of 15 changes of size (1/3 × 1/5).
    /// </summary>
    private static readonly (double Width, double Height)[] sizes = [(375, 812), (1049, 656), (1280, 800), (1920, 1080), (3840, 2160)];
    private static readonly string[] texts =
    [
        "", " ", "0", "-1", "1", "7", "100", "1e9", "NaN", "2147483648", "99999999999999999999999", "3.5", "1,000",
        "'; DROP TABLE Songs; --", "\"{0}\" %s <b>x</b> [i]", "Ünïcødé 漢字 مرحبا שלום", "👩‍👩‍👧‍👦🎸🏳️‍🌈",
        "\r\n", "\\", "../../x", new string('W', 300), "Mara Quill", "The Beginning", "a@b.c", "NULL",
    ];
    /// <summary>
    /// Escape and Tab stand twice, so each comes up 2 times in 14.
    /// </summary>
    private static readonly Key[] keys =
        [Key.Escape, Key.Escape, Key.Enter, Key.Tab, Key.Tab, Key.Space, Key.Up, Key.Down, Key.Left, Key.Right, Key.PageDown, Key.End, Key.Delete, Key.Back];

    /// <summary>Doors that chance hardly ever finds, as whoever is there has to do much first.</summary>
    private static readonly string[][] errands =
    [
        ["World", "Start Your Own Label"], ["World", "Paid promotion"], ["World", "Record Labels"], ["World", "Festivals"], ["World", "Football League"],
        ["Plan your week", "Go on Tour", "Book Tour with Zuvadavazi"], ["Plan your week", "Record & Release", "Remaster"],
        ["Plan your week", "Record & Release", "Demo"], ["Manage Your Label", "Artists"], ["Manage Your Label", "Scout artists"],
    ];

    private readonly int seed = int.Parse(Setting("SEED") ?? "1");
    private readonly string? career = Setting("CAREER"), size = Setting("SIZE");
    private readonly Kind kind;
    private readonly Random random;

    /// <summary>
    /// Null until the first Begin, which is why that one asks before disposing.
    /// </summary>
    private Player player = null!;
    /// <summary>
    /// atStart counts presses in a row without a running game; errors belongs to the present
    /// player's log and goes back to 0 with a new one.
    /// </summary>
    private int errors, count, atStart, weeks, begun;
    private string doing = "";
    /// <summary>
    /// A Stopwatch timestamp, or 0 while nothing is timed. Whoever sets it must put it back to 0,
    /// else Watch ends the run after LongestPress.
    /// </summary>
    private long doingSince;

    public Monkey()
    {
        random = new Random(seed);
        var kinds = Enum.GetValues<Kind>();
        // Without KIND the seed chooses: 7 % 4 = 3 is Star.
        kind = Setting("KIND") is { } wanted ? Enum.Parse<Kind>(wanted, ignoreCase: true) : kinds[seed % kinds.Length];
        // Names the reports: "Star-7", or "old-7" for a CAREER of "/data/old/". A second run with
        // the same name overwrites the text files of the first.
        name = $"{(career is null ? kind : Path.GetFileName(career.TrimEnd('/')))}-{seed}";
        folder = Directory.CreateDirectory(Path.Combine(TestWindow.Root, "artifacts/monkey")).FullName;
        found = new(Path.Combine(folder, $"found-{name}.txt")) { AutoFlush = true };
        presses = new(Path.Combine(folder, $"presses-{name}.txt")) { AutoFlush = true };
    }

    /// <summary>The careers it begins.</summary>
    private enum Kind
    {
        /// <summary>A soloist in the first week.</summary>
        New,
        /// <summary>With three others.</summary>
        Band,
        /// <summary>With a band, records, songs, a manager and money for everything that waits for them: a label, tours, remasters, paid promotion.</summary>
        Known,
        /// <summary>Wanted by a festival and by the league.</summary>
        Star,
    }

    /// <summary>
    /// Begin replaces the player, so ask for this anew rather than keep a window across careers.
    /// </summary>
    private MainWindow Window => player.Window;

    [AvaloniaFact(Explicit = true)]
    public void No_press_fails()
    {
        // As in the game: the window goes on, and the log tells.
        Dispatcher.UIThread.UnhandledException += (_, failure) =>
        {
            failures.Add(("The window failed", failure.Exception.ToString()));
            failure.Handled = true;
        };
        Watch();
        // Begin runs outside Do: what it throws, save from leaving the old career, ends the test,
        // and Watch doesn't time it.
        Begin();
        if (Setting("WAY") is { } way)
        {
            Follow(way);
        }
        else
        {
            // The time is looked at between presses only, so the last one may run over. MINUTES
            // may be a fraction.
            for (var end = DateTime.Now.AddMinutes(double.Parse(Setting("MINUTES") ?? "10")); DateTime.Now < end;)
            {
                Do(Once);
                if (!Window.IsVisible || atStart > MostAtStart)
                    Begin();
            }
        }
        // Comes before the verdict, so that a failing run leaves its summary, too.
        Tell();
        player.Dispose();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>
    /// A variable that is set but empty counts as not set.
    /// </summary>
    private static string? Setting(string name) => Environment.GetEnvironmentVariable(name) is { Length: > 0 } text ? text : null;

    private void Begin()
    {
        begun++;
        try
        {
            // The old player goes before the new one is made, as both reset the same Loop and
            // change Folders.Data. A failure is noted with the old way, which is cleared only
            // afterwards.
            player?.Dispose();
        }
        catch (Exception failure)
        {
            Note("Leaving failed", failure.ToString());
        }
        way.Clear();
        // With SIZE nothing is drawn from random here, so the same seed then presses differently.
        var (width, height) = size is null ? sizes[random.Next(3)] : Size(size);
        way.Add($"[{width}x{height}]");
        player = new Player(width, height, career);
        // One pixel for each unit, so pictures have the size that their notes name.
        Window.SetRenderScaling(1);
        (errors, atStart) = (0, 0);
        // A data folder with a career to go on with offers "Play On"; otherwise a new one is
        // started.
        if (player.Sees("Play On"))
            player.Press("Play On");
        else
            player.StartCareer();
        player.WaitFor(() => GameManager.isGameActive && player.Sees("Settings"), "home");
        if (career is null)
            Loop.Call(GivePast);
        player.Rest();
    }

    /// <summary>
    /// Adds up by kind: New gets nothing, Band the band alone, Known band, fame and means, Star
    /// fame and means without a band, but with the invitations.
    /// </summary>
    private void GivePast()
    {
        if (kind is Kind.Band or Kind.Known)
            Given.Band();
        if (kind is Kind.Known or Kind.Star)
        {
            Given.Fame(kind == Kind.Star ? 95 : 60);
            Attributes.AddArtistHype(null, 90);
            (Attributes.money, LevelsManager.LevelValue) = (200_000_000, 8);
            Given.Manager();
            Given.Songs("Paper Lanterns", "Window Seat", "Neon Tide", "Good Morning, Glass City", "Half a Map", "Salt on the Stairs");
            foreach (var title in new[] { "Late Trains", "The Quiet Floor", "Borrowed Coats" })
                Given.Single(title);
        }
        if (kind == Kind.Star)
            Invite();
    }

    /// <summary>A festival wants the player this week, and the league for this year's halftime show.</summary>
    private static void Invite()
    {
        DavevErizezuvFootballGameManager.ApplyNplRelationshipDelta(80);
        // These statements hang together by the last row's id: the preparation refers to the
        // history row just written, and the dialog is launched for the preparation. An insert put
        // between them would break the chain.
        Db.Execute("INSERT INTO DavevErizezuvFootballGameHistory (InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Role, ResponseStatus, Accepted) VALUES (1, ?, 6, 7, '', 'Headliner', 'Accept', 1)", GameManager.year);
        Db.Execute("INSERT INTO DavevErizezuvFootballGamePreparation (HistoryID, InviteRowId, GameYear, GameWeek, GameDay, EventDateIso, Status) VALUES (last_insert_rowid(), 1, ?, 6, 7, '', 'Pending')", GameManager.year);
        DavevErizezuvFootballGameManager.LaunchPreparationDialog((int)Db.getLastInsertRowId());
        var festival = FestivalDatabaseHelper.GetActiveFestivals()[0];
        // If the first active festival has no edition this year, only the league's invitation
        // remains.
        if (FestivalDatabaseHelper.GetFestivalInstanceByFestivalIdAndYear(festival.FestivalID, GameManager.year) is not { InstanceID: var id })
            return;
        // Eleven days from a Monday is the Friday of the next week. The festival ends two days
        // later and was announced 60 days before it starts, so 49 days ago.
        var friday = GameCalendar.Today.AddDays(11);
        Db.Execute("UPDATE FestivalInstances SET AnnouncementDate = ?, StartDate = ?, EndDate = ? WHERE InstanceID = ?",
            $"{friday.AddDays(-60):yyyy-MM-dd}", $"{friday:yyyy-MM-dd}", $"{friday.AddDays(2):yyyy-MM-dd}", id);
        // Read after the update, so that the invitation is made from the new dates.
        var edition = FestivalDatabaseHelper.GetFestivalInstanceById(id)!;
        FestivalManager.CreatePlayerInvite(edition, festival,
            FestivalDatabaseHelper.GetFestivalLineupSlots(festival.FestivalID).First(slot => slot.IsHeadliner));
        FestivalManager.ProcessGradualSlotFillingForInstance(edition);
    }

    /// <summary>
    /// "1280x800" gives (1280, 800); text without an "x" throws.
    /// </summary>
    private static (double Width, double Height) Size(string text) => (double.Parse(text.Split('x')[0]), double.Parse(text.Split('x')[1]));

    private void Do(Action work)
    {
        // Counted before the work, so that Say and Note give this press its own number.
        count++;
        (doing, doingSince) = ("", Stopwatch.GetTimestamp());
        try
        {
            work();
        }
        catch (TargetInvocationException failure)
        {
            // Player.Feel calls the window by reflection, which wraps what fails; the inner
            // exception has the stack that tells faults apart.
            failures.Add(("The press failed", failure.InnerException!.ToString()));
        }
        catch (Exception failure)
        {
            failures.Add(("The press failed", failure.ToString()));
        }
        // Stopped before Judge, whose drawing is timed by itself.
        doingSince = 0;
        Judge();
    }

    private void Once()
    {
        atStart = GameManager.isGameActive ? 0 : atStart + 1;
        // While days pass, what they bring is awaited.
        if (GameManager.currentState == GameManager.State.Loading && GameManager.isGameActive && !HasCard() && random.Next(10) > 0)
        {
            // Ten steps are a second of play. Two times in three nothing is pressed after them, so
            // about 60 % of such turns (0.9 × 2/3) only wait.
            for (var moment = 0; moment < 10; moment++)
                Step();
            if (random.Next(3) > 0)
                return;
        }

        // Of 100: 2 change the size, 6 strike a key, 3 turn the wheel, 15 live or go, 74 touch.
        // Where a branch's condition fails, its share falls to a later one: with SIZE the first 2
        // become keys, and away from home 11 to 25 become touches with isAny.
        var dice = random.Next(100);
        if (dice < 2 && size is null)
            Resize(sizes[random.Next(random.Next(3) == 0 ? sizes.Length : sizes.Length - 1)]);
        else if (dice < 8)
            Strike(keys[random.Next(keys.Length)]);
        else if (dice < 11)
            Wheel();
        else if (dice < 26 && Page().StartsWith("HomeScreen") && GameManager.currentState == GameManager.State.Running)
            LiveOrGo(isLiving: dice < 16);
        else
            Touch(isAny: dice < 28);
    }

    /// <summary>Presses only this; a step in brackets is a key, a size or a number of weeks.</summary>
    private void Follow(string wanted)
    {
        foreach (var step in wanted.Split('>', StringSplitOptions.TrimEntries))
        {
            // Each step is a press of its own, so one that fails is noted and the next is still
            // tried.
            Do(() =>
            {
                if (step[0] != '[')
                {
                    Say(step);
                    player.Press(step);
                    Settle();
                }
                else if (step.EndsWith(" weeks]"))
                {
                    // " weeks]" has seven characters, so "[3 weeks]" leaves "3". This must be
                    // asked before the size, which also begins with a digit.
                    Live(int.Parse(step[1..^7]));
                }
                else if (char.IsDigit(step[1]))
                {
                    Resize(Size(step[1..^1]));
                }
                else
                {
                    Strike(Enum.Parse<Key>(step[1..^1]));
                }
            });
            Console.WriteLine($"{step} -> {Page()} {string.Join(", ", told.Keys)}");
        }
        player.Save("monkey");
    }

    private void Resize((double Width, double Height) size)
    {
        Say($"[{size.Width}x{size.Height}]");
        (Window.Width, Window.Height) = size;
        Settle();
    }

    private void Strike(Key key)
    {
        // Adds an entry of its own to way, which matters to Use.
        Say($"[{key}]");
        Window.KeyPress(key, RawInputModifiers.None, PhysicalKey.None, null);
        Window.KeyRelease(key, RawInputModifiers.None, PhysicalKey.None, null);
        Settle();
    }

    private void Wheel()
    {
        // Place first, then direction: the same seed needs the draws in this order.
        var (place, turns) = (new Point(random.NextDouble() * Window.Width, random.NextDouble() * Window.Height), random.Next(2) == 0 ? -8 : 8);
        Say($"[wheel {place.X:0},{place.Y:0} {turns}]");
        Window.MouseWheel(place, new Vector(0, turns));
        Settle();
    }

    private void LiveOrGo(bool isLiving)
    {
        if (isLiving)
        {
            // One to five weeks, as the upper bound is left out.
            Live(random.Next(1, 6));
            return;
        }
        foreach (var step in errands[random.Next(errands.Length)])
        {
            // Looked for anew at each step, since the step before may have changed the page. The
            // caption must match exactly; when a door is missing or can't be hit, the errand ends
            // there and chance goes on from that page.
            var door = Window.GetVisualDescendants().OfType<Control>().FirstOrDefault(control => CanBePressed(control) && Caption(control) == step);
            door?.BringIntoView();
            Step();
            if (door is null || Aim(door) is not { } place)
                return;
            Say(step);
            Click(place);
            Settle();
        }
    }

    /// <summary>
    /// count is the number of weeks here and hides the field that counts presses. weeks grows only
    /// if they passed without an exception.
    /// </summary>
    private void Live(int count)
    {
        Say($"[{count} weeks]");
        player.PlayWeeks(count);
        weeks += count;
    }

    private void Touch(bool isAny)
    {
        var page = Page();
        if (Choose(page, isAny) is not { } picked)
        {
            Say("[nothing to press]");
            for (var moment = 0; moment < 10; moment++)
                Step();
            return;
        }
        Say(picked.Name);
        // Scrolling moves the control, so it is aimed at only after a step has laid the page out
        // and drawn it.
        picked.Control.BringIntoView();
        Step();
        player.Consider();
        if (Aim(picked.Control) is not { } place)
        {
            // Something may still be on its way over it.
            for (var moment = 0; moment < 8 && IsThere(picked.Control); moment++)
                Step();
            // A control or page that went away while waiting is no finding; only one that is still
            // there and can't be hit is noted as covered.
            if (!IsThere(picked.Control) || Page() != page)
                return;
            if (Aim(picked.Control) is not { } later)
            {
                Covered(picked);
                return;
            }
            place = later;
        }
        Use(picked.Control, place);
        Settle();
        // Page() is asked again after settling, so Learn gets the page the press led to, while
        // picked was chosen on the one before.
        Learn(picked, Page());
    }

    private void Use(Control control, Point place)
    {
        switch (control)
        {
            case TextBox box:
                Click(place);
                box.SelectAll();
                var text = texts[random.Next(texts.Length)];
                // Must come before Strike, which appends an entry and would then receive the text.
                // Only way has what was typed; Say has already written the presses file's line.
                way[^1] += $"=\"{(text.Length > 30 ? text[..30] + "…" : text)}\"";
                if (text == "")
                    Strike(Key.Delete);
                else
                    Window.KeyTextInput(text);
                if (random.Next(3) == 0)
                    Strike(Key.Enter);
                break;
            case Slider or SignaturePad or KELDressingRoomInput or WaveformStrip:
                // Drags to a random spot of the control in four equal moves: from 100 to 180 the
                // pointer passes 120, 140 and 160 and lands on 180.
                var share = (X: random.NextDouble(), Y: random.NextDouble());
                var to = control.TranslatePoint(new Point(control.Bounds.Width * share.X, control.Bounds.Height * share.Y), Window)!.Value;
                way[^1] += $"={share.X:0.00},{share.Y:0.00}";
                player.Feel("MouseDown", place, MouseButton.Left, RawInputModifiers.None);
                for (var part = 1; part <= 4; part++)
                    player.Feel("MouseMove", place + (to - place) * part / 4, RawInputModifiers.None);
                player.Feel("MouseUp", to, MouseButton.Left, RawInputModifiers.None);
                break;
            default:
                Click(place);
                // As fast as an impatient hand.
                if (random.Next(12) == 0)
                {
                    way[^1] += "×2";
                    Click(place);
                }
                break;
        }
        // Takes the pointer off the control, so that hovering doesn't colour what comes next.
        player.Feel("MouseMove", new Point(1, 1), RawInputModifiers.None);
    }

    /// <summary>
    /// Unlike the player's own Click it doesn't consider first, so two in a row come with no frame
    /// between them.
    /// </summary>
    private void Click(Point place)
    {
        player.Feel("MouseDown", place, MouseButton.Left, RawInputModifiers.None);
        player.Feel("MouseUp", place, MouseButton.Left, RawInputModifiers.None);
    }

    /// <summary>
    /// Six tenths of a second of play. Only the last two steps are drawn, which saves time yet
    /// leaves a fresh picture for the next hit test.
    /// </summary>
    private void Settle()
    {
        for (var moment = 1; moment <= 6; moment++)
            Step(isSeen: moment > 4);
    }

    private void Step(bool isSeen = true)
    {
        var before = WorkOfThread();
        // Asked before the step, which may itself end the loading: a slow step that began while
        // days passed isn't noted.
        var isPlaying = GameManager.currentState == GameManager.State.Loading;
        player.Look(isSeen);
        // The key is the press, not the time taken, so the same slow press is written down once.
        if (WorkOfThread() - before is > Slow and var took && !isPlaying && GameManager.isGameActive)
            Note("Slow", $"{took:0} ms", "slow " + Plain(doing));
    }
}
