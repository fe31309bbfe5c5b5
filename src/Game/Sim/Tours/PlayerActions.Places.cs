namespace KEL;

/// <summary>Where the player lives, and what is seen behind them.</summary>
public static partial class PlayerActions
{
    public static string GetHome() => GameManager.PlayerDataService.ExecuteScalar<string>("SELECT ItemTitle FROM Inventory WHERE Category = 'Home' LIMIT 1") ?? "";

    /// <summary>Shows the place of a tour, a holiday or an award show, until it is "Home" again.</summary>
    public static void SetLocationPhoto(string Category)
    {
        Log.Info("Category Set Location: " + Category);
        var place = Category switch
        {
            "Tour" => "tourbus",
            "Small Tour" => "stage",
            "Holiday" => "holiday",
            "Award Performance" => "awards_performance",
            "Award Nomination" => "awards_nomination",
            _ => UIMaster.getEventBackground("home"),
        };
        if (HomeScreen.instance is { } home) home.GameView.Place = place ?? "";
    }
}
