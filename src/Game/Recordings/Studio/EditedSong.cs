namespace KEL;

/// <summary>A song as its editor holds it, with the words that are being typed.</summary>
internal sealed class EditedSong
{
    public int Id { get; set; }
    public string Title { get; set; } = "";
    public string Genre { get; set; } = "";
    public string Subject { get; set; } = "";
    public string Theme { get; set; } = "";
    public int Seconds { get; set; }
    public int Energy { get; set; }

    /// <summary>The song is the player's own, whoever wrote it.</summary>
    public bool IsOwn { get; set; }

    public string Text { get; private set; } = "";

    /// <summary>What was typed isn't in the career yet.</summary>
    public bool HasChanges { get; private set; }

    /// <summary>A service writes its words just now.</summary>
    public bool IsBeingWritten { get; set; }

    public bool HasText => !string.IsNullOrWhiteSpace(Text);

    /// <summary>An emptied text isn't saved: closing keeps the one before.</summary>
    public bool CanSave => IsOwn && HasChanges && HasText;

    public string Vibe => LyricsViewModel.GetEnergyString(Energy);

    public bool Type(string text)
    {
        if (text == Text)
            return false;
        (Text, HasChanges) = (text, true);
        return true;
    }

    /// <summary>Shows words that the career has already.</summary>
    public void Show(string text) => (Text, HasChanges) = (text, false);

    public void Save(DataService career)
    {
        SongText.Write(career, Id, Text);
        HasChanges = false;
    }
}
