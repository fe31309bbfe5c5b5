/*
 * Lets the player sign up for a web store plan, switch between plans or cancel. Created makes one
 * toggle for each plan, and OpenUpgrade sets the whole screen back to what GameManager holds. A
 * purchase runs from CheckOut through Purchase and a question to ConfirmPurchase; a refusal, a
 * "No" and a finished purchase all end in OpenUpgrade, so the selection returns to the plan the
 * player really has. Close refreshes the shop and then shows the store again if there is a plan.
 */
namespace KEL;

/// <summary>The plans of the web store.</summary>
[PopupTemplate("Upgrade", Layer = "Foremost")]
public sealed class UpgradeWebstore : SceneComponent
{
    private static readonly string[] names = ["Basic Plan", "Premium Package", "Elite Package"];

    public static UpgradeWebstore? instance { get => field.OrNone(); private set; }

    /// <summary>Holds a <see cref="StorePlan"/> for each level.</summary>
    public UiElement ToggleGroup { get; private set; } = null!;

    public UiText TitleText { get; private set; } = null!;

    /// <summary>The place that the chosen plan's store is.</summary>
    public UiText Store { get; private set; } = null!;

    /// <summary>The plan that can be bought now; empty until another one than the player's is chosen.</summary>
    public UiText Chosen { get; private set; } = null!;

    public UiButton CancelButton { get; private set; } = null!;
    public UiButton CheckoutButton { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>
    /// Read from the children at each use, so it needs no list of its own to be kept in step.
    /// </summary>
    private IEnumerable<StorePlan> Plans => ToggleGroup.Children.OfType<StorePlan>();

    public void OpenUpgrade()
    {
        var level = GameManager.currentWebstoreLevel;
        TitleText.Text = level > 0 ? "Upgrade" : "Sign Up";
        CancelButton.Active = level > 0;
        foreach (var plan in Plans)
        {
            // The first plan is never locked. With webstoreLevelsUnlocked at 2, the second is open
            // and the third still locked.
            plan.IsLocked = plan.Level > 1 && GameManager.webstoreLevelsUnlocked < plan.Level;
            // At level 0 no plan matches, so all are switched off and CheckOut asks the player to
            // select one.
            plan.Set(plan.Level == level, quietly: true);
        }
        // Without a plan the first store is shown as a preview, since there is no picture for
        // level 0.
        Store.Text = StorePlan.PictureOf(Math.Max(level, 1));
        Chosen.Text = "";
    }

    public void CheckOut()
    {
        if (Plans.FirstOrDefault(plan => plan.IsOn) is not { } chosen)
            UIMaster.ShowPopupNoPause("Select a plan", "You haven't selected a plan.");
        else if (chosen.Level == GameManager.currentWebstoreLevel)
            UIMaster.ShowPopupNoPause("Current Plan", "Your current plan is already active.");
        else
            Purchase(chosen);
    }

    public void CancelPurchase() => OpenUpgrade();

    public void CancelAccount()
    {
        // The limit without a store is compared with what is active now; exactly reaching it still
        // lets the player cancel.
        if (MerchRules.ActiveProducts > MerchRules.MostProducts(0))
            UIMaster.ShowPopupNoPause("Cancel Account", "You can only maintain one active product without a webstore. You must retire products before you can cancel your webstore account.");
        else
            Shell.Question("Cancel Account?", "Are you sure you wish to cancel your account? You will lose access to the webstore.", "Yes", "No", ConfirmCancelAccount, isLoss: true);
    }

    public void ConfirmCancelAccount()
    {
        // The level has to be 0 before Close runs, because Close reads it to decide whether to
        // show the store again.
        GameManager.currentWebstoreLevel = 0;
        UIMaster.ShowPopupNoPause("Cancel Account", "Your account was canceled.");
        Close();
    }

    public void LockLevel2() => TellDemands(2);
    public void LockLevel3() => TellDemands(3);

    public void Close()
    {
        Shell.Leave(this);
        // Another plan sells other things.
        ShopUI.instance?.RefreshMerch();
        if (GameManager.currentWebstoreLevel > 0)
            UIMaster.ShowRevuDuze();
    }

    protected override void Created()
    {
        instance ??= this;
        TitleText = new UiText(nameof(TitleText), Object);
        Store = new UiText(nameof(Store), Object);
        Chosen = new UiText(nameof(Chosen), Object);
        ToggleGroup = new UiElement(nameof(ToggleGroup), Object);
        for (var level = 1; level <= names.Length; level++)
        {
            var plan = new StorePlan(names[level - 1], level, ToggleGroup);
            // The lambda captures plan, which is new in each round; the loop variable level is
            // shared by all rounds and would have its last value by the time of a click.
            plan.Clicked.Add(() => Choose(plan));
        }
        CancelButton = Object.AddButton(nameof(CancelButton), "Cancel Account", CancelAccount);
        CheckoutButton = Object.AddButton(nameof(CheckoutButton), "Checkout", CheckOut);
        Back = Object.AddButton(nameof(Back), "", Close);
        // Comes last, as it writes to the texts, the button and the plans made above.
        OpenUpgrade();
    }

    /// <summary>
    /// Lists each demand with its progress: 1,200 shirts sold towards level 2 reads "Sell 50,000
    /// T-Shirts: 1,200 so far", and from 50,000 on it reads "done".
    /// </summary>
    private static void TellDemands(int level) => UIMaster.ShowPopupNoPause($"Level {level} - Locked", "To unlock this webstore level, you must: <br> <br>"
        + string.Join(" <br> ", Webstore.DemandsOf(level)
            .Select(demand => $"Sell {demand.Units:N0} {demand.Things}: {(demand.Sold < demand.Units ? $"{demand.Sold:N0} so far" : "done")}")));

    private void Choose(StorePlan plan)
    {
        if (!plan.IsLocked)
        {
            Store.Text = plan.Shop;
            Chosen.Text = plan.Level == GameManager.currentWebstoreLevel ? "" : plan.Text;
            return;
        }
        // Pressing a locked plan has already moved the selection, so it is put back before the
        // demands are told. Level 1 is never locked, which leaves only 2 and 3 here.
        OpenUpgrade();
        if (plan.Level == 2)
            LockLevel2();
        else
            LockLevel3();
    }

    /// <summary>
    /// Checks the cash first, and only for a higher plan, then the number of active products, and
    /// asks the player only when both are passed. Nothing is changed until ConfirmPurchase.
    /// </summary>
    private void Purchase(StorePlan plan)
    {
        var name = plan.Text.ToLowerInvariant();
        var most = MerchRules.MostProducts(plan.Level);
        // In debt a cheaper plan helps.
        if (plan.Level > GameManager.currentWebstoreLevel && !Attributes.CanPay(plan.Price))
        {
            Refuse("Not Enough Cash", $"You don't have enough money for the {name}.");
        }
        else if (MerchRules.ActiveProducts > most)
        {
            Refuse("Product Limit",
                $"You can only maintain {most} active products with this webstore plan. You must retire products before you can switch to this plan. ");
        }
        else
        {
            // The takings are worked out once for both the text and the warning. An upgrade to
            // level 2 at 999 a week with takings of 600 is marked as a loss; a cheaper plan never
            // is.
            var (price, takings) = (UIMaster.Dollars(plan.Price), Webstore.LikelyTakings);
            Shell.Question($"Webstore - {plan.Text}?",
                $"Are you sure you wish to purchase the {name}? It will cost {price} upfront and then {price} each week. "
                    + (MerchRules.ActiveProducts == 0 ? "Right now, you have nothing to sell there."
                        : $"Right now, your followers would buy {(takings < 1 ? "nothing" : $"about {UIMaster.Dollars(takings)} of merch a week")}."),
                "Yes", "No", () => ConfirmPurchase(plan), CancelPurchase, isLoss: plan.Level > GameManager.currentWebstoreLevel && takings < plan.Price);
        }
    }

    private void Refuse(string title, string text)
    {
        UIMaster.ShowPopupNoPause(title, text);
        OpenUpgrade();
    }

    private void ConfirmPurchase(StorePlan plan)
    {
        // The first plan has no colour of its own, but the store screen looks only at this flag
        // and not at the level when it tints things.
        if (plan.Level == 1)
            UIMaster.webHasColor = false;
        // Set before OpenUpgrade, which reads it to select the new plan and clear the chosen text.
        GameManager.currentWebstoreLevel = plan.Level;
        MerchRules.Pay(plan.Price);
        UIMaster.ShowPopupNoPause("Plan Active", $"Your {plan.Text} plan is now active.");
        OpenUpgrade();
    }
}

/// <summary>
/// One plan as a toggle. Its price and texts are worked out when it is made, from the same FeeOf
/// that the weekly payment uses.
/// </summary>
public sealed class StorePlan : UiToggle
{
    public StorePlan(string name, int level, SceneObject list) : base(name, list)
    {
        (Text, Level, Price, Group) = (name, level, Webstore.FeeOf(level), list);
        Cost = UIMaster.Dollars(Price);
        Offer = $"{MerchRules.MostProducts(level)} products, {10 * MerchRules.PackOf(level):N0} pieces an order";
    }

    public int Level { get; }

    /// <summary>Upfront, and of each week.</summary>
    public int Price { get; }

    public string Cost { get; }
    public string Offer { get; }
    public string Shop => PictureOf(Level);
    public bool IsLocked { get; set => Change(ref field, value); }

    /// <summary>
    /// Level 2 gives "store-2". The store screen takes its default header from here too, so the
    /// preview and the store agree.
    /// </summary>
    public static string PictureOf(int level) => $"store-{level}";
}
