namespace KEL;

/// <summary>The slots by what can be done with them, and whom the start screen's stage shows for them.</summary>
public sealed class SlotOrder : Observable
{
    /// <summary>The one to go on with; before the first career, the one to begin with.</summary>
    public SlotButton? Latest { get; private set => Change(ref field, value); }
    public IReadOnlyList<SlotButton> Others { get; private set => Change(ref field, value); } = [];
    public IReadOnlyList<SlotButton> Free { get; private set => Change(ref field, value); } = [];

    /// <summary>There is no room for another career.</summary>
    public bool IsFull { get; private set => Change(ref field, value); }

    /// <summary>Whoever is in the light. Before the first career they wait at its edge.</summary>
    public Appearance Artist { get; private set => Change(ref field, value); } = new FirstAppearance();
    public string Step { get; private set => Change(ref field, value); } = "first";

    /// <summary>The artists of the other careers.</summary>
    public IReadOnlyList<Appearance> Behind { get; private set => Change(ref field, value); } = [];

    /// <summary>The house fills with the career.</summary>
    public string Crowd { get; private set => Change(ref field, value); } = "";

    internal void Sort(IReadOnlyList<SlotButton> slots)
    {
        var latest = slots.First(slot => slot.IsLatest);
        Latest = latest;
        Others = [.. slots.Where(slot => slot.IsUsed && slot != latest)];
        Free = [.. slots.Where(slot => !slot.IsUsed && slot != latest)];
        IsFull = slots.All(slot => slot.IsUsed);
        Artist = latest.Artist;
        Behind = [.. Others.Select(slot => slot.Artist)];
        Step = latest.IsUsed ? "" : "first";
        Crowd = latest.Level switch { < 2 => "", < 5 => "start-crowd-few", < 8 => "start-crowd-half", _ => "start-crowd-full" };
    }
}
