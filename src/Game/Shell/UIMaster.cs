namespace KEL;

/// <summary>
/// The hub of the legacy screens. Its operations are static, so that the simulation can call them whether or not
/// a screen exists; what views bind to belongs to <see cref="instance"/>.
/// </summary>
public partial class UIMaster : SceneComponent
{
    public static UIMaster? instance { get => field.OrNone(); private set; }

    /// <summary>The popup that the cancel and close operations act on.</summary>
    public static UiPopup? ActivePopup { get => field.OrNone(); set; }

    /// <summary>While true, messages without a pause aren't shown. Who raises it restores its earlier value.</summary>
    public static bool SuppressNoPausePopups { get; set; }

    public static int currentMenuLevel { get; set; } = 1;
    public static string menuLink { get; set; } = "";

    protected override void Created() => instance ??= this;
}
