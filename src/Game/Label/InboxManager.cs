/*
 * Keeps the label's messages in the Inbox table and reads them from there each time, as nothing is
 * cached here. The Add methods for single events build a message, have Today date it and pass it
 * to AddMessage, which inserts it. Lists come from Read, which sets their order, and changes to
 * stored messages go through Change. AddMessage and Change both hand OnInboxUpdated to
 * Db.WhenKept, so that listeners know to read again.
 */
namespace KEL;

/// <summary>The label's mail. What its managers write comes in, urgent matters first.</summary>
public sealed class InboxManager
{
    private InboxManager() { }

    public static InboxManager Instance { get; } = new();

    /// <summary>
    /// Says only that something changed, not what, so a listener has to query anew. The event is
    /// static and holds on to its listeners until they unsubscribe.
    /// </summary>
    public static event Action? OnInboxUpdated;

    /// <summary>
    /// Stores the dates as they are given. Whoever calls this directly has to set DateCreated and
    /// WeekCreated or send the message through Today first.
    /// </summary>
    public void AddMessage(InboxMessage message)
    {
        // Values are bound by position, so columns, question marks and arguments must keep the
        // same order and number. IsRead and IsArchived aren't listed and get the table's defaults.
        Db.Execute("""
            INSERT INTO Inbox (MessageType, Title, Message, Priority, ActionType, ActionData, SenderName, RelatedArtistID, RelatedBandName, Amount,
                DateCreated, WeekCreated, ExpiryDate, IconType)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, message.MessageType, message.Title, message.Message, message.Priority, message.ActionType, message.ActionData, message.SenderName,
            message.RelatedArtistID, message.RelatedBandName, message.Amount, message.DateCreated, message.WeekCreated, message.ExpiryDate, message.IconType);
        Log.Info("[InboxManager] Added new message: " + message.Title);
        Db.WhenKept(() => OnInboxUpdated?.Invoke());
    }

    public List<InboxMessage> GetUnreadMessages() => Read("WHERE IsRead = 0 AND IsArchived = 0");

    public List<InboxMessage> GetAllMessages(bool includeArchived) => Read(includeArchived ? "" : "WHERE IsArchived = 0");

    /// <summary>
    /// The condition is the one in GetUnreadMessages. Change both together, or the count and the
    /// list will disagree.
    /// </summary>
    public int GetUnreadCount() => Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Inbox WHERE IsRead = 0 AND IsArchived = 0");

    /// <summary>
    /// Finds archived messages too, and gives null when there is no such row.
    /// </summary>
    public InboxMessage? GetMessageById(int inboxId) => Db.QueryFirstRecord<InboxMessage>("SELECT * FROM Inbox WHERE InboxID = ?", inboxId);

    public void MarkAsRead(int inboxId) => Change("UPDATE Inbox SET IsRead = 1 WHERE InboxID = ?", inboxId);

    /// <summary>An act that asked what's next has its answer once it has something to do.</summary>
    public void MarkAsAnswered(int bandId) => Change("""
        UPDATE Inbox SET IsRead = 1 WHERE IsRead = 0 AND MessageType = 'ARTIST_ACTION' AND RelatedBandName = (SELECT name FROM bands WHERE BandId = ?)
        """, bandId);

    /// <summary>
    /// The row stays and can still be listed with includeArchived, but it no longer counts as
    /// unread, even if nobody has opened it.
    /// </summary>
    public void ArchiveMessage(int inboxId) => Change("UPDATE Inbox SET IsArchived = 1 WHERE InboxID = ?", inboxId);
    public void DeleteMessage(int inboxId) => Change("DELETE FROM Inbox WHERE InboxID = ?", inboxId);

    /// <summary>A message still counts on its last day.</summary>
    public void CleanupExpiredMessages() => Change("DELETE FROM Inbox WHERE ExpiryDate IS NOT NULL AND ExpiryDate < ?", TurnManager.GetCurrentGameDate());

    public void AddArtistSignedMessage(string bandName, decimal signingCost, int memberCount) => AddMessage(Today(new InboxMessage
    {
        MessageType = "ARTIST_SIGNED",
        Title = "Artist Signed Successfully!",
        Message = $"You have successfully signed {bandName} to your label for ${signingCost:N0}. The {memberCount}-member act is now part of your roster and ready to start working on new material.",
        Priority = 2,
        SenderName = "Label Management",
        RelatedBandName = bandName,
        Amount = signingCost,
        IconType = "success"
    }));

    public void AddContractRejectedMessage(string bandName, string reason) => AddMessage(Today(new InboxMessage
    {
        MessageType = "CONTRACT_REJECTED",
        Title = "Contract Offer Rejected",
        Message = $"{bandName} has rejected your contract offer. Reason: {reason}. You may want to improve your offer or try scouting other artists.",
        Priority = 1,
        SenderName = bandName,
        RelatedBandName = bandName,
        IconType = "warning"
    }));

    /// <summary>
    /// MarkAsAnswered finds these messages by the type ARTIST_ACTION and the band's name. If either
    /// is set differently here, they stay unread after the act has got something to do.
    /// </summary>
    public void AddArtistActionMessage(string bandName, string actionType, string resultText) => AddMessage(Today(new InboxMessage
    {
        MessageType = "ARTIST_ACTION",
        Title = $"{bandName} - {actionType} Complete",
        Message = resultText,
        Priority = 1,
        SenderName = bandName,
        RelatedBandName = bandName
    }));

    /// <summary>
    /// Priority 3 is the highest that the methods here give, so a milestone stands above newer
    /// messages of other kinds.
    /// </summary>
    public void AddLabelMilestoneMessage(string milestone, string description) => AddMessage(Today(new InboxMessage
    {
        MessageType = "LABEL_MILESTONE",
        Title = "Label Milestone: " + milestone,
        Message = description,
        Priority = 3,
        SenderName = "Label Management",
        IconType = "star"
    }));

    /// <summary>
    /// The amount is stored with the sign it comes with; isIncome decides only the type and the
    /// icon.
    /// </summary>
    public void AddFinancialMessage(string title, string message, decimal amount, bool isIncome) => AddMessage(Today(new InboxMessage
    {
        MessageType = isIncome ? "INCOME" : "EXPENSE",
        Title = title,
        Message = message,
        Priority = 1,
        SenderName = "Financial Department",
        Amount = amount,
        IconType = isIncome ? "money-positive" : "money-negative"
    }));

    /// <summary>Dates a message by the game's calendar: what the week's end brings is of its Sunday.</summary>
    internal static InboxMessage Today(InboxMessage message)
    {
        (message.DateCreated, message.WeekCreated) = (StoredDate.Text(Item.DayInSight), GameManager.weekTotal);
        // This is the same object, changed in place, and is returned so that the call can stand
        // inside AddMessage.
        return message;
    }

    /// <summary>
    /// Priority goes before age: a message of priority 2 from week 3 stands above one of priority 1
    /// from week 9. Within a week the latest row comes first. The text in which becomes part of the
    /// SQL, so pass only fixed conditions.
    /// </summary>
    private static List<InboxMessage> Read(string which) =>
        Db.Query<InboxMessage>($"SELECT * FROM Inbox {which} ORDER BY Priority DESC, WeekCreated DESC, InboxID DESC");

    /// <summary>
    /// Fits statements with exactly one parameter. Listeners are told even when no row matched.
    /// </summary>
    private static void Change(string sql, object value)
    {
        Db.Execute(sql, value);
        Db.WhenKept(() => OnInboxUpdated?.Invoke());
    }
}
