/*
 * Holds pixel buffers of four bytes a pixel, zeroed when made. Destroy only turns IsAlive off; the
 * bytes stay reachable for as long as something holds the object.
 */
namespace KEL.Engine;

public sealed class Picture(int width, int height) : IMortal
{
    public int Width { get; } = width;
    public int Height { get; } = height;
    public int Version { get; private set; }
    public byte[] Pixels { get; } = new byte[width * height * 4];
    public bool Premultiplied { get; set; }
    public string Name { get; set; } = "";
    public bool IsAlive { get; private set; } = true;
    /// <summary>
    /// Writing to Pixels leaves Version as it was; whoever compares versions sees new pixels only
    /// after this call.
    /// </summary>
    public void Apply() => Version++;
    public void Destroy() => IsAlive = false;
}

public sealed class Surface(int width, int height, int samples = 1) : IMortal
{
    public int Width { get; private set; } = width;
    public int Height { get; private set; } = height;
    public int Samples { get; set; } = samples;
    public bool IsAlive { get; private set; } = true;
    public byte[] Pixels = new byte[width * height * 4];
    public event Action? Drawn;
    public void Done() => Drawn?.Invoke();
    public void Destroy() => IsAlive = false;
}
