/*
 * Offers fixed, opaque-by-default colours as red, green and blue shares from 0 to 1, created once
 * and read-only.
 */
namespace KEL;

/// <summary>Colours of chart arrows and their like.</summary>
public static class MyColors
{
    public static Rgba BrightRed { get; } = new(1, 0.2f, 0.2f);
    public static Rgba SoftBlue { get; } = new(0.2f, 0.2f, 1);
    public static Rgba LightGreen { get; } = new(0.399199f, 0.773585f, 0.083927f);
    public static Rgba OrangeRed { get; } = new(0.90566f, 0.254147f, 0.226415f);
}
