using System.Reflection;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Rendering.SceneGraph;
using Avalonia.Skia;
using KEL.Engine;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>
/// Changes the picture of whatever lies under it, by the shader of its name. Lengths and places are its own, from its upper left
/// corner. It is drawn anew in each frame, with all below it: for moments, not for whole pages.
/// </summary>
public abstract class ShaderEffect : Control
{
    private static readonly Dictionary<Type, SKRuntimeEffect?> shaders = [];

    protected ShaderEffect() => IsHitTestVisible = false;

    public override void Render(DrawingContext context)
    {
        if (ShaderOf(GetType()) is { } shader)
            context.Custom(new Operation(new Rect(Bounds.Size), shader, Settings()));
        // Drawn alone, what lies below would be seen through the effect's own last picture.
        TopLevel.GetTopLevel(this)?.RequestAnimationFrame(_ => InvalidateVisual());
    }

    /// <summary>None when it can't be compiled: the picture stays as it is.</summary>
    private static SKRuntimeEffect? ShaderOf(Type type)
    {
        if (shaders.TryGetValue(type, out var known))
            return known;
        using var reader = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream($"Effects.{type.Name[..^"Effect".Length]}.sksl")!);
        var shader = SKRuntimeEffect.CreateShader(reader.ReadToEnd(), out var errors);
        if (shader is null)
            Log.Error($"[{type.Name}] {errors}");
        return shaders[type] = shader;
    }

    /// <summary>A setting bears its property's name in the shader, in small letters at its beginning.</summary>
    internal List<(string Name, float[] Value)> Settings() =>
    [
        .. from property in AvaloniaPropertyRegistry.Instance.GetRegistered(this)
           where property.OwnerType == GetType()
           let value = GetValue(property)
           select (NameOf(property.Name), value is Color color ? [color.R / 255f, color.G / 255f, color.B / 255f, color.A / 255f] : new[] { (float)value! })
    ];

    private static string NameOf(string property) => property switch
    {
        "RGBSplit" => "rgbSplit",
        "Mix" => "mix_",  // a word of the language
        _ => char.ToLowerInvariant(property[0]) + property[1..],
    };

    private sealed class Operation(Rect bounds, SKRuntimeEffect shader, List<(string Name, float[] Value)> settings) : ICustomDrawOperation
    {
        public Rect Bounds => bounds;

        public bool HitTest(Point p) => false;

        public bool Equals(ICustomDrawOperation? other) => false;

        public void Dispose()
        {
        }

        public void Render(ImmediateDrawingContext context)
        {
            if (context.TryGetFeature<ISkiaSharpApiLeaseFeature>() is not { } feature)
                return;
            using var lease = feature.Lease();
            var (canvas, area) = (lease.SkCanvas, new SKRect(0, 0, (float)bounds.Width, (float)bounds.Height));
            var place = SKRectI.Ceiling(canvas.TotalMatrix.MapRect(area));
            if (lease.SkSurface is not { } surface || !place.IntersectsWith(canvas.DeviceClipBounds) || !canvas.TotalMatrix.TryInvert(out var back))
                return;
            place.Intersect(surface.Canvas.DeviceClipBounds);
            using var below = surface.Snapshot(place);
            if (below is null)
                return;
            using var picture = below.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp,
                new SKSamplingOptions(SKFilterMode.Linear), back.PreConcat(SKMatrix.CreateTranslation(place.Left, place.Top)));
            using var uniforms = new SKRuntimeEffectUniforms(shader);
            foreach (var (name, value) in settings)
                uniforms[name] = value.Length == 1 ? value[0] : value;
            using var children = new SKRuntimeEffectChildren(shader) { { "image", picture } };
            using var drawn = shader.ToShader(uniforms, children);
            using var paint = new SKPaint { Shader = drawn };
            canvas.DrawRect(area, paint);
        }
    }
}
