namespace KEL;

/// <summary>
/// Somebody whom a story brings into the address book. They have their name before the player decides, so that the one on the
/// card and the one in the book are the same person, also when the story goes on weeks later.
/// </summary>
public static class StoryContact
{
    private const string Placeholder = "Contact";

    private static (string Kind, int Id)? earlier, met;

    static StoryContact() => GameManager.OnLeaveCareer(() => earlier = met = null);

    /// <summary>Whom the card on screen shows and the player hasn't met yet; none for anybody else, whose name is left to chance.</summary>
    internal static string? NewName => earlier is null && met is null ? Name : null;

    internal static string? Name => GameEventsManager.context.GetValue<string>(Placeholder);

    /// <summary>Names the contact of a card: the one whom its first part has brought, or somebody new.</summary>
    internal static void Introduce(GameEvent card, PlaceholderContext context)
    {
        earlier = met = null;
        if (ShownOn(card) is not { } shown)
            return;
        if (Db.QueryFirstRecord<ChainedEvent>("""
            SELECT c.* FROM ChainedEvents c JOIN PlayerFlags p ON p.FlagKey = c.ChainedEventFlag AND p.IsActive = 1
            WHERE c.ContactID IS NOT NULL AND instr(?, '"' || c.ChainedEventFlag || '"') > 0 ORDER BY c.Id DESC LIMIT 1
            """, card.Requirements ?? "") is { } chain)
        {
            earlier = (chain.ContactKind!, chain.ContactID!.Value);
        }
        var name = (earlier is { } known ? NameOf(known.Kind, known.Id) : null) ?? Draw(shown.Gender ?? PersonNames.AnyGender());
        context.SetValue(Placeholder, name);
        context.SetValue(Placeholder + "FirstName", PersonNames.Split(name).First);
    }

    /// <summary>Whom the story's first part has brought; 0 for nobody of this kind.</summary>
    /// <param name="kind">"Songwriter" or "Producer".</param>
    internal static int Earlier(string kind) => earlier is { } known && known.Kind == kind ? known.Id : 0;

    /// <summary>The newest of a kind has just been met.</summary>
    internal static bool Meet(string kind)
    {
        met = (kind, Db.ExecuteScalar<int>($"SELECT MAX({kind}ID) FROM {kind}s"));
        return true;
    }

    /// <summary>Once a choice has had its effects: its sequel is about whoever was met.</summary>
    internal static void KeepForSequel()
    {
        if (met is var (kind, id))
            Db.Execute("UPDATE ChainedEvents SET ContactKind = ?, ContactID = ? WHERE InitialEventName = ? AND InitialEventWeek = ?", kind, id, GameEventsManager.currentEvent!.EventName, GameManager.weekTotal);
    }

    /// <summary>Most stories go on with nobody from the address book; the others only while the one whom they began with stands there.</summary>
    internal static bool CanGoOn(ChainedEvent chain, GameEvent sequel) =>
        ShownOn(sequel) is null || chain is { ContactKind: { } kind, ContactID: { } id } && NameOf(kind, id) is not null;

    private static StoryPerson? ShownOn(GameEvent card) =>
        GameEventsManager.ReadPeople(card.People).FirstOrDefault(person => person.Name == $"[{Placeholder}]");

    private static string? NameOf(string kind, int id) => Db.ExecuteScalar<string>(
        $"SELECT TRIM(FirstName || ' ' || LastName) FROM {kind}s WHERE {kind}ID = ? AND {ContactRow.IsKnown}", id);

    /// <summary>Stories say "he" or "she": their hair tells it, too.</summary>
    private static string Draw(string gender)
    {
        var name = "";
        for (var left = 20; left > 0 && (name == "" || Likeness.Of?.Invoke(name, gender) is { IsPlain: false }); left--)
        {
            var (first, last) = PersonNames.From(PersonNames.AnyRegion(), gender);
            name = $"{first} {last}";
        }
        return name;
    }
}
