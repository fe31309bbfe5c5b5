namespace KEL;

/// <summary>What the player has chosen on the way down the activities: a kind of record, a destination; on a tour the region, then the size of its halls.</summary>
public sealed record MenuPath(string Choice = "", string SecondChoice = "")
{
    /// <summary>The way that was gone last, for given operations that aren't told one.</summary>
    public static MenuPath Last
    {
        get => new(GameManager.preMenuVariable1, GameManager.preMenuVariable2);
        set => (GameManager.preMenuVariable1, GameManager.preMenuVariable2) = value;
    }

    /// <param name="level">The one that is left.</param>
    /// <param name="link">The branch; on a tour its regions come a level later.</param>
    public MenuPath Then(int level, string link, string chosen)
    {
        var isTour = link == "Tour";
        return new(level == 2 || level == 3 && isTour ? chosen : Choice, level == 3 || level == 4 && isTour ? chosen : SecondChoice);
    }
}
