using System.Numerics;

namespace KEL.Engine;

/// <summary>A scene object with a place in space: x right, y up, z away from a camera that isn't turned.</summary>
public class Node(string name = "", SceneObject? parent = null) : SceneObject(name, parent)
{
    public Vector3 Position { get; set; }
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    public Matrix4x4 Local => Matrix4x4.CreateScale(Scale) * Matrix4x4.CreateFromQuaternion(Rotation) * Matrix4x4.CreateTranslation(Position);

    public Matrix4x4 World => Parent is Node above ? Local * above.World : Local;

    public Vector3 WorldPosition
    {
        get => World.Translation;
        set => Position = Parent is Node above && Matrix4x4.Invert(above.World, out var back) ? Vector3.Transform(value, back) : value;
    }

    public Quaternion WorldRotation
    {
        get => Parent is Node above ? Quaternion.Normalize(above.WorldRotation * Rotation) : Rotation;
        set => Rotation = Parent is Node above ? Quaternion.Normalize(Quaternion.Inverse(above.WorldRotation) * value) : value;
    }

    /// <summary>Degrees about x, y and z; z turns first, y last.</summary>
    public static Quaternion Euler(float x, float y, float z)
    {
        const float Degree = MathF.PI / 180;
        return Quaternion.CreateFromYawPitchRoll(y * Degree, x * Degree, z * Degree);
    }
}
