namespace KEL.Desktop;

using Avalonia;
using KEL.Engine;

/// <summary>The rehearsal room with the band at its instruments. Whose page is open stands in front.</summary>
public sealed class BandRoom : Stage
{
    public static readonly StyledProperty<IReadOnlyList<SceneObject>?> MembersProperty = AvaloniaProperty.Register<BandRoom, IReadOnlyList<SceneObject>?>(nameof(Members));
    public static readonly StyledProperty<string?> FrontProperty = AvaloniaProperty.Register<BandRoom, string?>(nameof(Front));

    /// <summary>Whose places the room has, the nearest first: at the microphone, bass, guitar, keys and drums.</summary>
    private static readonly string[][] places = [["Singer", "Rapper", "Screamer"], ["Bassist"], ["Guitarist", "Banjoist"], ["Keyboardist", "Pianist", "DJ"], ["Drummer", "Percussionist"]];

    public BandRoom() => Place = "band-room";

    /// <summary>The panels of the band's members.</summary>
    public IReadOnlyList<SceneObject>? Members { get => GetValue(MembersProperty); set => SetValue(MembersProperty, value); }

    /// <summary>The name of the one who has stepped forward.</summary>
    public string? Front { get => GetValue(FrontProperty); set => SetValue(FrontProperty, value); }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == MembersProperty || change.Property == FrontProperty)
            Gather();
    }

    private void Gather()
    {
        var band = (Members ?? []).OfType<BandMemberPanel>().ToArray();
        var line = band.Length == 1 ? band : LineUp(band);
        Step = !string.IsNullOrEmpty(Front) ? "member" : band.Length == 1 ? "alone" : "";
        Parts.Clear();
        for (var place = 0; place < line.Length; place++)
        {
            if (line[place] is { } member && member.Member.name != Front)
                Parts.Add(As($"{place + 1}", member, places[place].Contains(member.Role) ? null : PoseOf(member.Role)));
        }

        if (Array.Find(band, member => member.Member.name == Front) is { } shown)
            Parts.Add(As("front", shown, PoseOf(shown.Role)));
    }

    /// <summary>Who plays what the room has stands there; the others fill the places that are left.</summary>
    private static BandMemberPanel?[] LineUp(BandMemberPanel[] band)
    {
        var line = Array.ConvertAll(places, jobs => Array.Find(band, member => jobs.Contains(member.Role)));
        foreach (var member in band.Except(line))
        {
            if (Array.IndexOf(line, null) is >= 0 and var free)
                line[free] = member;
        }

        return line;
    }

    private static Actor As(string who, BandMemberPanel member, string? pose) => new() { Who = who, Person = member.Member.name, Gender = member.Member.gender, Pose = pose };

    private static string PoseOf(string role) => Array.FindIndex(places, jobs => jobs.Contains(role)) switch { 0 => "singer_1", 1 or 2 => "guitar_1", _ => "handsOnHips" };
}
