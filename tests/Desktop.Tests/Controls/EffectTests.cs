/*
 * Finds the subclasses of ShaderEffect by reflection, compiles the shader embedded for each and
 * compares its uniforms with the names of the effect's settings.
 */
using Avalonia;
using Avalonia.Headless.XUnit;
using SkiaSharp;

namespace KEL.Desktop.Tests;

public class EffectTests
{
    [AvaloniaFact]
    public void Each_effect_has_a_shader_for_all_its_settings()
    {
        var effects = typeof(ShaderEffect).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ShaderEffect))).ToList();
        // A new effect has to raise this number.
        Assert.Equal(15, effects.Count);
        foreach (var type in effects)
        {
            var effect = (ShaderEffect)Activator.CreateInstance(type)!;
            // The last six letters of the class name are cut off, so a GlowEffect would need
            // Effects.Glow.sksl.
            using var file = new StreamReader(type.Assembly.GetManifestResourceStream($"Effects.{type.Name[..^6]}.sksl")!);
            using var shader = SKRuntimeEffect.CreateShader(file.ReadToEnd(), out var errors);
            Assert.True(shader is not null, $"{type.Name}: {errors}");
            Assert.Equal(shader.Uniforms.Order(), effect.Settings().Select(setting => setting.Name).Order());
        }
    }
}
