/*
 * Tests two services of the device through their callbacks: saving pictures to an album and
 * picking an image from a file dialog.
 */
using Avalonia.Headless.XUnit;
using KEL.Engine;

namespace KEL.Desktop.Tests;

public class DeviceTests
{
    [AvaloniaFact]
    public void A_picture_never_takes_the_place_of_another()
    {
        using var player = new Player();
        // A fresh name keeps pictures of earlier runs out, and lets the whole folder be deleted
        // afterwards.
        var album = $"Backline {Guid.NewGuid():N}";
        string?[] saved = [Save([1]), Save([2])];
        Assert.Equal([[1], [2]], saved.Select(path => File.ReadAllBytes(path!)));
        Directory.Delete(Path.GetDirectoryName(saved[0])!, recursive: true);

        string? Save(byte[] picture)
        {
            string? path = null;
            // Both pictures ask for the same file name, so the second must get a path of its own.
            // The path is returned at once, so the callback has to run before SaveToAlbum returns.
            Machine.Device.SaveToAlbum(picture, album, "On stage.png", (_, to) => path = to);
            return path;
        }
    }

    [AvaloniaFact]
    public void After_a_file_dialog_that_chose_nothing_the_next_one_opens()
    {
        using var player = new Player();
        var answers = new List<string?>();
        for (var asked = 1; asked <= 2; asked++)
        {
            Machine.Device.PickImage("A cover", answers.Add);
            // The second dialog is asked for only after the first has answered.
            player.WaitFor(() => answers.Count == asked, "the dialog's answer");
        }
        Assert.Equal([null, null], answers);
        Assert.False(Machine.Device.PickerOpen);
    }
}
