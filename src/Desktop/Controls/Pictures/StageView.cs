using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Avalonia.Threading;
using KEL.Art;
using KEL.Engine;

namespace KEL.Desktop;

using IStage = KEL.Engine.IStage;

/// <summary>Shows a figure of the game live. It breathes where drawing is cheap and stands still where it isn't.</summary>
public sealed class StageView : Control
{
    /// <summary>A figure that is on the stage already; none shows <see cref="Seed"/>'s.</summary>
    public static readonly StyledProperty<Node?> FigureProperty = AvaloniaProperty.Register<StageView, Node?>(nameof(Figure));
    /// <summary>Whose face a random figure has: the same for the same number.</summary>
    public static readonly StyledProperty<int> SeedProperty = AvaloniaProperty.Register<StageView, int>(nameof(Seed));
    /// <summary>"Male" or "Female"; none leaves it to the seed.</summary>
    public static readonly StyledProperty<string?> GenderProperty = AvaloniaProperty.Register<StageView, string?>(nameof(Gender));
    /// <summary>Whom a random figure resembles.</summary>
    public static readonly StyledProperty<Likeness?> LikeProperty = AvaloniaProperty.Register<StageView, Likeness?>(nameof(Like));
    /// <summary>How the random figure stands; none leaves it to the seed.</summary>
    public static readonly StyledProperty<string?> PoseProperty = AvaloniaProperty.Register<StageView, string?>(nameof(Pose));

    /// <summary>Shows somebody who looks like the player does now, so that their own figure stays as it stands.</summary>
    public static readonly StyledProperty<bool> IsPlayerProperty = AvaloniaProperty.Register<StageView, bool>(nameof(IsPlayer));

    private const double Cheap = 5;

    /// <summary>Larger pictures are stretched.</summary>
    private const double Tallest = 1200;

    private static readonly List<StageView> attached = [];

    private static bool? canBreathe;

    private readonly Surface surface = new(1, 1, 4);
    private Camera? camera;
    private Node? own;
    private StageLight light = StageLight.Studio;
    private float turn;
    private bool isMirrored, willDraw, isUnlit, isResized;
    private int lightings;
    private WriteableBitmap? picture;

    public Node? Figure { get => GetValue(FigureProperty); set => SetValue(FigureProperty, value); }
    public int Seed { get => GetValue(SeedProperty); set => SetValue(SeedProperty, value); }
    public string? Gender { get => GetValue(GenderProperty); set => SetValue(GenderProperty, value); }
    public Likeness? Like { get => GetValue(LikeProperty); set => SetValue(LikeProperty, value); }
    public string? Pose { get => GetValue(PoseProperty); set => SetValue(PoseProperty, value); }

    public bool IsPlayer { get => GetValue(IsPlayerProperty); set => SetValue(IsPlayerProperty, value); }

    public StageView() => surface.Drawn += () =>
    {
        // Another size empties it: what it showed stays until the next picture.
        if (!isResized)
            Copy();
    };

    /// <summary>Width over height: as wide as spread elbows, and wider for a guitar.</summary>
    internal double Aspect => (Figure ?? own) is { IsAlive: true } figure && Figures.Part(figure, "bassGuitar").Object.Active ? StillFigure.Aspect : 0.5;

    /// <summary>Drawing costs next to nothing here, so that whatever moves may be drawn anew in every frame. The first picture tells, unless somebody has said so before.</summary>
    internal static bool IsCheap { get => canBreathe == true; set => canBreathe = value; }

    /// <summary>The figure can be seen, or there is none.</summary>
    internal bool IsComplete => picture is not null || camera is { Subject: null };

    /// <summary>The first picture is there.</summary>
    internal event Action? Arrived;

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Machine.Stage ??= new ToonStage();
        camera = new Node("Stage view").Add<Camera>();
        attached.Add(this);
        Dress();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        attached.Remove(this);
        Leave(Figure);
        camera?.Object.DestroyNow();
        own?.DestroyNow();
        (camera, own) = (null, null);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == FigureProperty)
            Leave(change.OldValue as Node);
        if (change.Property == FigureProperty || change.Property == SeedProperty || change.Property == GenderProperty
            || change.Property == LikeProperty || change.Property == IsPlayerProperty)
        {
            Dress();
        }
        else if (change.Property == PoseProperty && camera?.Subject is Node figure && !Turn(figure))
        {
            Strike();
            Draw();
        }
    }

    /// <summary>Takes the light of the scene that it stands in, as soon as that is known.</summary>
    internal async void LightBy(Moment moment, PlaceLight hour, Stand stand)
    {
        (turn, isMirrored) = (stand.Turn, stand.Mirrored);
        Face();
        (isUnlit, var lighting) = (true, ++lightings);
        var found = await Task.Run(() => Portrayal.Light(moment, hour, stand));
        // A later scene may be lit already.
        if (lighting != lightings)
            return;
        (isUnlit, light) = (false, found);
        if (camera is null)
            return;
        // People farther away are darker.
        var (tone, shade) = (light.Tone, 1 - stand.Shade);
        camera.Light = light = light with { Tone = new(tone.R * shade, tone.G * shade, tone.B * shade) };
        InvalidateArrange();
        Draw();
    }

    /// <summary>The camera looks along z.</summary>
    private void Face() => own?.Rotation = Node.Euler(0, 180 + turn, 0);

    private void Strike()
    {
        if ((Figure ?? own) is { IsAlive: true } figure && (!string.IsNullOrEmpty(Pose) || figure == Figure || IsPlayer))
            Moods.React(figure, string.IsNullOrEmpty(Pose) ? "breathing" : Pose);
    }

    /// <summary>Glides into the new pose where drawing is cheap.</summary>
    private bool Turn(Node figure) => canBreathe == true && !GameManager.ShouldUseStaticCharacterPortraitInMenus && !string.IsNullOrEmpty(Pose)
        && (figure.Get<KELEventCharacterReaction>() ?? figure.Add<KELEventCharacterReaction>()).Begin(Pose, null);

    /// <summary>Who else shows the figure has it back in their pose; otherwise it rests.</summary>
    private static void Leave(Node? figure)
    {
        if (figure is not { IsAlive: true })
            return;
        if (attached.FindLast(view => view.Figure == figure) is { } other)
            other.Strike();
        else if (figure.Get<Animator>() is { } animator)
            animator.Enabled = false;
    }

    private void Dress()
    {
        if (camera is null)
            return;
        own?.DestroyNow();
        own = Figure is not null || Figures.Plan is null ? null
            : IsPlayer && SaveCharacter.OfPlayer is { } player ? player.TryOn(null, false)
            : RandomFigure.Create(Seed, Gender, like: Like);
        Face();
        Strike();
        if ((Figure ?? own) is { IsAlive: true } figure)
        {
            figure.Get<Animator>()!.Enabled = true;
            _ = figure.Get<Blinking>() ?? figure.Add<Blinking>();
        }
        camera.Subject = Figure ?? own;
        camera.Light = light;
        InvalidateArrange();
    }

    protected override Size ArrangeOverride(Size finalSize)
    {
        var scaling = (TopLevel.GetTopLevel(this)?.RenderScaling ?? 1) * Column.GetScale(this);
        scaling *= Math.Min(1, Tallest / Math.Max(finalSize.Height * scaling, 1)) * PictureView.Sharpness;
        int width = (int)Math.Ceiling(finalSize.Width * scaling), height = (int)Math.Ceiling(finalSize.Height * scaling);
        if (camera?.Subject is Node figure && width > 0 && height > 0)
        {
            surface.Samples = KELPortraitAntialiasing.GraphicQuality > 0 ? 4 : 1;
            isResized = true;
            surface.Resize(width, height);
            isResized = false;
            camera.Target = surface;
            Figures.Frame(camera, figure, (float)width / height);
            if (Figure is not null)
                GoRound(figure);
            Draw();
        }
        return finalSize;
    }

    /// <summary>A figure that others show too stays as it stands: the camera goes round it.</summary>
    private void GoRound(Node figure)
    {
        var (eye, round) = ((Node)camera!.Object, Node.Euler(0, -turn, 0));
        eye.Position = figure.WorldPosition + System.Numerics.Vector3.Transform(eye.Position - figure.WorldPosition, round);
        eye.Rotation = round;
    }

    /// <summary>
    /// Where drawing takes its time, the page is seen first, and the figure follows once for all that has changed. Later
    /// pictures come by themselves: the camera draws whenever something moves.
    /// </summary>
    private void Draw()
    {
        if (IsCheap)
        {
            DrawNow();
        }
        else if (!willDraw)
        {
            willDraw = true;
            camera!.Enabled = false;
            Dispatcher.UIThread.Post(DrawNow, DispatcherPriority.Background);
        }
    }

    private void DrawNow()
    {
        willDraw = false;
        // The light is on its way, and asks for a picture then.
        if (camera is null || isUnlit && !IsCheap)
            return;
        (camera.Enabled, camera.IsPatient) = (true, false);
        if (camera.Subject?.Get<Animator>() is { Controller.Moves: true } animator)
        {
            if (canBreathe is null)
            {
                // The first picture also reads the meshes; the next one tells what a frame costs.
                animator.Advance(0.3f);
                camera.Render();
                Begin(animator);
                var watch = Stopwatch.StartNew();
                camera.Render();
                canBreathe = watch.Elapsed.TotalMilliseconds <= Cheap;
            }
            var speed = IsCheap && !GameManager.ShouldUseStaticCharacterPortraitInMenus ? 1 : 0;
            // Whoever stands still does so as the pose begins, not in the middle of a breath.
            if (speed < animator.Speed)
                Begin(animator);
            animator.Speed = speed;
        }
        camera.IsPatient = !IsCheap;
        camera.Render();
    }

    private static void Begin(Animator animator)
    {
        animator.Rebind();
        animator.Advance(0);
    }

    private void Copy()
    {
        // Another scene may have given them a guitar, which would be cut off: what was seen before stays until there is room.
        if (Parent is Scenery scene && Math.Abs(Aspect - (double)surface.Width / surface.Height) > 0.1)
        {
            scene.InvalidateArrange();
            if (picture is not null)
                return;
        }
        var (size, isFirst) = (new PixelSize(surface.Width, surface.Height), picture is null);
        if (picture?.PixelSize != size)
        {
            picture?.Dispose();
            picture = new WriteableBitmap(size, new Avalonia.Vector(96, 96), PixelFormats.Rgba8888, AlphaFormat.Premul);
        }
        using (var pixels = picture.Lock())
        {
            for (var y = 0; y < size.Height; y++)
                System.Runtime.InteropServices.Marshal.Copy(surface.Pixels, y * size.Width * 4, pixels.Address + y * pixels.RowBytes, size.Width * 4);
        }

        InvalidateVisual();
        if (isFirst)
            Arrived?.Invoke();
    }

    public override void Render(DrawingContext context)
    {
        if (picture is null)
            return;
        using var mirror = context.PushTransform(isMirrored ? new Matrix(-1, 0, 0, 1, Bounds.Width, 0) : Matrix.Identity);
        // For the next pose the view may be wider or narrower already.
        context.DrawImage(picture, new Rect(Bounds.Size).CenterRect(new Rect(picture.Size * (Bounds.Height / picture.Size.Height))));
    }
}
