namespace KEL;

/// <summary>The money that the game and its host share. It isn't the band's.</summary>
public static class GameState
{
    public static float Money { get; set; } = 1000;
}

/// <summary>Tells the host of each change.</summary>
public sealed class GameStateSync : SceneComponent
{
    private float lastMoney = -1;

    protected override void Frame()
    {
        if (HostBridge.Transport is null || lastMoney == GameState.Money)
            return;
        lastMoney = GameState.Money;
        HostEventSender.Send("MoneyChanged", new MoneyChangedPayload(lastMoney));
    }
}
