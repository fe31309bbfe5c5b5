using System.Diagnostics;
using KEL.Figures;

if (args.Length == 0)
{
    Console.Error.WriteLine("usage: Backline.Figures <folder> [part of a name]");
    return 1;
}
var watch = Stopwatch.StartNew();
long bytes = Workshop.Run(args[0], args.Length > 1 ? args[1] : "");
Console.WriteLine($"figures: {watch.Elapsed.TotalSeconds:0.0} s, {bytes / 1e6:0.0} MB");
return 0;
