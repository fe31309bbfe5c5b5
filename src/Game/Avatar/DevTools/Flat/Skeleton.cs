using System.Numerics;

namespace KEL;

/// <summary>A drawn part: what a slot shows.</summary>
/// <param name="IsRegion">A plain rectangle, which can take another picture.</param>
public sealed record SkeletonAttachment(string Name, bool IsRegion = true)
{
    public Picture? Picture { get; init; }
    public Vector2 Scale { get; init; } = Vector2.One;
}

/// <summary>Parts by slot and name that are put on together.</summary>
public sealed class SkeletonSkin(string name)
{
    public string Name => name;
    public Dictionary<(int Slot, string Name), SkeletonAttachment> Attachments { get; } = [];

    /// <summary>Takes over another skin's parts, in place of those of the same slot and name.</summary>
    public void Add(SkeletonSkin skin)
    {
        foreach (var (place, part) in skin.Attachments)
            Attachments[place] = part;
    }

    public bool Covers(int slot) => Attachments.Keys.Any(place => place.Slot == slot);
}

public sealed class SkeletonSlot(string name, string? setupAttachment = null)
{
    public string Name => name;
    public string? SetupAttachment => setupAttachment;
    public Rgba SetupColor { get; init; } = Rgba.White;
    public Rgba Color { get; set; } = Rgba.White;
    public SkeletonAttachment? Attachment { get; set; }
}

/// <summary>How a bone lies on the one it hangs on; the angle is in degrees.</summary>
public record struct BonePose(float X, float Y, float Rotation, float ScaleX = 1, float ScaleY = 1);

public sealed class SkeletonBone(string name, BonePose setup)
{
    public string Name => name;
    public BonePose Setup { get; } = setup;
    public BonePose Pose { get; set; } = setup;
}

/// <summary>A figure of flat parts on bones.</summary>
public sealed class Skeleton
{
    public List<SkeletonBone> Bones { get; init; } = [];
    public List<SkeletonSlot> Slots { get; init; } = [];
    public List<SkeletonSkin> Skins { get; init; } = [];
    public SkeletonSkin? DefaultSkin { get; init; }
    public SkeletonSkin? Skin { get; set; }

    /// <summary>What all looks begin with.</summary>
    public SkeletonSkin? Template => DefaultSkin ?? FindSkin("default");

    public SkeletonBone? FindBone(string? name) => string.IsNullOrEmpty(name) ? null : Bones.Find(bone => bone.Name == name);
    public SkeletonSkin? FindSkin(string? name) => string.IsNullOrEmpty(name) ? null : Skins.Find(skin => skin.Name == name);
    public SkeletonSlot? FindSlot(string name) => Slots.Find(slot => slot.Name == name);

    public SkeletonAttachment? FindAttachment(SkeletonSlot slot, string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var place = (Slots.IndexOf(slot), name);
        return Skin?.Attachments.GetValueOrDefault(place) ?? DefaultSkin?.Attachments.GetValueOrDefault(place);
    }

    public void SetToSetupPose(SkeletonSlot slot) => (slot.Color, slot.Attachment) = (slot.SetupColor, FindAttachment(slot, slot.SetupAttachment));

    public void Tint(Func<string, bool> which, Rgba color)
    {
        foreach (var slot in Slots)
        {
            if (which(slot.Name))
                slot.Color = color;
        }
    }
}

/// <summary>What draws a skeleton and plays its animations. Whoever brings a flat figure along brings this too.</summary>
public interface ISkeletonAnimation
{
    /// <summary>None while it has no data.</summary>
    Skeleton? Skeleton { get; }

    /// <summary>Makes it ready without touching what plays already.</summary>
    /// <returns>Whether it can be used.</returns>
    bool Prepare();

    bool HasAnimation(string name);
    void Play(int track, string animation, bool loops);

    /// <summary>Puts what plays now onto the skeleton.</summary>
    void ApplyAnimations();

    /// <summary>Works out anew where every bone is.</summary>
    void UpdateBones(bool withPhysics);

    /// <summary>Shows at once what has changed.</summary>
    void RefreshMesh();

    /// <summary>The same part with another picture, in that picture's size; none where nothing can draw it.</summary>
    SkeletonAttachment? WithPicture(SkeletonAttachment part, Picture picture);
}

/// <summary>Eyes that close now and then.</summary>
internal static class SkeletonBlinking
{
    public const string AnimationName = "Blink1";

    public static System.Collections.IEnumerator Run(Func<ISkeletonAnimation?> figure, Func<int> track, Action? blinked = null)
    {
        while (true)
        {
            // How long somebody is looked at costs the career no chance.
            yield return Wait.Seconds(float.Lerp(2.5f, 6, Random.Shared.NextSingle()));
            if (figure() is not { } seen || !seen.Prepare() || !seen.HasAnimation(AnimationName))
                continue;
            seen.Play(track(), AnimationName, loops: false);
            blinked?.Invoke();
        }
    }
}
