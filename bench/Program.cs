/*
 * Chooses one bench run from the first argument; with none that is known it measures databases,
 * careers, weeks and the window in a temporary data folder, which goes again even when a measure
 * fails.
 */
using KEL.Bench;

if (args is ["lives", ..])
{
    Lives.Simulate(years: args.Length > 1 ? int.Parse(args[1]) : 2, options: args[Math.Min(args.Length, 2)..]);
    return;
}

if (args is ["ask", var career, ..])
{
    Lives.Ask(career, args[2..]);
    return;
}

if (args is ["compare", ..])
{
    Comparison.Tell(args[1..]);
    return;
}

if (args is ["labels", ..])
{
    Labels.Simulate(years: 5, seed: args.Length > 1 ? int.Parse(args[1]) : 1, only: args[Math.Min(args.Length, 2)..]);
    return;
}

// One figure a line, its name never changing: what a faster or slower game is judged by.
var folder = Directory.CreateTempSubdirectory("backline-bench").FullName;
try
{
    Folders.Data = folder;
    if (args is ["busy", ..])
    {
        Busy.Measure(years: args.Length > 1 ? int.Parse(args[1]) : 10);
        return;
    }
    Databases.Measure();
    Careers.Measure();
    Weeks.Measure();
    Loop.Reset();
    // Needs Weeks.Measure before it, which leaves the aged career in this folder.
    Window.Measure(Weeks.OldCareer);
}
finally
{
    Loop.Reset();
    Directory.Delete(folder, recursive: true);
}
