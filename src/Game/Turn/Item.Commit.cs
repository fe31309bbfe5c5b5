namespace KEL;

/// <summary>What a press on an activity does: it changes the menu's level, opens a screen, or starts the turn.</summary>
public partial class Item
{
    public partial void ProcessItem()
    {
        if (GameManager.currentState == GameManager.State.Loading)
        {
            Log.Warn("[Item.ProcessItem] A turn is running already.");
            return;
        }
        if (ActivityRules.Open(ItemDescription, ItemTag, lastMenu))
            return;
        var isDue = ActivityRules.IsDue(ItemTag);
        lastMenu |= isDue;
        if (lastMenu && DaysToIncrease < 1 && !isDue)
        {
            Log.Warn($"[Item.ProcessItem] Blocked invalid ProcessItem call: lastMenu=true but DaysToIncrease={DaysToIncrease}. This appears to be a navigation item, not a final action.");
            lastMenu = false;
        }
        if (lastMenu)
            Commit();
        else
            Navigate();
    }

    public void IncreaseDaysToIncrease(int days) => DaysToIncrease += days;

    private void Commit()
    {
        GameManager._Item = this;
        // Until all of its beginning is done, the career is saved as if nothing had been pressed: nothing is paid twice.
        GameManager.HoldSaves = true;
        try
        {
            Db.InTransaction(Begin);
        }
        catch
        {
            GameManager.currentState = GameManager.State.Running;
            GameManager.HoldSaves = false;
            throw;
        }
        if (UIMaster.HasInviteBadge)
            Invitations.CloseUnanswered();
        if (Object.Get<GameManager>() is null)
            Object.MoveTo(UIMaster.ActiveButton);
        UIMaster.showGameViewLoading();
        StatsHooks.Tell(new ActivityBegun(ItemTag, ItemDescription, Running.Choice, DaysToIncrease, -ItemCost));
        UIMaster.updateHeaderUI();
        GameManager.subeventCheck = true;
        Run(AdvanceGamev3(false));
    }

    /// <summary>Paid for, or not begun.</summary>
    private void Begin()
    {
        if (ItemTag == "Recording")
            RecordingSession.Begin(Session ??= UIMaster.BookStudio(this));
        GameManager.currentState = GameManager.State.Loading;
        WeekResult.Forget();
        GameManager.Career.activity = Running;
        // Four weeks of gigs are no four weeks at home.
        GameManager.Career.firsts?.UnionWith([ItemDescription, ItemTag + ItemDescription]);
        Running.Choice = Session?.Kind ?? Running.Choice;
        Attributes.AddToMoney(ItemCost, ExpenseCategory);
        GameManager.finalEventDay = finalEvent ? DaysToIncrease : 0;
    }

    /// <summary>A further choice, in the legacy list.</summary>
    private void Navigate()
    {
        var level = UIMaster.currentMenuLevel;
        UIMaster.menuLink = menuLink;
        UIMaster.ShowActivities(level + 1, Path.Then(level, menuLink, ItemDescription));
    }
}
