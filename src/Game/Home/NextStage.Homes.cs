namespace KEL;

/// <summary>Homes: some stages ask for a dear one, and nothing eats up more money.</summary>
internal static partial class NextStage
{
    /// <summary>Any work pays for a home up to this rent.</summary>
    private const float SmallRent = 500;

    /// <summary>So much of a year has to be over before its income tells what home it pays for.</summary>
    private const int FirstWeeks = 8;

    /// <summary>The least home that the next stage asks for, where the player has it and it costs more than this; none else.</summary>
    internal static string? HomeAskedFor(float rent) => LevelsManager.DemandsOfCareer()
        .FirstOrDefault(demand => demand is { IsMet: true, IsHome: true } && ShopItem.RentOf(demand.Home) > rent)?.Home.ToLowerInvariant();

    /// <summary>Whether the next stage asks for this home, and the player would pay dearly for it until then.</summary>
    internal static bool IsHomeForLater(string home) =>
        ShopItem.RentOf(home) > SmallRent && LevelsManager.DemandsOfCareer().Any(demand => !demand.IsMet && demand.Home == home);

    /// <summary>A stage may have asked for a home that eats up a fortune after it. Those who like it there are seldom told, and not while their money lasts for another year.</summary>
    private static Step? ToStopWaste() => IsHomeTooDear && !IsHomeEarned && HomeAskedFor(0) is null && Attributes.money + 52 * WeekResult.MoneyAWeek < 0
        ? (ToMoveOut with { Beside = "Your home costs more than you earn." }).AfterPause("home", turns: 3) : null;

    private static bool IsHomeTooDear => WeekResult.WentIntoHome && ShopItem.RentOf(PlayerActions.GetHome()) > SmallRent;

    /// <summary>Work for others pays once in a while: a week without any says little, and a year that has just begun no more, unless the rent eats up all there is.</summary>
    private static bool IsHomeEarned
    {
        get
        {
            var rent = ShopItem.RentOf(PlayerActions.GetHome());
            return !Stats.IsOnStage && (GameManager.week <= FirstWeeks && Attributes.CanPay(FirstWeeks * rent) || Finances.totalIncomeLY > GameManager.week * rent);
        }
    }

    private static Step ToMoveOut => new("house", "Move to a cheaper home", UIMaster.ShowHomeModal);
}
