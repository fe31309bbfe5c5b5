using System.Collections;
using System.Reflection;

namespace KEL;

/// <summary>
/// Plain data as it is now, with all that it holds. It becomes so again in place, so that whoever holds a part of it goes on
/// with the same part.
/// </summary>
internal sealed class Snapshot
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Func<object, object> copy = typeof(object).GetMethod(nameof(MemberwiseClone), Own)!.CreateDelegate<Func<object, object>>();
    private static readonly Dictionary<Type, Shape> shapes = [];

    private readonly Dictionary<object, object> copies = new(256, ReferenceEqualityComparer.Instance);

    public Snapshot(object data) => Keep(data);

    public void Restore()
    {
        foreach (var (thing, before) in copies)
        {
            if (thing is Array array)
            {
                Array.Copy((Array)before, array, array.Length);
            }
            else
            {
                foreach (var field in ShapeOf(thing.GetType()).Fields)
                    field.SetValue(thing, field.GetValue(before));
            }
        }
    }

    private void Keep(object? thing)
    {
        if (thing is null or string or Delegate || !copies.TryAdd(thing, thing))
            return;
        copies[thing] = copy(thing);
        var shape = ShapeOf(thing.GetType());
        foreach (var part in shape.Parts)
            Keep(part.GetValue(thing));
        if (!shape.HoldsThings)
            return;
        foreach (var one in thing is IDictionary map ? map.Values : (Array)thing)
            Keep(one);
    }

    private static Shape ShapeOf(Type type) => shapes.TryGetValue(type, out var shape) ? shape : shapes[type] = new(type);

    private static bool CanChange(Type type) => !type.IsValueType && type != typeof(string);

    /// <summary>What must be copied of a type, and looked into.</summary>
    private sealed class Shape
    {
        public Shape(Type type)
        {
            for (var level = type; level is not null && !type.IsArray; level = level.BaseType)
                Fields.AddRange(level.GetFields(Own));
            Parts = Fields.FindAll(field => CanChange(field.FieldType));
            HoldsThings = type.IsArray ? CanChange(type.GetElementType()!)
                : type.IsAssignableTo(typeof(IDictionary)) && CanChange(type.GetGenericArguments()[^1]);
        }

        public List<FieldInfo> Fields { get; } = [];
        public List<FieldInfo> Parts { get; }

        /// <summary>A list or table whose entries are things that can change by themselves, not only numbers and texts.</summary>
        public bool HoldsThings { get; }
    }
}
