/*
 * Steps a copy of the active character through the home standing poses, one for each press of the
 * key. Created makes the copy, Frame watches the key, and CycleStandingPose moves the index from
 * which Pose and Picture are worked out. Without an active character or any poses, a press does
 * nothing.
 */
namespace KEL;

/// <summary>Space brings a figure into the next of the poses for home, without choosing it there.</summary>
public sealed class StandingPoseKeyboardCycler : DeveloperTool
{
    private const string CycleKey = "Space";

    private Node? figure;
    /// <summary>
    /// Starting at -1 makes the first press choose pose 0. With three poses the index then runs 0,
    /// 1, 2, 0.
    /// </summary>
    private int currentPoseIndex = -1;

    public string Pose => Poses.ElementAtOrDefault(currentPoseIndex) ?? "";
    public ImageSource? Picture => Pose == "" ? null : FigureBench.Picture(figure, Pose);

    private static string[] Poses => Figures.Plan?.Lists["homeStandingBreathingPoses"] ?? [];

    public void CycleStandingPose()
    {
        if (figure is null || Poses.Length == 0)
            return;
        currentPoseIndex = (currentPoseIndex + 1) % Poses.Length;
        TellImage();
    }

    protected override void Created()
    {
        if (GameManager.ActiveChar is { } player)
        {
            figure = Figures.Copy(player);
            figure.MoveTo(Object);
        }
    }

    protected override void Frame()
    {
        if (Machine.Device.KeyPressed(CycleKey))
            CycleStandingPose();
    }
}
