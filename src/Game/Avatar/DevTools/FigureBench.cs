namespace KEL;

/// <summary>What benches with a figure of their own have in common. It belongs to nobody, so nothing of it is ever saved with a career.</summary>
internal static class FigureBench
{
    private const int Width = 360, Height = 480;

    public static SaveCharacter Man(string name, SceneObject place)
    {
        var rig = Figures.Person(name, place);
        rig.OwnGender = "Male";
        ((Node)rig.Object).Rotation = Node.Euler(0, 180, 0);
        rig.resetCharacter(isStartingNewGame: false);
        return rig;
    }

    public static ImageSource? Picture(SceneObject? figure, string pose = "standing") =>
        Machine.Stage is not null && figure is Node { IsAlive: true } model && snapper.Shoot(model, pose, Width, Height, isBust: false) is { } picture
            ? new ImageSource(picture) : null;

    /// <returns>What is to be said when the work went well, or why it didn't.</returns>
    public static string Try(Action work, string done)
    {
        try
        {
            work();
            return done;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException
            or InvalidDataException or InvalidOperationException or System.Text.Json.JsonException)
        {
            return failure.Message;
        }
    }
}
