namespace KEL;

/// <summary>The player hears when the tickets of a tour go on sale.</summary>
public partial class Item
{
    internal static void BeginPresale()
    {
        if (PlayerActions.PresaleTourSwitchOn())
            TurnNews.TellLine("ticket", "The presale for your tour begins today!");
    }

    internal static void BeginSale()
    {
        if (PlayerActions.GeneralTourSwitchOn())
            TurnNews.TellLine("ticket", "Tickets for your tour are now available for purchase.");
    }
}
