namespace KEL.Desktop;

using Avalonia.Data.Converters;
using Avalonia.Media;
using Avalonia.Media.Transformation;

/// <summary>Where the camera stands in each act.</summary>
public static class ShowCamera
{
    public static readonly IValueConverter Of = new FuncValueConverter<string?, ITransform>(act => TransformOperations.Parse(act switch
    {
        "Opening" => "translate(0px,8px) scale(1.02)",
        "FirstSong" => "translate(-10px,0px) scale(1.05)",
        "GuestMoment" => "translate(10px,0px) scale(1.03)",
        "BigMoment" => "translate(0px,-12px) scale(1.08)",
        "Finale" => "translate(0px,-6px) scale(1.06)",
        _ => "scale(1.02)",
    }));
}
