namespace KEL;

/// <summary>A saved look. Its members are those of the file, in the file's order; flags go by place in the rig's lists.</summary>
public sealed class SaveObjects
{
    public string? charReference { get; set; }
    public List<bool>? hairObjects { get; set; } = [];
    /// <summary>Colours are eight hex digits, alpha last.</summary>
    public string? hairColor { get; set; }
    public string? hairColorSecondary { get; set; }
    public string? gender { get; set; }
    public string? eyeColor { get; set; }
    public string? activeShirt { get; set; }
    public string? activePants { get; set; }
    public string? activeShoes { get; set; }
    public int memberNo { get; set; }
    public float skinny { get; set; }
    public float muscle { get; set; }
    public float fat { get; set; }
    public float obese { get; set; }
    public float wideHead { get; set; }
    public float narrowHead { get; set; }
    public float angleHead { get; set; }
    public List<bool>? beardObjects { get; set; } = [];
    public List<bool>? eyebrowObjects { get; set; } = [];
    public List<bool>? noseObjects { get; set; } = [];
    public List<bool>? eyebaseObjects { get; set; } = [];
    public List<bool>? eyesObjects { get; set; } = [];
    public List<bool>? skinMatObjects { get; set; } = [];
    public List<bool>? bodyObjects { get; set; } = [];
    public List<string>? tattooObjects { get; set; } = [];
    public List<string>? accessoriesObjects { get; set; } = [];
}
