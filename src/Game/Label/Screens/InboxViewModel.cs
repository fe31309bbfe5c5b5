/*
 * Shows the label's mail as a list that can be searched, and opens single messages in a dialog.
 * LoadInboxMessages rebuilds the whole list at the start, at each change of the search text and
 * whenever InboxManager reports an update. InboxMessageItemViewModel turns a stored message into
 * texts, colours and icons, and the detail dialog reuses that same item. Reading, archiving and
 * deleting go through InboxManager by the message's ID; the list is never edited in place.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>The label's mail, urgent matters first.</summary>
public sealed class InboxViewModel : ViewModelBase
{
    private readonly MainViewModel? main;
    private string searchText = "";

    public InboxViewModel(MainViewModel? main)
    {
        this.main = main;
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        LoadInboxMessages();
        // The event belongs to the class InboxManager, not to this screen, so it would keep a
        // closed screen alive and loading. Dispose has to take this handler off again.
        InboxManager.OnInboxUpdated += LoadInboxMessages;
    }

    public ICommand GoBackCommand { get; }
    public IReadOnlyList<InboxMessageItemViewModel> InboxMessages { get; private set; } = [];

    /// <summary>What was archived comes back in a search only.</summary>
    public bool CanSearch { get; private set; }
    /// <summary>
    /// An empty list has two meanings, told apart by the search text: without one there is no mail
    /// to show, with one nothing matched.
    /// </summary>
    public bool IsEmpty => InboxMessages.Count == 0 && searchText == "";
    public bool IsNothingFound => InboxMessages.Count == 0 && searchText != "";

    public string SearchText
    {
        get => searchText;
        set
        {
            if (SetProperty(ref searchText, value))
                LoadInboxMessages();
        }
    }

    private void LoadInboxMessages()
    {
        var all = InboxManager.Instance.GetAllMessages(includeArchived: true);
        var text = searchText.Trim();
        // Counts archived mail too, so the search stays within reach when the list itself is
        // empty.
        CanSearch = all.Count > 0;
        // Archived mail is dropped only while there is no search text. That happens before the
        // wrapping, because the item doesn't expose whether it is archived. The order is the one
        // that GetAllMessages returns.
        InboxMessages = [.. all.Where(message => text != "" || !message.IsArchived)
            .Select(message => new InboxMessageItemViewModel(message, ViewMessage)).Where(message => message.Matches(text))];
        OnPropertyChanged("");
    }

    private void ViewMessage(InboxMessageItemViewModel message)
    {
        Shell.Open(new InboxMessageDetailDialogViewModel(main, message));
        // Mail that was read before isn't marked again. The dialog holds its own item, so it
        // doesn't depend on the list, which may be rebuilt while it is open.
        if (!message.IsRead)
            InboxManager.Instance.MarkAsRead(message.InboxID);
    }

    protected override void Dispose(bool disposing)
    {
        InboxManager.OnInboxUpdated -= LoadInboxMessages;
        base.Dispose(disposing);
    }
}

public sealed class InboxMessageItemViewModel(InboxMessage message, Action<InboxMessageItemViewModel> open)
{
    public int InboxID => message.InboxID;
    public string From => message.SenderName ?? "System";
    public string Subject => message.Title;
    public string Message => message.Message;
    /// <summary>
    /// A date that can't be read becomes an empty text, and Detail then leaves out the dot as well.
    /// </summary>
    public string Date => StoredDate.Read(message.DateCreated)?.ToString("MMM d, yyyy") ?? "";
    /// <summary>
    /// With the act Nova, the subject "Contract signed" gives "Nova • Jan 5, 2030", while "Nova has
    /// signed" gives the sender and the date.
    /// </summary>
    public string Detail => Date == "" ? About : $"{About} • {Date}";
    public bool IsRead => message.IsRead;
    public bool IsNew => !IsRead;
    public int Priority => message.Priority;
    /// <summary>
    /// Priority 1 and any number not listed count as normal, here and in the colour below.
    /// </summary>
    public string PriorityText => Priority switch { 0 => "Low", 2 => "High", 3 => "Urgent", _ => "Normal" };
    public string PriorityColor => Priority switch { 0 => Tone.Quiet, 2 => Tone.Waiting, 3 => Tone.Bad, _ => Tone.Plain };

    /// <summary>Why bad news stands above newer mail; good news speaks for itself.</summary>
    public string Mark => Priority > 1 && message.IconType == "warning" ? PriorityText : "";

    public ICommand OpenCommand => new DelegateCommand(() => open(this));

    /// <summary>The act that it is about; none when the label itself writes.</summary>
    public string? Act => message.MessageType.StartsWith("SYSTEM") || message.MessageType.StartsWith("LABEL") ? null : message.RelatedBandName;
    public bool HasAct => Act is not null;

    /// <summary>A subject that doesn't say whom it is about has them beside it, in place of the sender.</summary>
    private string About => Act is { } act && !Subject.Contains(act, StringComparison.Ordinal) ? act : From;

    public string Icon => message.IconType switch
    {
        "success" => "circle-check",
        "warning" => "triangle-exclamation",
        "star" => "star",
        "money-positive" => "sack-dollar",
        "money-negative" => "receipt",
        _ => "envelope"
    };

    /// <summary>
    /// Searches the sender as shown, so a message without a sender is matched as "System".
    /// </summary>
    public bool Matches(string text) => new[] { From, Subject, Message }.Any(part => part.Holds(text));
}

/// <summary>One message of the label's mail.</summary>
public sealed class InboxMessageDetailDialogViewModel : ViewModelBase, IDialog
{
    private readonly MainViewModel? main;
    private readonly InboxMessageItemViewModel message;

    public InboxMessageDetailDialogViewModel(MainViewModel? main, InboxMessageItemViewModel message)
    {
        (this.main, this.message) = (main, message);
        CloseCommand = new DelegateCommand(() => Shell.Leave(this));
        ArchiveMessageCommand = new DelegateCommand(() => PutAway(InboxManager.Instance.ArchiveMessage, "archived. You can still search for it"));
        DeleteMessageCommand = new DelegateCommand(() => PutAway(InboxManager.Instance.DeleteMessage, "deleted"));
    }

    public string Title => message.Subject;
    public string Message => message.Message;
    public string Detail => message.Detail;
    public string PriorityText => message.PriorityText;
    public string PriorityColor => message.PriorityColor;
    public ICommand CloseCommand { get; }
    public ICommand ArchiveMessageCommand { get; }
    public ICommand DeleteMessageCommand { get; }

    /// <summary>
    /// The last argument completes the sentence of the toast, after the subject in quotes. The
    /// action returns nothing, so the toast and the closing follow unless it throws.
    /// </summary>
    private void PutAway(Action<int> how, string done)
    {
        how(message.InboxID);
        main?.ShowInfoToast($"\"{message.Subject}\" {done}");
        Shell.Leave(this);
    }
}
