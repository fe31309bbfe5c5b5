namespace KEL;

/// <summary>A service that is for sale. While days pass it can only be looked at.</summary>
public abstract class MorPanel : UiElement
{
    protected MorPanel(MorUI screen, string title, string action) : base(title, screen.Object)
    {
        Screen = screen;
        CostText = new UiText(nameof(CostText), this);
        Risk = new UiText(nameof(Risk), this);
        ConfirmButton = this.AddButton(nameof(ConfirmButton), action, Confirm);
        ConfirmButton.Enabled = GameManager.currentState != GameManager.State.Loading;
        Back = this.AddButton(nameof(Back), "", GoBack);
    }

    public UiText CostText { get; }

    /// <summary>What happens if it comes to light; empty where nobody finds out.</summary>
    public UiText Risk { get; }
    public UiButton ConfirmButton { get; }
    public UiButton Back { get; }
    public UiText MoneyText => Screen.MoneyText;
    protected MorUI Screen { get; }

    /// <summary>Something is chosen that the player could pay for. Until then a press only says what is missing.</summary>
    public bool IsReady { get; protected set => Change(ref field, value); } = true;

    protected abstract void Confirm();

    protected virtual void GoBack() => Screen.GoHome();

    protected static string Money(double amount) => "$" + amount.ToString("N0");

    /// <summary>Says why something can't be bought.</summary>
    /// <returns>True, for whoever stops at it.</returns>
    protected static bool Refuse(string title, string message)
    {
        UIMaster.ShowPopupNoPause(title, message);
        return true;
    }

    protected static bool IsTooDear(double price) => !Attributes.CanPay(price) && Refuse("Not Enough Cash", "You don't have enough cash for the costs.");

    protected void Pay(double price, Action buy) => Purse.Own.AskFirst(Name, price, "Pay", () =>
    {
        buy();
        GameManager.SaveGame();
        UIMaster.ShowPopupNoPause("Purchase Confirmed", "Your purchase was confirmed.");
        Screen.GoHome();
    });
}
