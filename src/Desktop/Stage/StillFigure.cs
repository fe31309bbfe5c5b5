using Avalonia;
using KEL.Art;
using SkiaSharp;

namespace KEL.Desktop;

/// <summary>Somebody in a scene who stands still: drawn once, and kept.</summary>
internal sealed class StillFigure : PictureView
{
    /// <summary>Width over height: wide enough for spread arms.</summary>
    public const double Aspect = 0.9;

    /// <summary>Larger ones are stretched.</summary>
    private const double Tallest = 900;

    private readonly Moment moment;
    private readonly PlaceLight light;
    private bool isOther;

    public StillFigure(Moment moment, PlaceLight light)
    {
        (this.moment, this.light) = (moment, light);
        this.WhileOpen(() => snapper.FaceTaken += Change, () => snapper.FaceTaken -= Change);
    }

    public Stand? Stand
    {
        get;
        set
        {
            isOther = false;
            if (field == value)
                return;
            field = value;
            Renew();
        }
    }

    public Person? Person
    {
        get;
        set
        {
            if (field == value)
                return;
            isOther = field is not null && (field.Seed, field.Look > 0) != (value?.Seed, value?.Look > 0);
            field = value;
            Renew();
        }
    }

    /// <summary>Nobody leaves the scene to change their clothes. Whoever makes room for somebody else does at once.</summary>
    protected override bool Lingers => !isOther;

    /// <summary>In steps, as places are: a window whose edge is dragged needs no new ones between two of them.</summary>
    protected override PixelSize Fit(PixelSize view)
    {
        var height = Math.Min(100 * Math.Pow(1.25, Math.Ceiling(Math.Log(Math.Max(view.Height, 100) / 100.0, 1.25) - 0.01)), Tallest);
        return new((int)(height * Aspect), (int)height);
    }

    /// <summary>The player has put on what they have just bought.</summary>
    private void Change()
    {
        if (Person is { Look: > 0 } player)
            Person = player with { Look = GameManager.AppearanceVersion };
    }

    protected override Subject? GetSubject()
    {
        if (Stand is not { } stand || Person is not { } person)
            return null;
        var pose = stand.Pose == "" ? "standing" : stand.Pose;
        return new($"figure {person}, {pose}, {stand}, {moment.Back}, {moment.Front}, {moment.Added}, {moment.Paint}, {light}", SKColors.Transparent,
            size => Portrayal.Draw(person, stand, pose, Portrayal.Light(moment, light, stand), size));
    }
}
