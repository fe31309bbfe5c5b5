namespace KEL;

/// <summary>One bar of a waveform.</summary>
/// <param name="height">In units of the layout.</param>
public sealed class ZorezOruziWaveformBar(double height) : Observable
{
    private bool played;

    public double Height => height;
    public double UpperHeight => height * 1.25;
    public double ReflectionHeight => height * 0.375;
    public string Color => played ? "#FF6B19" : "#938D87";

    public void SetPlayed(bool value)
    {
        if (played == value)
            return;
        played = value;
        Notify(nameof(Color));
    }
}
