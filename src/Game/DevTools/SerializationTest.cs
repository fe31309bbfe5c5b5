/*
 * Decodes the file at a typed path and keeps the picture for display, so that a missing, locked or
 * broken file ends as a log line.
 */
namespace KEL;

/// <summary>Shows whether a picture on this machine can be read, as the pictures of platforms are.</summary>
public sealed class SerializationTest : DeveloperTool
{
    public string imagePath { get; set; } = "";
    public ImageSource? testImage { get; private set; }

    public void LoadImage()
    {
        var image = new PlayerImage { ImageID = 1, Platform = "Ruveveriv", FilePath = imagePath, OverlayCharacter = true };
        try
        {
            // A null from the decoder becomes an exception, so it reaches the same handler as a
            // failed read. testImage then keeps its earlier value.
            testImage = Pictures.Decode(File.ReadAllBytes(image.FilePath)) is { } picture
                ? new ImageSource(picture) : throw new InvalidDataException("This is no picture.");
            Log.Info("Image loaded successfully");
        }
        catch (Exception e) when (e is IOException or ArgumentException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error("Error loading image: " + e.Message);
        }
    }
}
