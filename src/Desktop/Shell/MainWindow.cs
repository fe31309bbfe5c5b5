namespace KEL.Desktop;

using Avalonia.Controls;

/// <summary>The game's one window, shaped like a telephone until the player resizes it.</summary>
public class MainWindow : Window
{
    public MainWindow()
    {
        Title = "Backline";
        (Width, Height) = (375, 812);
        (MinWidth, MinHeight) = (320, 560);
        Content = new Backdrop();
    }
}
