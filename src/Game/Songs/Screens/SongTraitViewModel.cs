/*
 * Turns what is known about a song into chips with a name, an effect, an icon and colours. They
 * have two sources: the revealed rows of PlayerSongTraits, matched by id to the traits that
 * DecayModel gives, and the flags on the song itself. The song's page joins both, leaving out a
 * flag whose name a trait already carries, and InWords makes text of the result.
 */
namespace KEL;

/// <summary>A chip that tells what is special about a song.</summary>
public sealed class SongTraitViewModel : ViewModelBase
{
    public string Name { get; init; } = "";

    /// <summary>What it does to the song's streams.</summary>
    public string Effect { get; init; } = "";

    public string Icon { get; init; } = "";
    public string Color { get; init; } = "";
    public string BackgroundColor { get; init; } = "";
    public bool IsPremium { get; init; }
    public string? BadgeImage { get; init; }
    public bool HasBadgeImage => !string.IsNullOrEmpty(BadgeImage);

    /// <summary>The traits of a song that have come to light, in the order they came.</summary>
    public static List<SongTraitViewModel> LoadVisibleSongTraits(int songId)
    {
        // Starts empty, so a song without revealed traits gives an empty list, not null.
        var chips = new List<SongTraitViewModel>();
        Loop.Call(() =>
        {
            var revealed = Db.Query<PlayerSongTraits>(
                "SELECT * FROM PlayerSongTraits WHERE SongID = ? AND COALESCE(IsRevealed, 0) <> 0 ORDER BY RecID", songId);
            foreach (var link in revealed)
            {
                // A row is skipped when its trait isn't among the rollable ones, since the null
                // from Find passes through FromSongTrait, or when a chip has the same name. The
                // lowest RecID therefore wins.
                if (FromSongTrait(DecayModel.GetRollableTraits().Find(trait => trait.SongTraitID == link.SongTraitID)) is { } chip && chips.All(other => other.Name != chip.Name))
                    chips.Add(chip);
            }
        }, $"[SongTraitViewModel] Could not load the traits of song {songId}");
        return chips;
    }

    /// <summary>What the song is known to be, a line each, for whoever decides how it comes out.</summary>
    public static string NoteOf(int songId) => InWords(LoadVisibleSongTraits(songId));

    /// <summary>
    /// Chips without an effect get no line: of Smash Hit and Flop, only Flop appears.
    /// </summary>
    public static string InWords(IEnumerable<SongTraitViewModel> traits) =>
        string.Join("\n", traits.Where(trait => trait.Effect != "").Select(trait => $"{trait.Name}: {trait.Effect}"));

    /// <summary>
    /// Null goes in and comes out as null, so callers can pass the result of a search directly.
    /// </summary>
    public static SongTraitViewModel? FromSongTrait(SongTrait? trait) => trait is null ? null : new SongTraitViewModel
    {
        Name = trait.Name,
        Effect = trait.EffectDescription ?? "",
        Icon = Given(trait.Icon, "\uf005"),
        Color = Given(trait.Color, "#FBBF24"),
        BackgroundColor = Given(trait.BackgroundColor, "#422006"),
        IsPremium = "Legendary".Equals(trait.Rarity, StringComparison.OrdinalIgnoreCase),
        BadgeImage = DecayModel.GetTraitBadgeResourcePath(trait),
    };

    public static SongTraitViewModel Remix => Flag("Remix", "\uf0d0", "#A855F7", "#581C87");

    /// <summary>What the song has become known for.</summary>
    public static IEnumerable<SongTraitViewModel> FromFlags(Songs song)
    {
        // Each flag is tested on its own, so one song can yield several chips, in this order.
        if (song.isSmashHit)
            yield return Flag("Smash Hit", "\uf005", "#FBBF24", "#422006");
        if (song.isFlop)
            yield return Flag("Flop", "\uf119", "#EF4444", "#450A0A", "Far fewer streams, as critics didn't like its album.");
        if (song.isViral)
            yield return Flag("Viral", "\uf0e8", "#A855F7", "#581C87", isPremium: true);
        // Comes in addition to the Smash Hit chip, and only while the career's current trend has
        // this name.
        if (song.isSmashHit && CareerTrendManager.currentTrendName == "One Hit Wonder")
            yield return Flag("One Hit Wonder", "\uf11c", "#06B6D4", "#164E63");
        if (song.ownsMasters)
            yield return Flag("Own Masters", "\uf023", "#22C55E", "#14532D", isPremium: true);
        if (song.tBoost)
            yield return Flag("Boosted", "\uf0e7", "#3B82F6", "#1E3A8A", "You paid for more streams.", isPremium: true);
    }

    /// <summary>
    /// Ignores case, unlike the check for duplicates while loading. A null list contains nothing
    /// and gives false.
    /// </summary>
    public static bool ContainsTraitNamed(IEnumerable<SongTraitViewModel>? traits, string name) =>
        traits?.Any(trait => trait.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) == true;

    private static SongTraitViewModel Flag(string name, string icon, string color, string background, string effect = "", bool isPremium = false) =>
        new() { Name = name, Icon = icon, Color = color, BackgroundColor = background, Effect = effect, IsPremium = isPremium };

    /// <summary>
    /// An empty text counts as missing too, which ?? alone would let through.
    /// </summary>
    private static string Given(string? value, string otherwise) => string.IsNullOrEmpty(value) ? otherwise : value;
}
