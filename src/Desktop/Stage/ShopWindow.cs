namespace KEL.Desktop;

/// <summary>The record shop at night, with the player's newest record in its window.</summary>
public sealed class ShopWindow : Stage
{
    private const double Mirrored = 0.16;

    public ShopWindow()
    {
        (Place, IsAlone) = ("record-shop", true);
        Parts.AddRange([new Actor { Pose = "curious" }, In("cover", Newest()), In("mirror", Newest(Mirrored))]);
    }

    private static Part Newest(double light = 1) => new() { View = "WallCover", Of = OwnRecords.Latest, Opacity = light };
}
