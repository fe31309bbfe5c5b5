namespace KEL.Desktop;

using Avalonia;
using KEL.Engine;

/// <summary>The rehearsal room with the band at its instruments. Whose page is open stands in front.</summary>
public sealed class BandRoom : Stage
{
    public static readonly StyledProperty<IReadOnlyList<SceneObject>?> MembersProperty = AvaloniaProperty.Register<BandRoom, IReadOnlyList<SceneObject>?>(nameof(Members));
    public static readonly StyledProperty<string?> FrontProperty = AvaloniaProperty.Register<BandRoom, string?>(nameof(Front));

    /// <summary>What is played at each place, the nearest first. Whose place is taken has the next free one.</summary>
    private static readonly string[][] places = [["Singer", "Rapper", "Screamer"], ["Bass"], ["Guitar"], ["Keyboard", "Piano", "Accordion", "DJ"], ["Drum", "Percussion"]];

    public BandRoom() => Place = "band-room";

    /// <summary>The panels of the band's members.</summary>
    public IReadOnlyList<SceneObject>? Members { get => GetValue(MembersProperty); set => SetValue(MembersProperty, value); }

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
        var line = new BandMemberPanel?[places.Length];
        foreach (var member in band.OrderBy(member => PlaceOf(member.Role) < 0))
            if (PlaceOf(member.Role) is >= 0 and var own && line[own] is null)
                line[own] = member;
            else if (Array.IndexOf(line, null) is >= 0 and var free)
                line[free] = member;
        Step = !string.IsNullOrEmpty(Front) ? "member" : band.Length == 1 ? "alone" : "";
        Parts.Clear();
        for (var place = 0; place < line.Length; place++)
            if (line[place] is { } member && member.Member.name != Front)
                Parts.Add(As($"{place + 1}", member));
        if (Array.Find(band, member => member.Member.name == Front) is { } shown)
            Parts.Add(As("front", shown, PoseOf(shown.Role)));
    }

    private static Actor As(string who, BandMemberPanel member, string? pose = null) => new() { Who = who, Person = member.Member.name, Gender = member.Member.gender, Pose = pose };

    private static int PlaceOf(string role) => Array.FindIndex(places, instruments => instruments.Any(instrument => role.Contains(instrument, StringComparison.OrdinalIgnoreCase)));

    private static string PoseOf(string role) => PlaceOf(role) switch { 0 => "singer_1", 1 or 2 => "guitar_1", _ => "handsOnHips" };
}
