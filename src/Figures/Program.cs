/*
 * Calls Muscles.Draw with the resources folder beside the given file, then Workshop.Run, which
 * must leave that file in place to be measured.
 */
using System.Diagnostics;
using KEL.Figures;

if (args.Length == 0)
{
    Console.Error.WriteLine("usage: Backline.Figures <file.zip>");
    return 1;
}
var watch = Stopwatch.StartNew();
Muscles.Draw(Path.Combine(Path.GetDirectoryName(Path.GetFullPath(args[0]))!, "resources"));
Workshop.Run(args[0]);
Console.WriteLine($"Figures: {watch.Elapsed.TotalSeconds:0.0} s, {new FileInfo(args[0]).Length / 1e6:0.0} MB");
return 0;
