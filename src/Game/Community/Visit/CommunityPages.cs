/*
 * Holds which page of a visit is in front and carries out home, profile, back and refresh. Front
 * changes only in Show, which also closes the track or the editor when another page takes over.
 * The visit stores a section, list or track before it calls Show, and that order matters, since
 * Title and IsEmpty read the object of the page in front without a null test. GoHome, GoToProfile
 * and BackFromBrowsing interrupt running loads first, then show the next page and only then forget
 * the list.
 */
namespace KEL;

internal enum CommunityPage { Home, Section, List, Track, Profile, Editor }

/// <summary>Which page is in front, and the ways between them.</summary>
/// <param name="leave">Leaves the platform.</param>
internal sealed class CommunityPages(CommunityVisit visit, Action leave)
{
    public CommunityPage Front { get; private set; }
    public bool IsHome => Front == CommunityPage.Home;
    public bool IsSection => Front == CommunityPage.Section;
    public bool IsList => Front == CommunityPage.List;
    public bool IsTrack => Front == CommunityPage.Track;
    public bool IsProfile => Front == CommunityPage.Profile;
    public bool IsEditor => Front == CommunityPage.Editor;

    /// <summary>What stands over the page.</summary>
    public string Title => Front switch
    {
        CommunityPage.Section => visit.Section!.Title,
        CommunityPage.List => visit.List!.Title,
        CommunityPage.Profile or CommunityPage.Editor => "Your profile",
        CommunityPage.Track => visit.Track!.Title,
        _ => "Zorez Oruzi",
    };

    /// <summary>Nothing is there but what the player is told.</summary>
    public bool IsEmpty => Front switch
    {
        CommunityPage.Home => !visit.Home.HasContent,
        CommunityPage.Section => !visit.Section!.HasContent,
        CommunityPage.List => !visit.List!.HasContent,
        CommunityPage.Track => visit.Track!.Detail is null,
        _ => false,
    };

    public void Show(CommunityPage next)
    {
        // Set first, because the two tests below must see the new page: going from one track to
        // another keeps the track that the visit has just stored.
        Front = next;
        if (!IsTrack)
            visit.CloseTrack();
        if (!IsEditor)
            visit.Profile.CloseEditor();
        visit.Changed();
    }

    /// <summary>Unsaved changes of the player's profile are asked for first.</summary>
    public void Leave(Action next)
    {
        if (IsEditor && visit.Profile.Editor is { } editor)
            editor.RequestLeave(next);
        else
            next();
    }

    public void GoHome()
    {
        visit.Interrupt();
        Show(CommunityPage.Home);
        visit.Forget();
        visit.Home.Load();
    }

    public void GoToProfile()
    {
        visit.Interrupt();
        // Interrupt ends the busy state but keeps the last message, which would otherwise stay on
        // the profile.
        visit.Loading.Say("");
        Show(CommunityPage.Profile);
        visit.Forget();
        visit.Profile.Load();
    }

    public void GoBack()
    {
        // One press undoes one layer: the report first, then the track, then the editor's
        // pictures, its edit and the editor itself. With both IsImageEditor and IsEditing true,
        // only the pictures are cancelled.
        if (visit.Report.IsOpen)
            visit.Report.Close();
        else if (IsTrack)
            visit.Track!.GoBack();
        else if (IsEditor && visit.Profile.Editor is { IsImageEditor: true } pictures)
            pictures.CancelImageCommand.Execute();
        else if (IsEditor && visit.Profile.Editor is { IsEditing: true } editor)
            editor.CancelEditCommand.Execute();
        else if (IsEditor)
            Leave(GoToProfile);
        else if (IsHome || IsProfile)
            Close();
        else
            BackFromBrowsing();
    }

    public void Refresh()
    {
        if (IsTrack)
            visit.Track!.Refresh();
        else if (IsEditor)
            visit.Profile.Editor?.RefreshCommand.Execute();
        else if (IsSection)
            visit.Section!.Refresh();
        else if (IsProfile)
            visit.Profile.Load();
        else if (IsList)
            visit.List!.Refresh();
        else
            visit.Home.Load();
    }

    /// <summary>Shows a page as it was left. Covers that were still on their way then are fetched.</summary>
    public void ReturnTo(CommunityPage left)
    {
        Show(left);
        if (IsHome || IsSection)
            visit.CollectionCards.Complete();
        if (IsList)
            visit.List!.ComeBack();
        if (IsHome && (!visit.Home.HasContent || visit.Home.IsOutdated))
            visit.Home.Load();
    }

    private void BackFromBrowsing()
    {
        visit.Interrupt();
        visit.Loading.Say("");
        // A list opened from a section returns there while the section is still held; a list from
        // elsewhere, or the section itself, returns to the home. IsFromSection is read from the
        // list, so Forget has to wait.
        ReturnTo(IsList && visit.List!.IsFromSection && visit.Section is not null ? CommunityPage.Section : CommunityPage.Home);
        visit.Forget();
    }

    private void Close()
    {
        visit.Interrupt();
        leave();
    }
}
