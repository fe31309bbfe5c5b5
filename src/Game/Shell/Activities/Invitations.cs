namespace KEL;

/// <summary>
/// All that waits for the player's answer: one list for both activity menus and home's badge. Each feature declares in
/// its <see cref="Feature.Join"/> where its cards come from.
/// </summary>
public static class Invitations
{
    internal const string NewsKind = "Invitation";

    private static readonly List<(Func<IEnumerable<InviteEntryViewModel>> Cards, Action? Unanswered)> sources = [];

    /// <param name="unanswered">What becomes of them when the next activity begins; without it they stay open.</param>
    public static void Add(Func<IEnumerable<InviteEntryViewModel>> cards, Action? unanswered = null) => sources.Add((cards, unanswered));

    /// <summary>Rows of <c>Invites</c> that have their texts in the catalogue. The next activity declines them, unless they have a day of their own.</summary>
    /// <param name="category">The category of such invitations in <c>invitationevents</c>.</param>
    /// <param name="lastDay">Until when they wait; whoever names it closes them.</param>
    public static void Add(string category, Action<InviteEntryViewModel> open, Func<Invites, DateTime>? lastDay = null) =>
        Add(() => FromTable(category, open, lastDay), lastDay is null ? () => Decline(category) : null);

    public static List<InviteEntryViewModel> Pending()
    {
        var cards = new List<InviteEntryViewModel>();
        foreach (var source in sources)
            Loop.Call(() => cards.AddRange(source.Cards()));
        return [.. cards.OrderBy(card => card.Order)];
    }

    /// <summary>The next activity begins.</summary>
    internal static void CloseUnanswered()
    {
        foreach (var (_, unanswered) in sources)
        {
            if (unanswered is not null)
                TurnTable.Settle("turn.invitations", unanswered);
        }
    }

    /// <summary>An activity has begun: what waits in the list, but not until it ends, is asked about now.</summary>
    internal static void AskInTime()
    {
        foreach (var card in Pending().Where(card => card.WantsAnswer))
            Tell(card);
    }

    /// <summary>An invitation has come in. Most wait in the list; one that would run out before the running activity ends is news of the turn.</summary>
    public static void Tell(InviteEntryViewModel card) => Tell(card.RowId, card.InviteType, card.LastDay);

    /// <param name="isGreat">Nobody should find it in a list.</param>
    internal static void Tell(int row, string type, DateTime? lastDay, bool isGreat = false)
    {
        var isUrgent = EndsTooSoon(lastDay) || isGreat && GameManager.currentState == GameManager.State.Loading;
        if (isUrgent && !TurnNews.List.Exists(news => news.Kind == NewsKind && news.Id == row && news.Title == type))
            TurnNews.Tell(NewsKind, row, type);
    }

    /// <summary>The running activity leaves no time to answer later.</summary>
    internal static bool EndsTooSoon(DateTime? lastDay) => GameManager.currentState == GameManager.State.Loading && lastDay < Item.NextFreeMonday;

    internal static void Open(NewsEntry news) => Pending().Find(card => card.RowId == news.Id && card.InviteType == news.Title)?.Open();

    private static ILookup<string, invitationevents> TextsOf(string category) => Catalogue
        .Query<invitationevents>("SELECT * FROM invitationevents WHERE COALESCE(NULLIF(TRIM(InviteCategory), ''), InviteType) = ? ORDER BY rowid", category)
        .ToLookup(text => text.InviteType ?? "");

    private static IEnumerable<InviteEntryViewModel> FromTable(string category, Action<InviteEntryViewModel> open, Func<Invites, DateTime>? lastDay)
    {
        var texts = TextsOf(category);
        foreach (var invite in Db.Query<Invites>("SELECT rowid AS rowid, * FROM Invites WHERE PlayerResponse IS NULL"))
        {
            // The row itself picks its text: an invitation reads the same at each look, and looking draws nothing.
            if (texts[invite.InviteType ?? ""].ToList() is not { Count: > 0 } choice)
                continue;
            var text = choice[(invite.rowid + invite.Week) % choice.Count];
            var who = invite.String1 ?? "";
            var isAward = category == "Award Show";
            var until = lastDay?.Invoke(invite);
            yield return new InviteEntryViewModel
            {
                Title = (text.InviteTitle ?? "").Replace("[Award Show]", who).Replace("[Artist]", who),
                Subtitle = isAward ? invite.InviteType ?? "" : who,
                Message = (text.InviteText ?? "").Replace("[Artist]", who).Replace("[awardshow]", who),
                Option1 = text.Option1 ?? "", Option2 = text.Option2 ?? "", Option3 = text.Option3 ?? "",
                RowId = invite.rowid, InviteType = invite.InviteType ?? "", InviteCategory = category, Opens = open,
                ArtistName = isAward ? "" : who, Awardshow = isAward ? who : "",
                LastDay = until,
                Deadline = until is { } day ? "Answer by " + StoredDate.Show(StoredDate.Text(day), "MMM d") : InviteEntryViewModel.UntilNextActivity
            };
        }
    }

    private static void Decline(string category)
    {
        foreach (var type in TextsOf(category))
        {
            foreach (var who in Db.Query<string>("SELECT String1 FROM Invites WHERE PlayerResponse IS NULL AND InviteType = ?", type.Key))
                TurnNews.TellLine("envelope", $"{who} got no answer from you and asked somebody else.");
            Invites.CloseUnanswered(type.Key);
        }
    }
}
