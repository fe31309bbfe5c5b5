/*
 * Takes drags, touches or a slow wave as targets for lean and height, and moves the figure
 * smoothly towards them. The setters and Frame only write target and targetY; LateFrame brings
 * current and currentY closer to these and hands them to the posing methods. Created finds the
 * figure and its bones, and Started tries the bones once more if that failed. The proxy at the end
 * turns drags and clicks received elsewhere into calls on a SkeletonDragLean.
 */
using System.Numerics;

namespace KEL;

/// <summary>Brings a flat figure to life: it leans after a finger, breathes and sways, crouches and jumps, and waves when tapped.</summary>
public sealed partial class SkeletonDragLean : SceneComponent
{
    public enum InputMode { Manual, Screen, UI, Auto }

    private const float TAU = 6.2831855f, Still = 0.001f;
    private const string Tag = "[SkeletonDragLean] ";

    private Vector2 dragStart;
    /// <summary>
    /// target and targetY are what is asked for, current and currentY what is shown. lastWords
    /// begins at the lowest float so that the first timed message passes.
    /// </summary>
    private float target, current, targetY, currentY, waveTime, waveLength, lastWords = float.MinValue;
    private bool isWaving;

    public ISkeletonAnimation? skeletonAnim { get; set; }
    public ISkeletonAnimation? skeletonGraphic { get; set; }

    /// <summary>
    /// Manual leaves the targets to callers, and UI listens to the drag methods. Screen and Auto
    /// write target anew in each Frame, so a lean set from outside doesn't last there.
    /// </summary>
    public InputMode inputMode { get; set; } = InputMode.Auto;
    public float dragPixelsForFullLean { get; set; } = 200;
    public float dragPixelsForFullVertical { get; set; } = 200;
    // A second.
    public float followSpeed { get; set; } = 18;
    public float returnSpeed { get; set; } = 12;
    public float autoLeanAmount { get; set; } = 0.3f;
    public float autoLeanSpeed { get; set; } = 0.4f;
    public bool debugLogging { get; set; }

    /// <summary>-1 leans to the left, 1 to the right.</summary>
    public void SetDragNormalized(float value) => target = Math.Clamp(value, -1, 1);

    public void SetDragNormalizedXY(float x, float y)
    {
        SetDragNormalized(x);
        SetVerticalNormalized(y);
    }

    /// <summary>-1 crouches, 1 is in the air.</summary>
    public void SetVerticalNormalized(float value) => targetY = Math.Clamp(value, -1, 1);

    public void Release() => (target, targetY) = (0, 0);

    public void PlayDudo()
    {
        // The length is fixed here, 2.6 seconds with the defaults, and a tap during a wave starts
        // it over.
        if (dudoEnabled)
            (isWaving, waveTime, waveLength) = (true, 0, 2 * dudoBlendTime + dudoDuration);
    }

    public void OnBeginDrag(Vector2 pointer)
    {
        if (inputMode == InputMode.UI)
            dragStart = pointer;
    }

    public void OnDrag(Vector2 pointer)
    {
        if (inputMode != InputMode.UI)
            return;
        var way = pointer - dragStart;
        // Measured from where the drag began: 100 pixels of 200 give half a lean. The floor of 1
        // keeps a zero setting from dividing by zero.
        SetDragNormalizedXY(way.X / MathF.Max(dragPixelsForFullLean, 1), way.Y / MathF.Max(dragPixelsForFullVertical, 1));
    }

    public void OnEndDrag(Vector2 pointer)
    {
        if (inputMode == InputMode.UI)
            Release();
    }

    protected override void Created()
    {
        // A figure set by hand goes before the one on the object, and skeletonAnim before
        // skeletonGraphic.
        Figure = skeletonAnim ?? skeletonGraphic ?? Object.Get<ISkeletonAnimation>();
        Tell($"{Object.Name}: skeleton found={Figure is not null}, inputMode={inputMode}");
        CacheBones();
    }

    protected override void Started()
    {
        // The skeleton is null until its data is there, which may be after Created.
        if (HasValidBones || Figure is null)
            return;
        CacheBones();
        Tell($"Start: retried CacheBones, hasValidBones={HasValidBones}");
    }

    protected override void Frame()
    {
        if (inputMode == InputMode.Screen)
        {
            // Only the first touch counts. A touch at three quarters of the width gives 0.5; with
            // none, or one that has just ended, lean and height go back to zero.
            if (Machine.Device.Touches is [var touch, ..] && touch.Phase is not (TouchPhase.Ended or TouchPhase.Canceled))
                SetDragNormalized((touch.Place.X / ScreenWidth - 0.5f) * 2);
            else
                Release();
        }
        if (inputMode != InputMode.Auto)
            return;
        target = autoLeanAmount * Wave(FrameClock.Time, autoLeanSpeed);
        TellNowAndThen(0.5f, $"Auto: target={target:F3}, current={current:F3}");
    }

    protected override void LateFrame()
    {
        if (!HasValidBones)
        {
            TellNowAndThen(1, $"{Object.Name}: not posed, its bones are not valid");
            return;
        }
        // Smoothing comes before posing, so the pose uses this frame's values.
        current = Follow(current, target);
        currentY = Follow(currentY, targetY);
        Pose(FrameClock.Time);
        if (isWaving)
            WaveArm();
        Crouch();
        Figure!.UpdateBones(withPhysics: false);
    }

    private static float ScreenWidth => MathF.Max(Machine.Device.WindowSize.X, 1);

    private static float Wave(float time, float cycles) => MathF.Sin(time * cycles * TAU);

    /// <summary>
    /// Covers a share of the remaining way that depends on the time passed, so the pace is the same
    /// at any frame rate: at speed 18 and 1/60 second it is about 0.26. A target near zero uses
    /// returnSpeed.
    /// </summary>
    private float Follow(float now, float to) =>
        now + (to - now) * Math.Clamp(1 - MathF.Exp(-(MathF.Abs(to) > Still ? followSpeed : returnSpeed) * FrameClock.Delta), 0, 1);

    private void Tell(string words)
    {
        if (debugLogging)
            Log.Info(Tag + words);
    }

    private void TellNowAndThen(float seconds, string words)
    {
        if (!debugLogging || FrameClock.Time - lastWords < seconds)
            return;
        // One clock serves both timed messages, so either can hold back the other.
        lastWords = FrameClock.Time;
        Tell(words);
    }
}

/// <summary>Hands the drags and taps on something else over to a figure.</summary>
public sealed class SkeletonDragLeanUIProxy : SceneComponent
{
    private float dragStart;

    public SkeletonDragLean? target { get => field.OrNone(); set; }
    public float dragPixelsForFullLean { get; set; } = 200;
    public bool tapToDudo { get; set; } = true;

    public void OnBeginDrag(Vector2 pointer)
    {
        dragStart = pointer.X;
        // The proxy steers sideways only, so a new drag ends any crouch or jump asked for before.
        target?.SetVerticalNormalized(0);
    }

    public void OnDrag(Vector2 pointer) => target?.SetDragNormalized((pointer.X - dragStart) / MathF.Max(dragPixelsForFullLean, 1));

    public void OnEndDrag(Vector2 pointer) => target?.Release();

    public void OnPointerClick(Vector2 pointer)
    {
        if (tapToDudo)
            target?.PlayDudo();
    }
}
