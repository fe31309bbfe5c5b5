/*
 * Plays four years of rest, one at a time, and after each prints table sizes and the top of the
 * American song and album charts, with timing lines from the log in between. It asserts nothing
 * and is there to be read on the console.
 */
namespace KEL.Tests;
public sealed class Scratch
{
    [Fact]
    public void Profile()
    {
        using var career = new TestCareer();
        // Subscribed before the first turn. A line with TURNPROF is printed unless it contains "|
        // 0."; warnings and worse are printed in any case. Long lines are cut at 2500 characters.
        Log.Written += (l, s) => { if ((s.Contains("TURNPROF") && !s.Contains("| 0.")) || l >= LogLevel.Warning) Console.WriteLine(s.Length > 2500 ? s[..2500] : s); };
        for (var y = 0; y < 4; y++)
        {
        TurnTests.Play("Relax", 7 * 52);
        Console.WriteLine(TestCareer.Read<int>("SELECT COUNT(*) FROM Songs") + " songs " + TestCareer.Read<int>("SELECT COUNT(*) FROM Discs") + " eligible " + TestCareer.Read<int>("SELECT COUNT(*) FROM Songs WHERE isChartEligible=1")+ " archived " + TestCareer.Read<int>("SELECT COUNT(*) FROM SongsArchive"));
        foreach (var r in TestCareer.Save.Query<Songs>("SELECT Song, Band, ChartTWUSA, ChartPeakUSA, ChartWkUSA, StreamsLWUSA, Weeks FROM Songs WHERE ChartTWUSA > 0 ORDER BY ChartTWUSA LIMIT 12"))
            Console.WriteLine($"{r.ChartTWUSA} {r.Song} - {r.Band} {r.StreamsLWUSA} wk {r.Weeks}");
        foreach (var r in TestCareer.Save.Query<Discs>("SELECT Title, Artist, ChartTWUSA, ChartPeakUSA, SalesLWUSA, Wks FROM Discs WHERE DiscFormat='Album' AND ChartTWUSA > 0 ORDER BY ChartTWUSA LIMIT 8"))
            Console.WriteLine($"{r.ChartTWUSA} {r.Title} - {r.Artist} {r.SalesLWUSA} wk {r.Wks}");
        }
    }
}
