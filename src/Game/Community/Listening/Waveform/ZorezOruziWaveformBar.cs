using System.ComponentModel;

namespace KEL;

/// <summary>One bar of a waveform.</summary>
/// <param name="height">In units of the layout.</param>
public sealed class ZorezOruziWaveformBar(double height) : INotifyPropertyChanged
{
    private bool played;

    public event PropertyChangedEventHandler? PropertyChanged;

    public double Height => height;
    public double UpperHeight => height * 1.25;
    public double ReflectionHeight => height * 0.375;
    public string Color => played ? "#FF6B19" : "#938D87";

    public void SetPlayed(bool value)
    {
        if (played == value) return;
        played = value;
        PropertyChanged?.Invoke(this, new(nameof(Color)));
    }
}
