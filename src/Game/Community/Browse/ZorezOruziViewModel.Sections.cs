/*
 * Shows one section of the home as a page of collection cards. OpenSection checks the request,
 * BeginSection shows the emptied page, and the answer fills SectionCollections if that section is
 * still the one shown. BackFromBrowse leads from a collection to its section, or else to the home.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>All of one row of the home.</summary>
public sealed partial class ZorezOruziViewModel
{
    private const string FreshReleases = "fresh-releases";

    /// <summary>
    /// Refresh hands both back to OpenSection to read the same section again.
    /// </summary>
    private string? sectionId, sectionPath;

    /// <summary>Back leads from the collection to the section.</summary>
    private bool collectionFromSection;

    public ObservableCollection<ZorezOruziCollectionCard> SectionCollections { get; } = [];
    public string SectionTitle { get; private set; } = "Collections";
    public string? SectionDescription { get; private set; }
    public bool HasSectionDescription => !string.IsNullOrEmpty(SectionDescription);

    private static string SectionPath(string? id) => "/zorezoruzi/v2/sections/" + id;

    private void OpenSection(string? id, string? metadataPath, string? title, string? description)
    {
        // Returns without a message. After a 429 at 100 with a retry of 2 seconds, for instance,
        // nothing is asked until 105.
        if (!Alive() || !ShowCollectionCards || !PlatformId.IsValid(id) || FrameClock.Real < retryAfter)
            return;
        // The path has to be exactly the one built from the id. A null path already differs, so
        // Any isn't reached with it.
        if (metadataPath != SectionPath(id) || metadataPath.Any(letter => !char.IsAscii(letter)))
        {
            SetMessage("This section is unavailable.");
            return;
        }
        // Comes before the account check, so the page also appears while the connection is still
        // missing.
        BeginSection(id!, title, description);
        if (string.IsNullOrEmpty(uid))
        {
            SetMessage(Connecting);
            return;
        }
        var isWanted = Begin("Loading collections…");
        collectionsApi.Section(metadataPath, uid, answer =>
        {
            if (!isWanted() || !IsSection || sectionId != id || BrowseDisabled(answer))
                return;
            SetBusy(false);
            // An answer with another schema version, without items or for another section id
            // counts as a failure.
            if (answer is not { Succeeded: true, Value: { schema_version: 2, section: { items: not null } section } } || section.section_id != id)
            {
                ShowFailure(answer);
                return;
            }
            (SectionTitle, SectionDescription) = (section.title ?? "Collections", section.description);
            AddCollectionCards(SectionCollections, ItemsOf(section));
            BrowseChanged();
            SetMessage(SectionCollections.Count > 0 ? "" : "No collections here yet.");
        });
    }

    /// <summary>Shows the page, empty. One that is only read anew stays where it was scrolled to.</summary>
    private void BeginSection(string id, string? title, string? description)
    {
        ClearDiscoverySection();
        InvalidateBrowse();
        SetBusy(false);
        // Has to be compared before sectionId is overwritten below.
        if (id != sectionId)
            SectionScrollOffset = 0;
        (sectionId, sectionPath) = (id, SectionPath(id));
        // The covers are released while the cards can still be reached through the list.
        foreach (var card in SectionCollections)
            ReleaseCover(card);
        SectionCollections.Clear();
        (SectionTitle, SectionDescription) = (title ?? "Collections", description);
        ForgetCollection();
        collectionFromSection = false;
        SetMessage("");
        SetPage(Page.Section);
    }

    private void BackFromBrowse()
    {
        InvalidateBrowse();
        SetBusy(false);
        SetMessage("");
        // Read before the flag and the collection are cleared below, as the choice depends on
        // them.
        var left = IsCollection && collectionFromSection && sectionId is not null ? Page.Section : Page.Home;
        collectionFromSection = false;
        ForgetCollection();
        ReturnTo(left);
    }
}
