/*
 * Declares the settings of the shader effects; the work is done in ShaderEffect. Its Settings
 * collects the properties registered with the effect's own class and passes each to the shader as
 * a uniform of the same name with a small first letter, so LineSpacing becomes lineSpacing. A
 * property must therefore be a float or a Color, and the shader must declare its name. Nothing
 * here asks for a repaint, because ShaderEffect.Render does so for each frame and reads the values
 * anew. No range is checked on the way.
 */
using Avalonia;
using Avalonia.Media;

namespace KEL.Desktop;

/// <summary>Pulls the colours apart.</summary>
public sealed class ChromaticAberrationEffect : ShaderEffect
{
    /// <summary>
    /// At 0 the work is still done: Render copies the picture below and runs the shader whatever
    /// the amount. To save it, hide the control.
    /// </summary>
    public static readonly StyledProperty<float> AmountProperty = AvaloniaProperty.Register<ChromaticAberrationEffect, float>(nameof(Amount), 0);

    /// <summary>
    /// Only a wrapper, like the other accessors here. Styles, bindings and animations set the
    /// property directly, so logic added to a setter would be passed by.
    /// </summary>
    public float Amount { get => GetValue(AmountProperty); set => SetValue(AmountProperty, value); }
}

/// <summary>An old screen: lines, darker towards the edges.</summary>
public sealed class CRTScanlinesEffect : ShaderEffect
{
    public static readonly StyledProperty<float> LineSpacingProperty = AvaloniaProperty.Register<CRTScanlinesEffect, float>(nameof(LineSpacing), 2);
    public static readonly StyledProperty<float> LineStrengthProperty = AvaloniaProperty.Register<CRTScanlinesEffect, float>(nameof(LineStrength), 0.2f);
    /// <summary>
    /// Shaders are given no clock, only these settings. Lines that should move need someone to
    /// change this value over time.
    /// </summary>
    public static readonly StyledProperty<float> PhaseProperty = AvaloniaProperty.Register<CRTScanlinesEffect, float>(nameof(Phase), 0);
    /// <summary>
    /// CenterX and CenterY are two separate floats in the shader, counted from the control's upper
    /// left corner. The defaults are fixed and do not follow the size: in a control 400 wide the
    /// middle is 200 and has to be set, as EffectPreview does under these very names.
    /// </summary>
    public static readonly StyledProperty<float> CenterXProperty = AvaloniaProperty.Register<CRTScanlinesEffect, float>(nameof(CenterX), 540);
    public static readonly StyledProperty<float> CenterYProperty = AvaloniaProperty.Register<CRTScanlinesEffect, float>(nameof(CenterY), 960);
    /// <summary>
    /// EffectPreview sets this to half its width, for this class and VignetteEffect only.
    /// </summary>
    public static readonly StyledProperty<float> RadiusProperty = AvaloniaProperty.Register<CRTScanlinesEffect, float>(nameof(Radius), 800);
    public static readonly StyledProperty<float> VignetteProperty = AvaloniaProperty.Register<CRTScanlinesEffect, float>(nameof(Vignette), 0.35f);

    public float LineSpacing { get => GetValue(LineSpacingProperty); set => SetValue(LineSpacingProperty, value); }
    public float LineStrength { get => GetValue(LineStrengthProperty); set => SetValue(LineStrengthProperty, value); }
    public float Phase { get => GetValue(PhaseProperty); set => SetValue(PhaseProperty, value); }
    public float CenterX { get => GetValue(CenterXProperty); set => SetValue(CenterXProperty, value); }
    public float CenterY { get => GetValue(CenterYProperty); set => SetValue(CenterYProperty, value); }
    public float Radius { get => GetValue(RadiusProperty); set => SetValue(RadiusProperty, value); }
    public float Vignette { get => GetValue(VignetteProperty); set => SetValue(VignetteProperty, value); }
}

/// <summary>Blurs one way; the angle in degrees.</summary>
public sealed class DirectionalBlurEffect : ShaderEffect
{
    /// <summary>
    /// Passed on in degrees as it stands: 90 arrives as 90, not as 1.57, so turning it into radians
    /// is left to the shader.
    /// </summary>
    public static readonly StyledProperty<float> AngleProperty = AvaloniaProperty.Register<DirectionalBlurEffect, float>(nameof(Angle), 0);
    /// <summary>
    /// Registered anew although other effects have a Radius too. Shared through AddOwner it would
    /// keep the first class as its OwnerType, and Settings would leave it out.
    /// </summary>
    public static readonly StyledProperty<float> RadiusProperty = AvaloniaProperty.Register<DirectionalBlurEffect, float>(nameof(Radius), 0);

    public float Angle { get => GetValue(AngleProperty); set => SetValue(AngleProperty, value); }
    public float Radius { get => GetValue(RadiusProperty); set => SetValue(RadiusProperty, value); }
}

/// <summary>Dark becomes one colour, light another.</summary>
public sealed class DuotoneEffect : ShaderEffect
{
    /// <summary>
    /// Colours arrive as four floats from 0 to 1 in the order red, green, blue, alpha. Six digits
    /// mean full alpha, so this one is 0, 0, 0, 1.
    /// </summary>
    public static readonly StyledProperty<Color> ColorAProperty =
        AvaloniaProperty.Register<DuotoneEffect, Color>(nameof(ColorA), Avalonia.Media.Color.Parse("#000000"));
    public static readonly StyledProperty<Color> ColorBProperty =
        AvaloniaProperty.Register<DuotoneEffect, Color>(nameof(ColorB), Avalonia.Media.Color.Parse("#FFFFFF"));
    /// <summary>
    /// Reaches the shader as mix_, since mix is a function of the shader language. NameOf holds
    /// that exception by the name "Mix", so renaming the property means changing it there too.
    /// </summary>
    public static readonly StyledProperty<float> MixProperty = AvaloniaProperty.Register<DuotoneEffect, float>(nameof(Mix), 1);

    public Color ColorA { get => GetValue(ColorAProperty); set => SetValue(ColorAProperty, value); }
    public Color ColorB { get => GetValue(ColorBProperty); set => SetValue(ColorBProperty, value); }
    public float Mix { get => GetValue(MixProperty); set => SetValue(MixProperty, value); }
}

/// <summary>Edges glow.</summary>
public sealed class EdgeGlowEffect : ShaderEffect
{
    /// <summary>
    /// A length in the control's own units, like the radii and centres, and so independent of the
    /// screen's scaling.
    /// </summary>
    public static readonly StyledProperty<float> ThicknessProperty = AvaloniaProperty.Register<EdgeGlowEffect, float>(nameof(Thickness), 1);
    public static readonly StyledProperty<float> StrengthProperty = AvaloniaProperty.Register<EdgeGlowEffect, float>(nameof(Strength), 2);
    public static readonly StyledProperty<float> ThresholdProperty = AvaloniaProperty.Register<EdgeGlowEffect, float>(nameof(Threshold), 0.1f);
    /// <summary>
    /// The alpha is passed beside the colour and not multiplied into it: #80FF0000 arrives as about
    /// 1, 0, 0, 0.5.
    /// </summary>
    public static readonly StyledProperty<Color> GlowColorProperty =
        AvaloniaProperty.Register<EdgeGlowEffect, Color>(nameof(GlowColor), Avalonia.Media.Color.Parse("#FFFFFF"));

    public float Thickness { get => GetValue(ThicknessProperty); set => SetValue(ThicknessProperty, value); }
    public float Strength { get => GetValue(StrengthProperty); set => SetValue(StrengthProperty, value); }
    public float Threshold { get => GetValue(ThresholdProperty); set => SetValue(ThresholdProperty, value); }
    public Color GlowColor { get => GetValue(GlowColorProperty); set => SetValue(GlowColorProperty, value); }
}

/// <summary>Frosted glass that fades in from its start to its end, measured from the top.</summary>
public sealed class GlassBlurGradientEffect : ShaderEffect
{
    /// <summary>
    /// EffectPreview leaves this Radius alone, so a preview shows the default of 12.
    /// </summary>
    public static readonly StyledProperty<float> RadiusProperty = AvaloniaProperty.Register<GlassBlurGradientEffect, float>(nameof(Radius), 12);
    public static readonly StyledProperty<float> MaskStartProperty = AvaloniaProperty.Register<GlassBlurGradientEffect, float>(nameof(MaskStart), 0);
    /// <summary>
    /// Where the fade ends, from the top edge. It does not follow the height: a control 200 high
    /// holds only the first half of the way from 0 to 400. EffectPreview sets it to the full
    /// height.
    /// </summary>
    public static readonly StyledProperty<float> MaskEndProperty = AvaloniaProperty.Register<GlassBlurGradientEffect, float>(nameof(MaskEnd), 400);
    public static readonly StyledProperty<float> SaturationProperty = AvaloniaProperty.Register<GlassBlurGradientEffect, float>(nameof(Saturation), 1.1f);
    public static readonly StyledProperty<float> BrightnessProperty = AvaloniaProperty.Register<GlassBlurGradientEffect, float>(nameof(Brightness), 1);
    /// <summary>
    /// With eight digits the alpha comes first: 66 is 102 of 255, so the shader gets 1, 1, 1, 0.4.
    /// </summary>
    public static readonly StyledProperty<Color> TintColorProperty =
        AvaloniaProperty.Register<GlassBlurGradientEffect, Color>(nameof(TintColor), Avalonia.Media.Color.Parse("#66FFFFFF"));
    public static readonly StyledProperty<float> NoiseProperty = AvaloniaProperty.Register<GlassBlurGradientEffect, float>(nameof(Noise), 0);

    public float Radius { get => GetValue(RadiusProperty); set => SetValue(RadiusProperty, value); }
    public float MaskStart { get => GetValue(MaskStartProperty); set => SetValue(MaskStartProperty, value); }
    public float MaskEnd { get => GetValue(MaskEndProperty); set => SetValue(MaskEndProperty, value); }
    public float Saturation { get => GetValue(SaturationProperty); set => SetValue(SaturationProperty, value); }
    public float Brightness { get => GetValue(BrightnessProperty); set => SetValue(BrightnessProperty, value); }
    public Color TintColor { get => GetValue(TintColorProperty); set => SetValue(TintColorProperty, value); }
    public float Noise { get => GetValue(NoiseProperty); set => SetValue(NoiseProperty, value); }
}

/// <summary>A broadcast that loses its lines.</summary>
public sealed class GlitchSlicesEffect : ShaderEffect
{
    public static readonly StyledProperty<float> SliceHeightProperty = AvaloniaProperty.Register<GlitchSlicesEffect, float>(nameof(SliceHeight), 12);
    public static readonly StyledProperty<float> MaxOffsetProperty = AvaloniaProperty.Register<GlitchSlicesEffect, float>(nameof(MaxOffset), 8);
    /// <summary>
    /// The same seed over the same picture gives the same slices in each frame. To make them jump,
    /// change it from outside.
    /// </summary>
    public static readonly StyledProperty<float> SeedProperty = AvaloniaProperty.Register<GlitchSlicesEffect, float>(nameof(Seed), 0);
    /// <summary>
    /// An exception in NameOf, which sends it as rgbSplit. The common rule lowers only the first
    /// letter and would make it rGBSplit.
    /// </summary>
    public static readonly StyledProperty<float> RGBSplitProperty = AvaloniaProperty.Register<GlitchSlicesEffect, float>(nameof(RGBSplit), 0);

    public float SliceHeight { get => GetValue(SliceHeightProperty); set => SetValue(SliceHeightProperty, value); }
    public float MaxOffset { get => GetValue(MaxOffsetProperty); set => SetValue(MaxOffsetProperty, value); }
    public float Seed { get => GetValue(SeedProperty); set => SetValue(SeedProperty, value); }
    public float RGBSplit { get => GetValue(RGBSplitProperty); set => SetValue(RGBSplitProperty, value); }
}

/// <summary>Turns all hues; in degrees.</summary>
public sealed class HueShiftEffect : ShaderEffect
{
    /// <summary>
    /// Not wrapped at a full turn: 450 is passed as 450.
    /// </summary>
    public static readonly StyledProperty<float> AngleProperty = AvaloniaProperty.Register<HueShiftEffect, float>(nameof(Angle), 0);

    public float Angle { get => GetValue(AngleProperty); set => SetValue(AngleProperty, value); }
}

/// <summary>Mirrors the picture into wedges.</summary>
public sealed class KaleidoscopeEffect : ShaderEffect
{
    /// <summary>
    /// The wedges' middle stays where it was set when the control changes its size, so whoever
    /// resizes it sets both values again.
    /// </summary>
    public static readonly StyledProperty<float> CenterXProperty = AvaloniaProperty.Register<KaleidoscopeEffect, float>(nameof(CenterX), 540);
    public static readonly StyledProperty<float> CenterYProperty = AvaloniaProperty.Register<KaleidoscopeEffect, float>(nameof(CenterY), 960);
    /// <summary>
    /// A count, but still a float: Settings unboxes each value that is no Color as a float, and an
    /// int would throw there.
    /// </summary>
    public static readonly StyledProperty<float> SegmentsProperty = AvaloniaProperty.Register<KaleidoscopeEffect, float>(nameof(Segments), 6);

    public float CenterX { get => GetValue(CenterXProperty); set => SetValue(CenterXProperty, value); }
    public float CenterY { get => GetValue(CenterYProperty); set => SetValue(CenterYProperty, value); }
    public float Segments { get => GetValue(SegmentsProperty); set => SetValue(SegmentsProperty, value); }
}

/// <summary>Large pixels.</summary>
public sealed class PixelateEffect : ShaderEffect
{
    /// <summary>
    /// Measured in the control's units, not in those of the screen: at double scaling 5 covers 10
    /// device pixels.
    /// </summary>
    public static readonly StyledProperty<float> SizeProperty = AvaloniaProperty.Register<PixelateEffect, float>(nameof(Size), 5);

    public float Size { get => GetValue(SizeProperty); set => SetValue(SizeProperty, value); }
}

/// <summary>Few steps a colour.</summary>
public sealed class PosterizeEffect : ShaderEffect
{
    /// <summary>
    /// Goes to the shader as given, so 0 or 2.5 arrives there unchanged.
    /// </summary>
    public static readonly StyledProperty<float> LevelsProperty = AvaloniaProperty.Register<PosterizeEffect, float>(nameof(Levels), 6);

    public float Levels { get => GetValue(LevelsProperty); set => SetValue(LevelsProperty, value); }
}

/// <summary>Rushes out of the middle.</summary>
public sealed class RadialZoomBlurEffect : ShaderEffect
{
    public static readonly StyledProperty<float> CenterXProperty = AvaloniaProperty.Register<RadialZoomBlurEffect, float>(nameof(CenterX), 540);
    public static readonly StyledProperty<float> CenterYProperty = AvaloniaProperty.Register<RadialZoomBlurEffect, float>(nameof(CenterY), 960);
    /// <summary>
    /// Separate from the Amount of ChromaticAberrationEffect and with another default: this one
    /// passes 0.35 without being set.
    /// </summary>
    public static readonly StyledProperty<float> AmountProperty = AvaloniaProperty.Register<RadialZoomBlurEffect, float>(nameof(Amount), 0.35f);

    public float CenterX { get => GetValue(CenterXProperty); set => SetValue(CenterXProperty, value); }
    public float CenterY { get => GetValue(CenterYProperty); set => SetValue(CenterYProperty, value); }
    public float Amount { get => GetValue(AmountProperty); set => SetValue(AmountProperty, value); }
}

/// <summary>Lays a colour over the picture.</summary>
public sealed class TintEffect : ShaderEffect
{
    /// <summary>
    /// The only setting of this shader, so the strength of the tint can be given only by the alpha:
    /// #800000FF arrives as about 0, 0, 1, 0.5. The default has full alpha.
    /// </summary>
    public static readonly StyledProperty<Color> ColorProperty =
        AvaloniaProperty.Register<TintEffect, Color>(nameof(Color), Avalonia.Media.Color.Parse("#0000FF"));

    public Color Color { get => GetValue(ColorProperty); set => SetValue(ColorProperty, value); }
}

/// <summary>Dark towards the edges.</summary>
public sealed class VignetteEffect : ShaderEffect
{
    public static readonly StyledProperty<float> CenterXProperty = AvaloniaProperty.Register<VignetteEffect, float>(nameof(CenterX), 540);
    public static readonly StyledProperty<float> CenterYProperty = AvaloniaProperty.Register<VignetteEffect, float>(nameof(CenterY), 960);
    public static readonly StyledProperty<float> RadiusProperty = AvaloniaProperty.Register<VignetteEffect, float>(nameof(Radius), 700);
    /// <summary>
    /// A length like Radius, but EffectPreview does not adapt it: in a preview 400 wide, Radius
    /// becomes 200 while this stays 220.
    /// </summary>
    public static readonly StyledProperty<float> SoftnessProperty = AvaloniaProperty.Register<VignetteEffect, float>(nameof(Softness), 220);
    public static readonly StyledProperty<float> StrengthProperty = AvaloniaProperty.Register<VignetteEffect, float>(nameof(Strength), 0.4f);

    public float CenterX { get => GetValue(CenterXProperty); set => SetValue(CenterXProperty, value); }
    public float CenterY { get => GetValue(CenterYProperty); set => SetValue(CenterYProperty, value); }
    public float Radius { get => GetValue(RadiusProperty); set => SetValue(RadiusProperty, value); }
    public float Softness { get => GetValue(SoftnessProperty); set => SetValue(SoftnessProperty, value); }
    public float Strength { get => GetValue(StrengthProperty); set => SetValue(StrengthProperty, value); }
}

/// <summary>Waves.</summary>
public sealed class DudoDistortionEffect : ShaderEffect
{
    /// <summary>
    /// The class name leads to the shader: without "Effect" it gives the embedded resource
    /// Effects.DudoDistortion.sksl. Renaming the class without the resource makes the first Render
    /// throw.
    /// </summary>
    public static readonly StyledProperty<float> AmplitudeProperty = AvaloniaProperty.Register<DudoDistortionEffect, float>(nameof(Amplitude), 5);
    public static readonly StyledProperty<float> FrequencyProperty = AvaloniaProperty.Register<DudoDistortionEffect, float>(nameof(Frequency), 0.01f);
    /// <summary>
    /// Left alone it is the same in each frame, so the waves move only when someone changes it.
    /// </summary>
    public static readonly StyledProperty<float> PhaseProperty = AvaloniaProperty.Register<DudoDistortionEffect, float>(nameof(Phase), 0);

    public float Amplitude { get => GetValue(AmplitudeProperty); set => SetValue(AmplitudeProperty, value); }
    public float Frequency { get => GetValue(FrequencyProperty); set => SetValue(FrequencyProperty, value); }
    public float Phase { get => GetValue(PhaseProperty); set => SetValue(PhaseProperty, value); }
}
