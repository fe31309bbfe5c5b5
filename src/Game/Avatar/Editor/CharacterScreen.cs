namespace KEL;

/// <summary>The view in which the artist of a new career gets their looks.</summary>
public sealed partial class CharacterScreen : SceneComponent
{
    public static CharacterScreen? instance { get => field.OrNone(); private set; }

    public BodyShapePicker BodyShapePicker { get; private set; } = null!;

    protected override void Created()
    {
        instance ??= this;
        BodyShapePicker = Object.Add<BodyShapePicker>();
    }
}
