namespace KEL;

/// <summary>How smooth the edges of figures are.</summary>
public static class KELPortraitAntialiasing
{
    private const string QualityKey = "KEL.Graphics.PortraitQuality";

    /// <summary>1 is high, 0 standard.</summary>
    public static int GraphicQuality => Prefs.Int(QualityKey, 1) > 0 ? 1 : 0;

    public static void SetGraphicQuality(int quality)
    {
        Prefs.Set(QualityKey, quality > 0 ? 1 : 0);
        Prefs.Save();
    }
}
