/*
 * Shows the collections of one section, read from the server by the section's id. Open checks the
 * request, interrupts what the visit was doing, shows a new page and calls Read, which fills it
 * through CollectionCards. Refresh is another Open with the page's own values, so reading anew
 * replaces the page.
 */
namespace KEL;

/// <summary>All collections of one kind.</summary>
internal sealed class CollectionSection(CommunityVisit visit, string id, string title, string? description) : CommunitySection(visit, id, title, description)
{
    public const string Unnamed = "Collections";

    public static void Open(CommunityVisit visit, string id, string title, string? description)
    {
        if (!visit.IsAlive || visit.Loading.MustWait)
            return;
        // Checked before Interrupt, so a refused id leaves the present page as it is.
        if (id.Any(letter => !char.IsAscii(letter)))
        {
            visit.Loading.Say("This section is unavailable.");
            return;
        }
        visit.Interrupt();
        visit.Loading.Say("");
        // One that is only read anew stays where it was scrolled to.
        var section = new CollectionSection(visit, id, title, description) { Scroll = visit.Section is { } shown && shown.Id == id ? shown.Scroll : 0 };
        // Show comes after the scroll position was taken, which is read from the section shown
        // until now.
        visit.Show(section);
        section.Read();
    }

    public override void Refresh() => Open(Visit, Id, Title, Description);

    private void Read()
    {
        var isWanted = Visit.Loading.Begin("Loading collections…");
        Visit.CollectionsApi.Section(PathOf(Id), Visit.Uid, answer =>
        {
            if (!isWanted() || !IsShown || Visit.LacksCollections(answer))
                return;
            // A successful answer for another section counts as a failure too.
            if (answer is not { Succeeded: true, Value: { schema_version: 2, section: { items: not null } section } } || section.section_id != Id)
            {
                Visit.Loading.Fail(answer);
                return;
            }
            (Title, Description) = (section.title ?? Unnamed, section.description);
            Visit.CollectionCards.Add(Collections, CollectionsHome.ItemsOf(section));
            Visit.Loading.End(HasContent ? "" : "No collections here yet.");
        });
    }
}
