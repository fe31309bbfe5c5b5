/*
 * Lists the boosts of PaidPromotion.VedizaBoosts as toggles and sells the one that is on. A change
 * of any toggle runs ShowCosts, which rewrites price, risk and readiness. Confirm reads the same
 * Selected, so the price shown is also the price paid.
 */
namespace KEL;

/// <summary>Bots that count as followers, and the verified badge.</summary>
public sealed class VedizaBoostsPanel : MorPanel
{
    public VedizaBoostsPanel(MorUI screen) : base(screen, "Vediza Boosts", "Buy")
    {
        Services = [.. PaidPromotion.VedizaBoosts.Select(boost => new VedizaBoostToggle(boost, this))];
        foreach (var service in Services)
            service.Changed.Add(_ => ShowCosts());
        // No toggle has reported a change yet, so the texts and IsReady get their first values
        // here.
        ShowCosts();
    }

    public IReadOnlyList<VedizaBoostToggle> Services { get; }

    private VedizaBoost? Selected => Services.FirstOrDefault(service => service.IsOn)?.Boost;

    protected override void Confirm()
    {
        if (Selected is not { } boost)
        {
            Refuse("Service Required", "You must select a service.");
            return;
        }
        // Refuse runs only if the first two tests hold, and its result decides whether the
        // purchase stops here.
        if (boost.Name == PaidPromotion.Verification && UIMaster.VedizaVerified && Refuse("Already Verified", "You are already verified."))
            return;
        // The purchase itself is handed to Pay as a callback together with the price.
        if (!IsTooDear(boost.Price))
            Pay(boost.Price, () => PaidPromotion.BuyBoost(boost));
    }

    private void ShowCosts()
    {
        CostText.Text = "Estimated Costs: " + Money(Selected?.Price ?? 0);
        Risk.Text = PaidPromotion.Warning(new DesperateOpinion(), Selected?.Risk ?? 0);
        IsReady = Selected is not null;
    }
}

public sealed class VedizaBoostToggle : UiToggle
{
    public VedizaBoostToggle(VedizaBoost boost, SceneObject panel) : base(boost.Name, panel)
    {
        (Boost, Group) = (boost, panel);
        Text = boost.Followers > 0 ? boost.Name + " followers" : boost.Name;
    }

    public VedizaBoost Boost { get; }

    /// <summary>What comes by itself needn't be bought.</summary>
    public string Note => Boost.Followers > 0 ? "" : "Free with 1M real followers";
    public string Price => UIMaster.Dollars(Boost.Price);
}
