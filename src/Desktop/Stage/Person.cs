using KEL.Art;
using KEL.Engine;

namespace KEL.Desktop;

using Act = KEL.Art.Act;

/// <summary>Whom a figure shows while the game has none of its own: always the same for the same person.</summary>
/// <param name="Like">None draws everything from the seed.</param>
/// <param name="Shirt">The colour of a shirt that they try on.</param>
/// <param name="Look">The player's own figure, as it looked after so many changes; 0 is somebody else.</param>
/// <param name="Appearance">Somebody to be seen while no career runs.</param>
internal sealed record Person(int Seed, string? Gender = null, Likeness? Like = null,
    string? Shirt = null, bool HasLongSleeves = false, int Look = 0, Appearance? Appearance = null)
{
    /// <summary>The player as they look now; none without a career.</summary>
    private static Person? Player =>
        GameManager.isGameActive && GameManager.ActiveChar is not null ? new(0, Attributes.gender, Look: GameManager.AppearanceVersion) : null;

    /// <summary>As on the person's portraits. The player's band shows the player.</summary>
    public static Person Of(string? name, string? gender) => string.IsNullOrWhiteSpace(name)
        ? new(0, gender)
        : (name == GameManager.playerName || name == GameManager.bandName) && Player is { } player ? player
        : new(RandomFigure.SeedOf(ActBook.Find(name)?.FirstName ?? name), gender, LikenessOf(name, gender));

    /// <summary>The career's own; none while there is no career.</summary>
    public static Person? Artist =>
        Player ?? (GameManager.isGameActive ? Of($"{GameManager.firstName} {GameManager.lastName}", Attributes.gender) : null);

    public static Person Of(Appearance seen) => new(0, seen.Gender, Appearance: seen);

    public static Person Of(Example person) => new(person.Seed, person.Gender, person.Skin is null ? null : new(person.Gender,
        person.Skin, person.Hair ?? "2A1A1C", person.Hair ?? "2A1A1C", person.Eyes ?? "4A3020", person.Haircut ?? "", person.Beard, null));

    /// <param name="trade">What they are at work as. The player has clothes of their own.</param>
    public Node Build(string? trade = null) => Appearance is not null ? Appearance.Build()
        : Look > 0 && SaveCharacter.OfPlayer is { } player ? player.TryOn(Shirt, HasLongSleeves)
        : RandomFigure.Create(Seed, Gender, like: Like, shirt: Shirt, hasLongSleeves: HasLongSleeves, trade: trade);

    /// <summary>How the player looks now, for drawings of their own act; none for any other.</summary>
    public static Looks? LeadOf(string act) =>
        GameManager.isGameActive && (act == GameManager.bandName || act == GameManager.playerName) && SaveCharacter.OfPlayer?.Likeness is { } like
            ? LooksOf(like) : null;

    public static bool IsPlayersBand(Act act) => GameManager.isGameActive && act.Name == GameManager.bandName;

    /// <summary>The player's own act with the people of a day, for drawings of it; none are known of any other.</summary>
    public static Act With(Act act, IReadOnlyList<SleeveMember> people) => people.Count == 0 ? act with { Line = new(LeadOf(act.Name)) } : act with
    {
        Members = people.Count,
        Genders = string.Join(",", people.Select(member => member.Gender)),
        Line = new([.. people.Select((member, at) => member.Look is { } look ? LooksOf(look)
            : at == 0 ? LeadOf(act.Name)
            : LooksOf(member.Name, member.Gender) with { Clothes = null })]),
    };

    public static Likeness LikenessOf(string name, string? gender)
    {
        var like = LikenessOf(LooksOf(name, gender));
        // It runs in the family.
        return StoryPerson.IsRelative(name) && SaveCharacter.OfPlayer?.Likeness is { } own ? like with { Skin = own.Skin, Eyes = own.Eyes } : like;
    }

    private static Looks LooksOf(string name, string? gender) => Looks.Of(ActBook.Find(name) ?? ActBook.Stranger(name, "", gender));

    private static Looks LooksOf(Likeness like) => new(like.IsMale, like.Skin, like.Hair, like.Brow, like.Eyes, like.Haircut, like.Beard, like.Glasses);

    private static Likeness LikenessOf(Looks look) =>
        new(look.IsBroad ? "Male" : "Female", look.Skin, look.Hair, look.Brow, look.Eyes, look.Haircut, look.Beard, look.Glasses,
            look.Clothes is { } worn ? new(worn.Kind, worn.Cloth, worn.Second) : null);
}
