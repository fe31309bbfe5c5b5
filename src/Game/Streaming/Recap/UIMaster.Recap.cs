namespace KEL;

public partial class UIMaster
{
    /// <summary>The recap waits among the invitations.</summary>
    public static bool IsWrappedAvailable => Market.Platform("Ruveveriv").IsBanned is var isBanned
        && RuveverivWrappedPolicy.IsAvailable(GameManager.week, AchievementManager.playerStats.CareerType, isBanned, isBanned ? YearRecap.Streams : 0);
}
