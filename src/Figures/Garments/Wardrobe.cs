namespace KEL.Figures;

/// <summary>Every garment by the name the wardrobe knows it under.</summary>
internal static class Wardrobe
{
    public const string Men = "clothes_mitems", Women = "clothes_fitems", Any = "props_unisex";

    public static IEnumerable<Item> Items()
    {
        foreach (bool male in new[] { true, false })
        {
            string group = male ? Men : Women, sex = male ? "Male" : "Female";
            yield return new("Shirt1" + sex, group, () => Tops.Tee(male), "DefaultShirt") { Layer = 0.010f };
            yield return new("Pants1" + sex, group, () => Bottoms.Trousers(male), "BlueJeans") { Layer = 0.005f };
            yield return new("Shoes" + sex, group, () => Shoes.Sneakers(male), "SneakerRed", "SneakerSole") { Layer = 0.007f };
        }
    }
}
