namespace KEL.Engine;

/// <summary>A line of text to be drawn in the middle of a picture.</summary>
public sealed record Lettering(string Text, int Size, Rgba Colour, bool IsItalic = false, bool Glows = false, float Outline = 0);
