using System.Text.Json;

namespace KEL;

/// <summary>How one kind of artwork is put together.</summary>
public sealed class ZorezOruziArtworkLayer
{
    public bool include_character { get; set; }
    public string? background { get; set; } = ZorezOruziArtworkPreferences.Original;
}

/// <summary>How the player last made a picture of a profile from the game's artwork.</summary>
public sealed class ZorezOruziArtworkPreferences
{
    public const string Original = "original", Character = "character", Purple = "purple";

    /// <summary>The grounds that can be chosen: value, name, and the colour that stands for it.</summary>
    public static readonly (string Value, string Name, string Swatch)[] Colors =
    [
        (Original, "Original", "#38304F"), ("#FF5500", "Orange", "#FF5500"), ("#7C3AED", "Violet", "#7C3AED"),
        ("#ED4899", "Pink", "#ED4899"), ("#172033", "Midnight", "#172033"), ("#F5E8D3", "Cream", "#F5E8D3"),
    ];

    public int schema_version { get; set; } = 1;
    public ZorezOruziArtworkLayer? character { get; set; } = new() { include_character = true };
    public ZorezOruziArtworkLayer? purple { get; set; } = new();

    /// <summary>What can't be read is as good as nothing.</summary>
    public static ZorezOruziArtworkPreferences Parse(string? json)
    {
        if (ApiAnswer.Read<ZorezOruziArtworkPreferences>(json ?? "") is not { schema_version: 1, character: { } character, purple: { } purple } read)
            return new();
        foreach (var layer in new[] { character, purple })
        {
            if (Colors.All(color => color.Value != layer.background))
                layer.background = Original;
        }
        return read;
    }

    public string Serialize() => JsonSerializer.Serialize(this, Json.Plain);

    public ZorezOruziArtworkLayer For(string? source) => (source == Character ? character : purple)!;
}

public sealed record ZorezOruziArtworkChoice(string Title, DelegateCommand ChooseCommand);

/// <param name="Swatch">The colour that stands for it.</param>
public sealed record ZorezOruziArtworkColorChoice(string Title, string Swatch, DelegateCommand ChooseCommand);
