namespace KEL.Desktop.Tests;

using KEL.Art;

/// <summary>Leaves sheets of covers and portraits in artifacts, for somebody with an eye.</summary>
public class SheetTests
{
    [Fact]
    public void A_hundred_covers_from_the_catalogue()
    {
        var covers = SampleRecords.Covers.Where((_, i) => i % 3 == 0).Take(100).ToArray();
        Assert.Equal(100, covers.Length);
        ContactSheet.Save("covers", 10, 170, [.. covers.AsParallel().AsOrdered().Select(c => ($"{c.Genre}, {c.Format}", Pictures.Cover(c)))]);
    }

    [Fact]
    public void Portraits_of_the_games_acts()
    {
        var acts = SampleRecords.Acts.Where((_, i) => i % 5 == 0).Take(48).ToArray();
        ContactSheet.Save("portraits", 8, 220, [.. acts.AsParallel().AsOrdered().Select(a => ($"{a.Name}, {a.Genre}", Pictures.Portrait(a)))]);
    }
}
