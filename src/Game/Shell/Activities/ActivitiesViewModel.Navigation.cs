using System.Runtime.CompilerServices;

namespace KEL;

/// <summary>Where a press leads: into a branch, to another screen, or into the week.</summary>
public sealed partial class ActivitiesViewModel
{
    /// <summary>What a career's player has last pressed at each place of the first level.</summary>
    private static readonly ConditionalWeakTable<Save, Dictionary<int, string>> habits = [];

    /// <summary>Goes through doors only, as far as they are open: no week begins.</summary>
    internal void GoDown(IEnumerable<string> way)
    {
        foreach (var title in way)
        {
            if (Activities.FirstOrDefault(entry => entry.Activity.Title == title) is not { MenuData.lastMenu: false, IsEnabled: true } door)
                return;
            OnActivityClick(door);
        }
    }

    private void OnActivityClick(ActivityItemViewModel? entry)
    {
        if (entry is not { IsEnabled: true })
            return;
        var row = entry.MenuData;
        if (menuStack.Count == 0 && !row.lastMenu)
            Habits[Activities.IndexOf(entry)] = entry.Activity.Title;
        if (ActivityRules.Open(entry.Activity.Title, row.Tag, row.lastMenu))
            return;
        if (row.lastMenu)
            Purse.Own.AskFirst(entry.Title, entry.Activity.Price, entry.Activity.IsFree ? "Go ahead" : "Book it", () => Begin(entry), WhatItDecides(entry));
        else
            EnterSubmenu(row);
    }

    private static Dictionary<int, string> Habits => habits.GetOrCreateValue(GameManager.Career);

    /// <summary>A hand that knows the way presses what has moved there.</summary>
    private string WhatItDecides(ActivityItemViewModel entry) =>
        entry.Activity.Decides is { Length: > 0 } decides ? decides
        : menuStack.Count == 0 && HasMoved(entry) ? ActivityRules.WholeWeek : "";

    private bool HasMoved(ActivityItemViewModel entry) => Habits.TryGetValue(Activities.IndexOf(entry), out var before) && before != entry.Activity.Title;

    private void Begin(ActivityItemViewModel entry)
    {
        if (menuStack.Count == 0)
            Habits[Activities.IndexOf(entry)] = entry.Activity.Title;
        entry.Activity.Begin();
    }

    /// <summary>One choice is none: a level that holds a single door is passed, on the way down and back.</summary>
    private ActivityItemViewModel? OnlyDoor => menuStack.Count > 0 && Activities is [{ IsEnabled: true, MenuData.lastMenu: false } only] ? only : null;

    private void OnGoBack()
    {
        do
        {
            if (!menuStack.TryPop(out var parent))
            {
                Shell.Leave(this);
                return;
            }
            here = parent;
            LoadActivities();
        }
        while (OnlyDoor is not null);
    }

    private void EnterSubmenu(menulevels row)
    {
        var link = string.IsNullOrEmpty(row.FirstLink) ? row.Tag : row.FirstLink;
        if (string.IsNullOrEmpty(link))
        {
            Log.Warn("[ActivitiesViewModel] Missing menu link for submenu navigation.");
            return;
        }
        var chosen = row.Desc ?? "";
        var path = here.Path.Then(here.Level, link, chosen);
        menuStack.Push(here);
        here = new ActivitiesMenuState(Math.Max(1, row.Level < 1 ? here.Level : row.Level) + 1, link, path.Choice, path.SecondChoice, chosen);
        LoadActivities();
        if (OnlyDoor is { } only)
            OnActivityClick(only);
    }

    /// <param name="Chosen">The entry that led there.</param>
    public sealed record ActivitiesMenuState(int Level, string MenuLink, string PreMenuVar1, string PreMenuVar2, string Chosen)
    {
        internal MenuPath Path => new(PreMenuVar1, PreMenuVar2);
    }
}
