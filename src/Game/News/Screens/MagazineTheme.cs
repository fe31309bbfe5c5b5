namespace KEL;

/// <summary>The magazine's own colours: printed on white, or on the night.</summary>
/// <param name="ThemeIcon">Leads to the other one.</param>
public sealed record MagazineTheme(string PageBackground, string PrimaryTextBrush, string BodyTextBrush,
    string MutedTextBrush, string PanelBrush, string ChipBackground, string DividerBrush, string ThemeIcon)
{
    public static readonly MagazineTheme Light = new("#FFFFFF", "#050608", "#1F2937", "#6B7280", "#F3F6FA", "#E8F2FF", "#D1D5DB", "\uf186");
    public static readonly MagazineTheme Dark = new("#050608", "#FFFFFF", "#E8EAEE", "#8C929D", "#101318", "#082A48", "#2A313A", "\uf185");
}
