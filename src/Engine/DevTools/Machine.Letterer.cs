namespace KEL.Engine;

public static partial class Machine
{
    /// <summary>Writes a line into a clear picture of a given width and height.</summary>
    public static Func<Lettering, int, int, Picture?>? Letterer { get; set; }
}
