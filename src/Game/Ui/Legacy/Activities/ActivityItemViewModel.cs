/*
 * Presents one Activity to the list, reading its values through on access. It stores no state and
 * announces no changes, so ActivitiesViewModel.LoadActivities builds new entries when something
 * may have changed.
 */
using System.Windows.Input;

namespace KEL;

/// <summary>One entry of the activity hub.</summary>
public sealed class ActivityItemViewModel(Activity activity, ICommand click)
{
    public string Title => activity.Title;
    /// <summary>
    /// The highlight is tested before the tag, so "Choose Your Path" gets its own icon whatever its
    /// tag; a tag not listed here falls to the last one.
    /// </summary>
    public string Icon => IsHighlighted ? "\uf0ec" : ActivityTag switch
    {
        "Gift" => "\uf06b",
        "Music Videos" => "\uf03d",
        "Writing" => "\uf303",
        "Holiday" => "\uf072",
        "Tour" => "\uf0b1",
        "Relax" => "\uf236",
        "Recording" => "\uf130",
        _ => "\uf0c1",
    };

    public bool IsEnabled => activity.Obstacle is null;

    /// <summary>Why it can't be chosen now.</summary>
    public string LockedMessage => activity.Obstacle ?? "";

    public bool IsHighlighted => Title == "Choose Your Path";
    public string ActivityTag => activity.Row.Tag;
    public string MenuLink => activity.Row.FirstLink ?? "";
    public int Cost => activity.Price;
    public string CostText => activity.PriceText;
    public bool ShowCost => !activity.IsFree;

    /// <summary>How long it takes; empty where that is chosen later.</summary>
    public string DurationText => activity.DurationText;

    public menulevels MenuData => activity.Row;
    /// <summary>
    /// LoadActivities gives all entries the same command, which takes the clicked entry as its
    /// parameter.
    /// </summary>
    public ICommand ClickCommand => click;

    internal Activity Activity => activity;
}
