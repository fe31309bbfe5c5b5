/*
 * Checks that a seed repeats the run of Rand and where its bounds lie.
 */
namespace KEL.Tests;

public class RandTests
{
    [Fact]
    public void One_seed_gives_one_run_of_chance()
    {
        Rand.Seed(5);
        // The first bound is included and the second is not, even downwards: 3 to 0 gives 3, 2 or
        // 1.
        int[] first = [.. Enumerable.Range(0, 200).Select(_ => Rand.Int(3, 0))];
        Rand.Seed(5);
        Assert.Equal(first, Enumerable.Range(0, 200).Select(_ => Rand.Int(3, 0)));
        Assert.Equal([1, 2, 3], first.Distinct().Order());
        Assert.Equal(4, Rand.Int(4, 4));
        Assert.All(Enumerable.Range(0, 200), _ => Assert.InRange(Rand.Real(-1, 1), -1, 1));
    }
}
