using Avalonia.Data.Converters;
using Avalonia.Media;
using Avalonia.Media.Transformation;

namespace KEL.Desktop;

/// <summary>Where the camera stands in each act. It never moves further than it is closer, or a narrow window would show the stage's edge.</summary>
public static class ShowCamera
{
    public static readonly IValueConverter Of = new FuncValueConverter<string?, ITransform>(act => TransformOperations.Parse(act switch
    {
        "Opening" => "translate(0px,4px) scale(1.02)",
        "FirstSong" => "translate(-5px,0px) scale(1.05)",
        "GuestMoment" => "translate(5px,0px) scale(1.03)",
        "BigMoment" => "translate(0px,-6px) scale(1.08)",
        "Finale" => "translate(0px,-3px) scale(1.06)",
        _ => "scale(1.02)",
    }));
}
