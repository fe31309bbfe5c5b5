namespace KEL;

/// <summary>What a press on an activity does: it changes the menu's level, opens a screen, or starts the turn.</summary>
public partial class Item
{
    private static readonly string[] WithoutDays = ["Gift", "Buy Song", "Launch Tour", "Continue Tour"];

    /// <summary>Where the books put its cost; the cost of others counts in the totals only.</summary>
    private string? ExpenseCategory => (ItemTag, Session?.Kind) switch
    {
        ("Recording", "Album" or "EP") => "Album",
        ("Recording", "Single" or "Single from Album" or "Single from EP") => "Single",
        ("Music Video", _) => "Music Video",
        ("Recording", "Demo") or ("Band Retreat", _) => "Misc",
        _ => null
    };

    public void ProcessItem()
    {
        if (GameManager.currentState == GameManager.State.Loading)
        {
            Log.Warn("[Item.ProcessItem] A turn is running already.");
            return;
        }
        if (ItemTag is "Start Camp" or "Continue Camp")
            messageList = ["Writing sessions…", "Late nights in the studio…", "Networking with other writers…"];
        if (ItemTag is "Launch Tour" or "Continue Tour") lastMenu = true;
        if (lastMenu && DaysToIncrease < 1 && !WithoutDays.Contains(ItemTag))
        {
            Log.Warn($"[Item.ProcessItem] Blocked invalid ProcessItem call: lastMenu=true but DaysToIncrease={DaysToIncrease}. This appears to be a navigation item, not a final action.");
            lastMenu = false;
        }
        if (lastMenu) Commit();
        else Navigate();
    }

    /// <summary>A press on a locked activity.</summary>
    public void Locked() => UIMaster.ShowPopupNoPause("Locked", lockedMessage);

    public void resetLoopCount() => LoopCount = 0;

    public void IncreaseDaysToIncrease(int days) => DaysToIncrease += days;

    private void Commit()
    {
        GameManager._Item = this;
        if (ItemTag == "Buy Song" && ItemDescription == "Song Marketplace")
        {
            XamlManager.NavigateToMarketplace();
            return;
        }
        if (ItemTag == "Gift")
        {
            PlayerActions.ReceiveGift(ItemDescription);
            return;
        }
        // Until the first day is over the career is saved as if nothing had been pressed: nothing is paid twice.
        GameManager.HoldSaves = true;
        if (UIMaster.HasInviteBadge) Invitations.CloseUnanswered();

        if (ItemTag == "Recording") PlayerActions.BeginSession(Session ??= UIMaster.BookStudio(this));
        GameManager.currentState = GameManager.State.Loading;
        GameManager.Career.activity = Running;
        (Running.Choice, Running.SecondChoice) = (Session?.Kind ?? GameManager.preMenuVariable1, GameManager.preMenuVariable2);
        if (Object.Get<GameManager>() is null) Object.MoveTo(UIMaster.ActiveButton);
        UIMaster.showGameViewLoading();
        Attributes.AddToMoney(ItemCost, FinanceLabel: ExpenseCategory, IsExpense: true);
        StatsHooks.Tell(new ActivityBegun(ItemTag, ItemDescription, Running.Choice, DaysToIncrease, -ItemCost));
        UIMaster.updateHeaderUI();

        GameManager.finalEventDay = finalEvent ? DaysToIncrease : 0;
        GameManager.subeventCheck = true;
        Run(Turn(AdvanceGamev3(false)));
    }

    private void Navigate()
    {
        if (menuLink == "Music Video" && ItemDescription == "Make a Music Video")
        {
            UIMaster.ShowDuvAvoziModal();
            return;
        }
        if (ItemDescription == "Delete Songs")
        {
            UIMaster.ShowDeleteSongsPopup();
            return;
        }
        if (IsBlockedByContract()) return;
        var level = UIMaster.currentMenuLevel;
        var isTour = menuLink == "Tour";
        if (level == 2 || level == 3 && isTour) GameManager.preMenuVariable1 = ItemDescription;
        if (level == 3 || level == 4 && isTour) GameManager.preMenuVariable2 = ItemDescription;
        UIMaster.menuLink = menuLink;
        if (OpensScreen(level)) return;

        level += ItemDescription == "Back" ? -1 : 1;
        UIMaster.currentMenuLevel = level;
        if (menuLink == "Recording" && level == 3)
        {
            switch (ItemDescription)
            {
                case "Request Features for Recorded Songs": UIMaster.ShowSongSelectionFeaturesPopup("Recorded"); break;
                case "Collaborate on Written Songs": UIMaster.ShowSongSelectionFeaturesPopup("Written"); break;
                case "Demo": UIMaster.ShowDemoSelectionPopup(); break;
                default: UIMaster.ShowSongSelectionPopup(); break;
            }
            return;
        }
        if (ItemDescription == "Back" && menuLink == "Recording" && level == 2) XamlManager.ShowRecordingPopupForRelease(GameManager.preMenuVariable1);
        else if (ItemDescription == "Book Tour with Zuvadavazi")
        {
            UIMaster.currentMenuLevel = 2;
            if (!UIMaster.IsOpen("ZuvadaVazi")) UIMaster.ShowZuvadaVazi();
        }
        else if (ItemDescription == "Cover Songs") UIMaster.ShowCoverArtists();
        else UIMaster.showActivitiesMenu(level);
    }

    /// <summary>Towards its end a deal has no room for another record of some kinds, and says so.</summary>
    private bool IsBlockedByContract()
    {
        var isByOption = ContractManager.playerContract.ContractLength == "Option Periods";
        if (ItemDescription != "Album" && (!isByOption || ItemDescription is not ("EP" or "Deluxe Album"))) return false;
        if (!ContractManager.isReleaseBlocked(ItemDescription)) return false;
        UIMaster.ShowPopupNoPause("Locked", $"You cannot release {(ItemDescription == "Deluxe Album" ? "a" : "an")} {ItemDescription} because your contract is approaching completion.");
        return true;
    }

    /// <summary>Some nodes open a markup screen in place of a level.</summary>
    private bool OpensScreen(int level)
    {
        var row = Catalogue.QueryFirstRecord<menulevels>(
            "SELECT * FROM menulevels WHERE Tag = ? AND Level = ? AND Desc = ?", ItemTag, level, ItemDescription);
        if (row is not { opensXaml: true }) return false;
        switch (ItemTag, ItemDescription)
        {
            case ("Personal Studio", _): XamlManager.ShowPersonalStudioManagement(); return true;
            case ("Recording", "Record Songs"): XamlManager.ShowRecordingPopup(); return true;
            case ("Recording", "Remaster"): XamlManager.ShowRemasteringPopup(); return true;
            case ("Recording", "Remix"): XamlManager.ShowRemixingPopup(); return true;
            case ("Recording", "Schedule Release"): XamlManager.ShowReleaseWizardPopup(); return true;
            case ("Recording", "Create Sample via ZorezOruzi"): XamlManager.NavigateToZorezOruzi(); return true;
            default:
                Log.Warn($"[Item] No screen for '{ItemDescription}' ({ItemTag})");
                return false;
        }
    }
}
