namespace KEL;

/// <summary>The look of a new product: a colour and a logo. Whatever is chosen shows on it at once.</summary>
public sealed class ProductDesign : UiElement
{
    private const int LogoSide = 1024;

    private static readonly string[] usual = ["1FA8A0", "F5F2FA", "24202E", "FF3D6E", "FF8A00", "FFC247", "7C4DFF", "3D7BFF"];

    /// <summary>What the artist tries on, and its own colour.</summary>
    private static readonly Dictionary<string, string> clothes = new() { ["Shirt"] = "1FA8A0", ["Hoodie"] = "7C4DFF" };

    private readonly string type;

    public ProductDesign(string type, SceneObject screen) : base("Design", screen)
    {
        this.type = type;
        Colours = new UiElement(nameof(Colours), this);
        foreach (var code in usual)
        {
            var swatch = new Swatch(HexColor.Read(code)!.Value, Colours) { Text = "Color " + code };
            swatch.Clicked.Add(() =>
            {
                UIMaster.selectedColor = swatch.Colour;
                changeColor();
            });
        }
        OtherColour = this.AddButton(nameof(OtherColour), "Choose Color", ShowColorPicker);
        LogoButton = this.AddButton(nameof(LogoButton), "Choose a logo", AddLogo);
        Draw();
    }

    /// <summary>Holds a <see cref="Swatch"/> for each of the usual colours.</summary>
    public UiElement Colours { get; }

    public UiButton OtherColour { get; }
    public UiButton LogoButton { get; }

    /// <summary>None until the player chooses one; the product keeps its kind's own.</summary>
    public Rgba? Colour { get; private set => Change(ref field, value); }

    public Picture? Logo
    {
        get;
        set
        {
            Change(ref field, value);
            Draw();
        }
    }

    /// <summary>The record that it holds.</summary>
    public Discs? Album
    {
        get;
        set
        {
            Change(ref field, value);
            Draw();
        }
    }

    /// <summary>As the stores will show it.</summary>
    public ProductLook Look { get; private set => Change(ref field, value); } = null!;

    /// <summary>What the artist wears meanwhile; none for what isn't worn.</summary>
    public Rgba? Cloth { get; private set => Change(ref field, value); }

    public bool HasLongSleeves => type == "Hoodie";

    /// <summary>What the scene shows: the logo on the artist's chest, or the product before them.</summary>
    public Picture? OnChest => Cloth is null ? null : Logo;
    public ProductLook? OnTable => Cloth is null ? Look : null;

    public bool hasLogo => Colour is not null || Logo is not null;

    public void ShowColorPicker() => UIMaster.ShowColorPicker(changeColor);

    public void changeColor()
    {
        Colour = UIMaster.selectedColor;
        foreach (var swatch in Colours.Children.OfType<Swatch>())
            swatch.Set(swatch.Colour == Colour, quietly: true);
        Draw();
    }

    /// <summary>Asks for a picture; it comes back to <see cref="AddProduct.UpdateLogo"/>.</summary>
    public void AddLogo()
    {
        ImageController.CurrImage = ImageController.MerchLogo;
        ImageController.PickImage(LogoSide, null);
    }

    internal void Keep(int product)
    {
        if (Logo is not null)
            ImageController.Keep($"Merch/Logo {product}.png", Pictures.EncodePng(Logo));
        if (Look.Picture?.Picture is { } picture)
            ImageController.Keep(ProductLook.FileOf(product), Pictures.EncodePng(picture));
    }

    private void Draw()
    {
        Cloth = clothes.TryGetValue(type, out var own) ? Colour ?? HexColor.Read(own) : null;
        Look = new ProductLook(ProductLook.Design(type, Colour, Logo)) { Album = ProductLook.HasSleeve(type) && !hasLogo ? Album : null };
        Notify(nameof(OnChest));
        Notify(nameof(OnTable));
    }
}
