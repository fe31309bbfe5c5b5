using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Shows any event card at once, whatever it waits for.</summary>
public sealed class DevInternalEventTriggerViewModel : ViewModelBase
{
    private const string Tag = "[DevInternalEventTriggerViewModel] ";

    public DevInternalEventTriggerViewModel()
    {
        LoadEvents();
        PickCommand = new DelegateCommand<EventItem>(item => SelectedEventItem = item);
        TriggerEventCommand = new DelegateCommand(TriggerEvent);
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    /// <summary>A part of the names that are wanted: the list has only room for the first two hundred.</summary>
    public string SearchText
    {
        get;
        set
        {
            if (SetProperty(ref field, value))
                LoadEvents();
        }
    } = "";

    public ObservableCollection<EventItem> EventItems { get; } = [];
    public EventItem? SelectedEventItem { get; set => SetProperty(ref field, value); }

    /// <summary>What was played from here, the latest first.</summary>
    public ObservableCollection<string> EventHistory { get; } = [];

    public bool IsConfirmationVisible { get; private set => SetProperty(ref field, value); }
    public DelegateCommand<EventItem> PickCommand { get; }
    public DelegateCommand TriggerEventCommand { get; }
    public DelegateCommand GoBackCommand { get; }

    private void LoadEvents()
    {
        EventItems.Clear();
        foreach (var card in Db.Query<GameEvent>("SELECT Id, EventName FROM GameEvents WHERE instr(lower(EventName), lower(?)) > 0 ORDER BY EventName LIMIT 200", SearchText))
            EventItems.Add(new EventItem(card.Id, $"{card.EventName} (#{card.Id})"));
        SelectedEventItem = EventItems.FirstOrDefault();
    }

    private void TriggerEvent()
    {
        if (SelectedEventItem is not { } item)
        {
            Log.Warn(Tag + "No event selected");
            return;
        }
        if (Db.QueryFirstRecord<GameEvent>("SELECT * FROM GameEvents WHERE Id = ?", item.Id) is not { } card)
        {
            Log.Warn($"{Tag}Event not found: {item.Id}");
            return;
        }
        // A career without a manager, say, has no cards about one.
        var isShown = GameEventsManager.PlayEvent(card, GameEventsManager.priorContext);
        EventHistory.Insert(0, (isShown ? "Triggered: " : "Has nobody to tell of: ") + item.DisplayName);
        IsConfirmationVisible = true;
    }

    public sealed record EventItem(int Id, string DisplayName);
}
