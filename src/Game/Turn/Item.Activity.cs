namespace KEL;

/// <summary>What the activity's feature has declared for its days.</summary>
public partial class Item
{
    /// <summary>Where the books put its cost; that of others counts in the totals only.</summary>
    private string? ExpenseCategory => Declared(rule => rule.Expense)?.Invoke(this);

    private T? Declared<T>(Func<ActivityRule, T?> what) where T : class => ActivityRules.Ask(ItemDescription, ItemTag, what);

    private void StartActivity()
    {
        GoThere();
        if (firstEvent)
            QueueEvent(ItemTag, first: true);
        Declared(rule => rule.FirstDay)?.Invoke(this);
    }

    /// <summary>The player is seen where the activity takes them.</summary>
    private void GoThere()
    {
        // Who works on the sound of a song sits at the desk; somebody else sings.
        var mixes = Session is { Kind: "Remix" or "Remaster" } || ItemTag == "Recording" && AchievementManager.playerStats.CareerType == CareerKind.Producer;
        PlayerActions.SetLocationPhoto(mixes ? "Mixing" : ItemTag, ActivityRules.PlaceOf(ItemDescription) ?? ActivityRules.PlaceOf(Running.Choice));
        if (HomeScreen.instance is { } home)
            (home.GameView.Song, home.GameView.People) = (Session is { SongIDs: [var first, ..] } ? Songs.Find(first) : null, home.GameView.Place == "recording" ? SessionScene.AtDesk(Session) : null);
    }

    private void BeginDay()
    {
        if (HomeScreen.instance is not { } home)
            return;
        home.GameView.LookAhead();
        if (home.GameView.Place is "radio" or "television" or "press")
            GoThere();
    }

    internal void ActivityDay() => Declared(rule => rule.EachDay)?.Invoke(this);

    internal void ResultDay()
    {
        if (GameManager.finalEventDay != LoopCount)
            return;
        if (Declared(rule => rule.Result) is { } result)
            result(this);
        else
            TellResult(isInput: false);
    }

    /// <summary>The activity ends with this week, and does to the player what its days so far have done.</summary>
    /// <param name="message">What the day view says from now on.</param>
    internal void BreakOff(string message)
    {
        var lived = Math.Min(1, LoopCount / Math.Max(DaysToIncrease, 1f));
        (AddToHealth, AddToCreativity, AddToHappiness) =
            (MathF.Round(AddToHealth * lived), MathF.Round(AddToCreativity * lived), MathF.Round(AddToHappiness * lived));
        // A day at least, or it would end on the Monday on which it began.
        (DaysToIncrease, GameManager.finalEventDay) = (Math.Max(LoopCount, 1), 0);
        messageList = [message];
    }

    /// <summary>Draws what an activity's tag has to tell; there may be nothing.</summary>
    private void QueueEvent(string tag, bool final = false, bool first = false)
    {
        var details = GameManager.NewEventDetails(tag, final, first);
        if (details is { requiresInput: false, eventText: { Length: > 0 } text })
            TurnNews.TellLine(ActivityItemViewModel.IconOf(ItemTag), GameManager.dynamicTextCheck(text));
        else
            TurnNews.Tell(details);
    }

    /// <param name="isInput">It asks for something: a song, a record.</param>
    private void TellResult(bool isInput)
    {
        GameManager.hasRequestedInput = isInput;
        QueueEvent(ItemTag, final: true);
    }
}
