/*
 * Blends a figure from its present pose and face into another over Duration seconds. Begin lets
 * Moods.React set the final pose, records it as the target, then puts the joints and face weights
 * back to where they were. LateFrame drives Advance, which eases between both records through Show
 * and runs the callback once on the way. The Animator is switched off meanwhile, and Cancel gives
 * it back its former state.
 */
using System.Numerics;

namespace KEL;

/// <summary>Takes a figure from one pose into another while an event is told, face included.</summary>
public sealed class KELEventCharacterReaction : SceneComponent
{
    public const float Duration = 0.38f, RevealDelay = 0.16f;

    private readonly List<(Node Bone, Vector3 FromPlace, Vector3 ToPlace, Quaternion From, Quaternion To)> bones = [];
    private readonly List<(SkinnedRenderer Part, float[] From, float[] To)> face = [];
    private Action? reveal;
    private bool ownsAnimator;
    private float elapsed;

    public bool IsPlaying { get; private set; }

    /// <summary>Who has started a reaction may end it as long as this stays the same.</summary>
    public long OwnershipVersion { get; private set; }

    /// <param name="onReveal">Runs once, when the new face can be read.</param>
    /// <returns>False for a pose that nobody knows.</returns>
    public bool Begin(string pose, Action? onReveal)
    {
        // Ends an earlier reaction first, even if this call then returns false. That also restores
        // the Animator, so ownsAnimator below reads its true state and not the one a running
        // reaction had set.
        Cancel();
        if (Figures.Plan?.Pose(Moods.StanceOf(pose)) is null || Object is not Node { IsShown: true } figure || figure.Get<Animator>() is not { } animator)
            return false;
        var joints = figure.Child("Armature")!.Below<Node>(true).ToArray();
        var before = joints.Select(joint => (joint.Position, joint.Rotation)).ToArray();
        var parts = figure.Below<SkinnedRenderer>(true).Where(part => part.Object.Parent!.Name is "Brows" or "Mouths" or "Irises" or "Lids").ToArray();
        var weights = parts.Select(part => (float[])[.. part.Weights]).ToArray();
        // Props and the active mouth switch here at once; only joints and shape weights are
        // blended afterwards.
        Moods.React(figure, pose);
        foreach (var (joint, from) in joints.Zip(before))
        {
            bones.Add((joint, from.Position, joint.Position, from.Rotation, joint.Rotation));
            (joint.Position, joint.Rotation) = from;
        }
        foreach (var (part, from) in parts.Zip(weights))
        {
            // The target is copied because Show writes into the live Weights array.
            face.Add((part, from, [.. part.Weights]));
            from.CopyTo(part.Weights, 0);
        }
        ownsAnimator = animator.Enabled;
        animator.Enabled = false;
        (reveal, elapsed, IsPlaying) = (onReveal, 0, true);
        return true;
    }

    /// <summary>Ends in the new pose at once; nothing is revealed any more.</summary>
    public void Cancel()
    {
        // Rises even when nothing plays, so a version read before any Begin or Cancel no longer
        // matches.
        OwnershipVersion++;
        reveal = null;
        if (!IsPlaying)
            return;
        Show(1);
        IsPlaying = false;
        bones.Clear();
        face.Clear();
        if (Object.Get<Animator>() is { } animator)
            animator.Enabled = ownsAnimator;
    }

    public void Advance(float seconds)
    {
        if (!IsPlaying)
            return;
        elapsed += seconds;
        var part = Math.Clamp(elapsed / Duration, 0, 1);
        // Eases in and out: a quarter of the time gives about 0.16 of the way, half gives 0.5.
        Show(part * part * (3 - 2 * part));
        if (elapsed >= RevealDelay && reveal is { } tell)
        {
            // Cleared before the call, so a callback that starts another reaction neither runs
            // twice nor wipes out the new one's callback.
            reveal = null;
            tell();
        }
        if (elapsed >= Duration)
            Cancel();
    }

    protected override void LateFrame() => Advance(FrameClock.RealDelta);
    protected override void Disabling() => Cancel();

    private void Show(float amount)
    {
        foreach (var (bone, fromPlace, toPlace, from, to) in bones)
            (bone.Position, bone.Rotation) = (Vector3.Lerp(fromPlace, toPlace, amount), Quaternion.Slerp(from, to, amount));
        foreach (var (part, from, to) in face)
        {
            for (var shape = 0; shape < to.Length; shape++)
                part.Weights[shape] = from[shape] + (to[shape] - from[shape]) * amount;
        }
    }
}
