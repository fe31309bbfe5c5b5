namespace KEL;

/// <summary>The acts that the player knows, sorted by a column; choosing it again turns the order round.</summary>
public sealed class ListViewRelationships(SceneObject screen) : UiElement(nameof(ListViewRelationships), screen)
{
    public enum Column { None, Artist, Genre, Relation, Value }

    public IReadOnlyList<Relationships> Data { get; set => Change(ref field, value); } = [];

    public Column SortedBy { get; private set => Change(ref field, value); }

    public void SortByartist() => ToggleSort(Column.Artist);
    public void SortBygenre() => ToggleSort(Column.Genre);
    public void SortByrelation() => ToggleSort(Column.Relation);
    public void SortByvalue() => ToggleSort(Column.Value);

    public void ToggleSort(Column column)
    {
        if (column == SortedBy)
        {
            Data = [.. Data.Reverse()];
            return;
        }
        SortedBy = column;
        Data = column switch
        {
            Column.Artist => ByText(row => row.artist),
            Column.Genre => ByText(row => row.genre),
            Column.Relation => ByText(row => row.relation),
            Column.Value => [.. Data.OrderBy(row => row.value)],
            _ => Data
        };
    }

    private List<Relationships> ByText(Func<Relationships, string> text) => [.. Data.OrderBy(text, StringComparer.InvariantCulture)];
}

public sealed record Relationships(string artist, string genre, float value, string relation)
{
    /// <summary>From -100 to 100.</summary>
    public int Slider => (int)value;

    /// <summary>How they get on from 0 to 200, which is how a bar wants it.</summary>
    public int Standing => Slider + 100;

    public string Color { get; } = UIMaster.RelationshipColor((int)value);
}
