namespace KEL;

/// <summary>The way out of debt, and to what can't be paid yet.</summary>
internal static partial class NextStage
{
    /// <summary>Below this popularity bars pay the same everywhere.</summary>
    private const int KnownToBars = 5;

    /// <summary>Gigs alone take too long to pay this back.</summary>
    private const int DeepDebt = 10_000;

    /// <summary>Why money comes first; empty while there is enough for this week's bills.</summary>
    private static string Shortage
    {
        get
        {
            var (bills, rent) = (Bills.In(1), ShopItem.RentOf(PlayerActions.GetHome()));
            return Attributes.money >= bills ? ""
                : Attributes.money >= 0 ? "Bills due by Sunday: " + UIMaster.Dollars((long)bills)
                : rent > 0 ? $"{UIMaster.Cash} Rent is {UIMaster.Dollars((long)rent)}."
                : UIMaster.Cash;
        }
    }

    /// <summary>
    /// Somebody who waits with money, or else what can be saved: work doesn't help where the home takes more than all of it brings, and hardly where a
    /// manager is paid out of debts.
    /// </summary>
    /// <param name="isMoreOpen">The home that a stage asks for helps only when nothing else is missing.</param>
    private static Step? ToPayBills(bool isMoreOpen)
    {
        if (ToWhoPays() is { } pay)
            return pay;
        if (IsHomeTooDear && (isMoreOpen || HomeAskedFor(0) is null))
            return ToMoveOut;
        return IsManagerSpare || Attributes.money < -ManagerPay.OfMonth ? ToFire() : null;
    }

    /// <summary>Whoever is in debt, or can't pay anything that comes next, is led to what pays.</summary>
    private static Step? ToEarn(List<Step> open)
    {
        var ready = open.FindAll(step => step.Awaits == "");
        var isStuck = ready is [{ IsDear: true }, ..] && (Attributes.money < CheapestSession || !ready.Exists(step => step.IsPossible));
        if (Attributes.money >= 0 && !isStuck)
            return null;
        var work = ready.Find(step => step is { Pays: true, IsPossible: true, NeedsRest: false }) ?? ToWork().OrRest("earn money");
        return work with { Beside = isStuck ? $"Then: {ready[0].Text}" : "" };
    }

    /// <summary>While nobody asks for them, performers play and writers sell. Those whom gigs don't help can work for others.</summary>
    private static Step ToWork() => ToWhoPays() ?? Stats.CareerType switch
    {
        CareerKind.Producer => ToProduceForMoney(),
        CareerKind.Songwriter => ToWriteForMoney(),
        CareerKind.TripleThreat when Gigs.PayTheLabel || !ToPlay.IsPossible => ToWriteForMoney(),
        CareerKind.Artist when Gigs.PayTheLabel => ToWorkForOthers,
        CareerKind.Artist when Attributes.money < -DeepDebt && ToWorkForOthers.AfterPause("others", turns: 1) is { } work => work,
        _ when Repertoire.IsWorn => ToWrite with { Text = "Write a new song, then gigs pay more", Open = UIMaster.AddNewSong },
        _ when !ToPlay.IsPossible => ToWorkForOthers,
        _ when Regions.Codes.Max(Attributes.PopularityIn) < KnownToBars => ToGigs($"Earn money: play gigs{There} for two weeks"),
        _ => ToPlay
    };

    /// <summary>Nothing pays as quickly as somebody who is waiting with money. A label's advance costs the gigs that would have paid more.</summary>
    private static Step? ToWhoPays() =>
        WorkRequestManager.Waiting() is { } request ? new("envelope", $"Earn money: answer {request.ArtistName}", request.Open)
        : ContractManager.HasOffers() && (!Stats.IsOnStage || Attributes.money < -DeepDebt || !ToPlay.IsPossible)
            ? new("file-signature", "Earn money: look at your record offers", UIMaster.ShowContractOffers)
        : null;

    private static Step ToWorkForOthers =>
        new("handshake", "Earn money: write for others, too", UIMaster.TriggerCareerDecisionEvent) { About = CareerKind.TripleThreat };

    private static Step ToWriteForMoney() =>
        ToSellSong("Earn money: sell a song", IsEnoughForSale ? "Until an act pays you, write songs" : "Earn money: write a song to sell");

    /// <summary>Four weeks of a manager are paid at once: whoever can't, and earns nothing, hears of it before their money is gone.</summary>
    private static Step? ToSaveSalary()
    {
        if (!IsManagerSpare || GameManager.Career.weekMoney.Values.Sum() > 0)
            return null;
        var bills = Bills.In(ManagerPay.WeeksInMonth);
        return Attributes.money >= bills ? null : ToFire($"Your bills over {ManagerPay.WeeksInMonth} weeks come to {UIMaster.Dollars((long)bills)}.");
    }

    /// <summary>Only newcomers on a stage need one, for their first interview.</summary>
    private static bool IsManagerSpare => Stats.hasSuccessfulMediaAppearance || !Stats.IsOnStage;

    /// <summary>With the manager an album's campaign would be gone, just before it pays.</summary>
    private static Step? ToFire(string why = "")
    {
        if (Attributes.GetManager() is not { } manager
            || AlbumCampaignManager.Active is { } campaign && AlbumCampaignManager.PhaseOf(campaign, GameCalendar.Today) != AlbumCampaignManager.PostRelease)
        {
            return null;
        }
        return new Step("user-tie", $"Fire your manager, save {UIMaster.Dollars(ManagerPay.OfMonth)} a month", XamlManager.NavigateToRelationships)
        {
            Beside = why, About = manager
        }.AfterPause("manager", turns: 1);
    }
}
