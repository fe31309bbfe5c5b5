/*
 * Turns the long out and ref parameter lists of Releases into one object. Of rolls a market
 * outcome at random, so two calls with the same arguments can differ. ApplyLabel and the scale
 * methods then change that object in place. Of and ApplyLabel both rely on the platform slots
 * standing in the same order.
 */
namespace KEL;

/// <summary>How far a release can go in one region: the ceilings of its weekly sales and streams.</summary>
public sealed class RegionProjection
{
    public int Sales { get; set; }
    public int Streams { get; set; }

    /// <summary>One ceiling a platform, in the order of <see cref="Market.Platforms"/>.</summary>
    public int[] Platforms { get; private init; } = new int[Market.Platforms.Length];

    public static RegionProjection Of(string place, string format, float genrePop, float genreStream, float reach, float quality, bool player)
    {
        // The separate Ruveveriv free figure is dropped, and reach goes in as labelPromo.
        Releases.GetProjectedSales(out var sales, out var streams, out var ruveveriv, out _, out var zizivEzive, out var dozuradIvudo,
            out var revOdari, out var zorezOruzi, genrePop, genreStream, reach, quality, out var rudido, out var ruvozudaDid, out var dudo,
            place, format, player);
        return new RegionProjection
        {
            Sales = sales,
            Streams = streams,
            Platforms = [ruveveriv, zizivEzive, dozuradIvudo, revOdari, zorezOruzi, rudido, ruvozudaDid, dudo],
        };
    }

    public void ApplyLabel(RecordLabels? label, string region, bool minimumOne, bool isPlayerOwnedLabel)
    {
        // Properties can't be passed by ref, so Sales and Streams go through locals and are
        // written back. p is the Platforms array itself, so its slots change directly; free only
        // fills a parameter that has no slot here.
        var (sales, streams, free, p) = (Sales, Streams, 0, Platforms);
        Releases.ApplyLabelInfluenceMultiplier(label, Regions.Name(region), ref sales, ref streams, ref p[0], ref free, ref p[1], ref p[2],
            ref p[3], ref p[4], ref p[5], ref p[6], ref p[7], minimumOne, isPlayerOwnedLabel);
        (Sales, Streams) = (sales, streams);
    }

    public void ScalePlatforms(Func<int, int> scale)
    {
        for (var i = 0; i < Platforms.Length; i++)
            Platforms[i] = scale(Platforms[i]);
    }

    public void Scale(Func<int, int> scale)
    {
        Sales = scale(Sales);
        Streams = scale(Streams);
        ScalePlatforms(scale);
    }
}
