/*
 * Shows what leaving the deal costs and carries the buyout out. Created builds the texts and
 * buttons, and SetScreen then fills them and fixes the price in _BuyoutCost. Confirm leads to
 * ConfirmBuyout, which checks the money and asks the player; a yes leads to BuyOutConfirmed, which
 * pays, saves and closes the popups. SetScreen must run before Confirm is used, as the price is 0
 * until then.
 */
namespace KEL;

/// <summary>Buys the player out of the deal, for the price that stood here when the page was opened.</summary>
[PopupTemplate("ContractBuyout", Layer = "Foremost4")]
public sealed class ContractBuyoutUI : SceneComponent
{
    /// <summary>
    /// Kept as a number, so that the price shown, the one checked and the one paid are the same
    /// even if the cost changes while the page is open.
    /// </summary>
    private long _BuyoutCost;

    public IReadOnlyList<ContractTerm> Facts { get; private set; } = [];
    public UiText BuyoutCost { get; private set; } = null!;

    /// <summary>What waiting and a better relationship save; empty where they save nothing.</summary>
    public UiText Fall { get; private set; } = null!;
    public UiButton Confirm { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void SetScreen()
    {
        var deal = ContractManager.playerContract;
        var label = ContractManager.getCurrentRecordLabelDetails();
        _BuyoutCost = ContractManager.CalculateBuyoutCost(label);
        BuyoutCost.Text = UIMaster.Dollars(_BuyoutCost);
        // Two independent hints, either of which may be missing. The second needs a better
        // relationship to aim for and a price there that is really lower than today's. Trim
        // removes the space that the first leaves when it stands alone.
        Fall.Text = ((ContractManager.WeeklyFallOfBuyout(label) is > 0 and var fall ? $"It gets {UIMaster.Dollars(fall)} cheaper every week. " : "")
            + (ContractManager.GoodwillForDiscount(label) is { } better && ContractManager.BuyoutCost(deal, better) is var less && less < _BuyoutCost
                ? $"With a relationship of {better}%, it would cost {UIMaster.Dollars(less)}." : "")).Trim();
        List<ContractTerm> facts = [new("Time since signing",
            ContractManager.YearsSinceSigning switch { 0 => "Less than a year", 1 => "1 year", var years => $"{years} years" })];
        // A deal of an unknown length yields null and gets no line.
        if (Left(deal) is { } left)
            facts.Add(left);
        facts.Add(new("Advances paid back", UIMaster.Dollars(deal.AdvancesRecouped)));
        facts.Add(new("Royalties earned", UIMaster.Dollars(deal.RoyaltiesEarned)));
        if (deal.BonusPaid > 0)
            facts.Add(new("Signing bonus to pay back", UIMaster.Dollars(deal.BonusPaid)));
        if (label is not null)
            facts.Add(new("Relationship", $"{MathF.Round(label.Relationship)}%"));
        Facts = facts;
    }

    public void ConfirmBuyout()
    {
        // Checked before the question, so that nobody is asked to confirm what they can't pay.
        if (!Attributes.CanPay(_BuyoutCost))
        {
            Refuse();
            return;
        }
        // Each part is either empty or starts with a space, so they can be joined in any
        // combination.
        var question = "Are you sure you wish to buyout your contract?" + Lost() + Kept() + Farewell();
        Shell.Question("Contract Buyout", question, "Yes", "No", BuyOutConfirmed, isLoss: true);
    }

    protected override void Created()
    {
        BuyoutCost = new UiText(nameof(BuyoutCost), Object);
        Fall = new UiText(nameof(Fall), Object);
        Confirm = Object.AddButton(nameof(Confirm), "Buy out", ConfirmBuyout);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }

    private void BuyOutConfirmed()
    {
        // The answer comes after the question, so the deal may be gone by then; in that case
        // nothing is paid.
        if (Attributes.recordLabel == "")
            return;
        // BuyOut can still turn the payment down, although the money was checked before the
        // question.
        if (!ContractManager.BuyOut(_BuyoutCost))
        {
            Refuse();
            return;
        }
        // Saved just after a successful buyout. The popups are then hidden from a copy of the
        // list, in case hiding one changes it.
        GameManager.SaveGame();
        // What led here speaks of the deal that has ended.
        foreach (var popup in Popups.Open.ToList())
            popup.Hide();
    }

    /// <summary>
    /// One title gets a sentence of its own with the reason; two, say A and B, are listed as "A",
    /// "B".
    /// </summary>
    private static string Lost() => ContractManager.PendingReleases() switch
    {
        [] => "",
        [var title] => $" \"{title}\" won't come out then, as the label hasn't approved it yet.",
        var titles => $" These won't come out then: {string.Join(", ", titles.Select(title => $"\"{title}\""))}."
    };

    private static string Kept() => ContractManager.SongsLostByBuyout is > 0 and var songs
        ? $" {Attributes.recordLabel} keeps {songs} song(s) of yours that never came out.".WithPlurals() : "";

    private static string Farewell() => ContractManager.IsLostByBuyout ? $" {Attributes.recordLabel} won't sign you again." : "";

    private static void Refuse() => UIMaster.ShowPopup("Not Enough Money", "You do not have enough money to buyout your contract.");

    /// <summary>
    /// Albums are mentioned just while some are owed, as their count can reach 0 while options
    /// remain.
    /// </summary>
    private static ContractTerm? Left(PlayerContract deal) => deal.ContractLength switch
    {
        DealLength.OptionPeriods => new("Options remaining", $"{deal.LabelOptionsLeft}" + (deal.AlbumsLeft > 0 ? $" + {deal.AlbumsLeft} album(s)".WithPlurals() : "")),
        DealLength.AlbumCycles => new("Album cycles remaining", $"{deal.AlbumCyclesLeft}"),
        DealLength.FixedTerm => new("Term remaining", $"{deal.FixedTermLeft} week(s)".WithPlurals()),
        _ => null
    };
}
