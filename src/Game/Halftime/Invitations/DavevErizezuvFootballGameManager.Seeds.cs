/*
 * Reads the wordings from the catalogue by role and finds one by its key. The Find methods fall
 * back on the role's first wording, so they need at least one row for it, while
 * TryFindGuestPerformerInviteSeed returns null for an unknown key.
 */
namespace KEL;

/// <summary>How invitations are worded, five ways for each role.</summary>
public static partial class DavevErizezuvFootballGameManager
{
    public static TestInviteSeed[] TestInvites => SeedsFor(AttendeeRole);
    public static TestInviteSeed[] GuestPerformerInvites => SeedsFor(GuestPerformerRole);
    public static TestInviteSeed[] HeadlinerInvites => SeedsFor(HeadlinerRole);

    public static TestInviteSeed FindInviteSeed(string? key) => Find(TestInvites, key) ?? TestInvites[0];
    public static TestInviteSeed FindGuestPerformerInviteSeed(string? key) => TryFindGuestPerformerInviteSeed(key) ?? GuestPerformerInvites[0];
    /// <summary>
    /// Lets a rewrite tell a stored variant that still exists from one for which it must pick anew.
    /// </summary>
    public static TestInviteSeed? TryFindGuestPerformerInviteSeed(string? key) => Find(GuestPerformerInvites, key);
    public static TestInviteSeed FindHeadlinerInviteSeed(string? key) => Find(HeadlinerInvites, key) ?? HeadlinerInvites[0];

    /// <summary>
    /// The order by rowid settles which wording is the fallback.
    /// </summary>
    private static TestInviteSeed[] SeedsFor(string role) => [.. Catalogue.Query<TestInviteSeed>("SELECT * FROM HalftimeInvites WHERE Role = ? ORDER BY rowid", role)];

    private static TestInviteSeed? Find(TestInviteSeed[] seeds, string? key) => Array.Find(seeds, seed => seed.Key == key);
}
