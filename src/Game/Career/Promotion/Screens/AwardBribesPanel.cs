/*
 * Lets the player pick an award of one show, and a release where the award goes to one, and pay
 * for a bribe. MorUI.GoAwards calls Open, which loads the awards; a change of award reloads the
 * releases, and a change of either recalculates fees and risk. Confirm reads the same two choices
 * again, checks them and hands the purchase to Pay in the base class.
 */
namespace KEL;

/// <summary>Bribes the jury of an award show.</summary>
public sealed class AwardBribesPanel : MorPanel
{
    private const string None = "None";

    private List<Awardcategories> awards = [];
    private List<Discs> releases = [];

    public AwardBribesPanel(MorUI screen) : base(screen, "Award Bribes", "Make the offer")
    {
        Awardshow = new UiText(nameof(Awardshow), this);
        AwardChoice = new UiDropDown(nameof(AwardChoice), this);
        ReleaseChoice = new UiDropDown(nameof(ReleaseChoice), this);
        QualityFee = new UiText(nameof(QualityFee), this);
        GenreFee = new UiText(nameof(GenreFee), this);
        PayolaCost = new UiText(nameof(PayolaCost), this);
        AwardChoice.Changed.Add(_ => OnAwardChange());
        ReleaseChoice.Changed.Add(_ => ShowFees());
    }

    public UiText Awardshow { get; }
    public UiDropDown AwardChoice { get; }

    /// <summary>Shown for awards that a release wins.</summary>
    public UiDropDown ReleaseChoice { get; }

    public UiText QualityFee { get; }
    public UiText GenreFee { get; }
    public UiText PayolaCost { get; }

    /// <summary>
    /// Null when the show has no awards, which makes Confirm and both refresh methods return early.
    /// </summary>
    private Awardcategories? Award => awards.ElementAtOrDefault(AwardChoice.Selected);
    /// <summary>
    /// Null for an award that isn't for releases, and also when the list holds only the "None"
    /// entry, because releases is then empty. Confirm tells the two apart by ReleaseChoice.Active.
    /// </summary>
    private Discs? Release => ReleaseChoice.Active ? releases.ElementAtOrDefault(ReleaseChoice.Selected) : null;

    public void Open(string awardshow)
    {
        Awardshow.Text = awardshow;
        awards = PaidPromotion.AwardsOf(awardshow);
        AwardChoice.Options = awards.ConvertAll(award => award.Award ?? "");
        // Set quietly because the refresh follows as an explicit call, which is needed even if the
        // selected index stays 0.
        AwardChoice.Set(0, quietly: true);
        OnAwardChange();
    }

    protected override void Confirm()
    {
        if (Award is not { } award)
            return;
        // Refuse returns true after its popup, so the message and the early return fit in one
        // condition.
        if (ReleaseChoice.Active && Release is null && Refuse("Release Required", "You must select a release."))
            return;
        if (PaidPromotion.IsBribed(award)
            && Refuse("Already Purchased", "You've already purchased a bribe for this award.  You will find out results when the nominations are revealed."))
        {
            return;
        }

        var price = PaidPromotion.FeesOf(award, Release).Total;
        if (!IsTooDear(price))
            Pay(price, () => PaidPromotion.Bribe(award, Release));
    }

    private void OnAwardChange()
    {
        if (Award is not { } award)
            return;
        // Comes first, since the loading below and the Release property both depend on whether the
        // drop-down is active.
        ReleaseChoice.Active = PaidPromotion.IsForReleases(award);
        releases = ReleaseChoice.Active ? PaidPromotion.ReleasesFor(award) : [];
        ReleaseChoice.Options = releases.Count == 0 ? [None] : releases.ConvertAll(release => release.Title);
        ReleaseChoice.Set(0, quietly: true);
        ShowFees();
    }

    private void ShowFees()
    {
        if (Award is not { } award)
            return;
        var fees = PaidPromotion.FeesOf(award, Release);
        (QualityFee.Text, GenreFee.Text, PayolaCost.Text) =
            ("Quality Fee: " + Money(fees.Quality), "Genre Fee: " + Money(fees.Genre), "Payola Cost: " + Money(fees.Payola));
        CostText.Text = "Estimated Costs: " + Money(fees.Total);
        Risk.Text = PaidPromotion.Warning(new CorruptOpinion(), PaidPromotion.RiskOf(award, Release));
        // An award without releases is ready at once; one for releases needs a real entry, not
        // "None".
        IsReady = !ReleaseChoice.Active || Release is not null;
    }
}
