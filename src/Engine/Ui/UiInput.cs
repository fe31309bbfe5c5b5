namespace KEL.Engine;

/// <summary>Judges one typed character: gets the text, the place and the character, and returns what goes in, or '\0' for nothing.</summary>
public delegate char CharacterFilter(string text, int index, char typed);

public class UiInput(string name = "", SceneObject? parent = null) : UiElement(name, parent)
{
    private string text = "";

    public string Text { get => text; set => Set(value); }

    public string Placeholder { get; set => Change(ref field, value ?? ""); } = "";

    public bool Enabled { get; set => Change(ref field, value); } = true;

    /// <summary>Its letters are hidden, as a password's.</summary>
    public bool IsSecret { get; set => Change(ref field, value); }

    /// <summary>It may stay empty.</summary>
    public bool IsOptional { get; init; }

    public bool IsFocused { get; set => Change(ref field, value); }

    /// <summary>0 is any length.</summary>
    public int MaxLength { get; set => Change(ref field, value); }

    public CharacterFilter? Filter { get; set; }

    public UiEvent<string> Changed { get; } = new();

    public UiEvent<string> Submitted { get; } = new();

    public void Set(string value, bool quietly = false)
    {
        value = (value ?? "").Whole(MaxLength > 0 ? MaxLength : int.MaxValue);
        if (Change(ref text, value, nameof(Text)) && !quietly)
            Changed.Raise(value);
    }

    /// <summary>Types at a place of the text, character by character through the filter. Returns the place behind what went in.</summary>
    public int Type(string typed, int at = int.MaxValue)
    {
        var result = text;
        var index = Math.Clamp(at, 0, result.Length);
        foreach (var character in typed.Characters())
        {
            if (MaxLength > 0 && result.Length + character.Length > MaxLength)
                break;
            var allowed = Judge(result, index, character);
            result = result.Insert(index, allowed);
            index += allowed.Length;
        }
        Set(result);
        return index;
    }

    /// <summary>What of one character may go in at a place: all of it or nothing.</summary>
    public string Judge(string before, int at, string character)
    {
        if (Filter is null)
            return character;
        var allowed = "";
        foreach (var letter in character)
        {
            var taken = Filter(before.Insert(at, allowed), at + allowed.Length, letter);
            if (taken == '\0')
                return "";
            allowed += taken;
        }
        return allowed;
    }

    /// <summary>The player has finished the entry.</summary>
    public void Submit() => Submitted.Raise(text);
}
