/*
 * Sells a week's push for one record. Open must come first to set the record, which Confirm then
 * prices and checks. No risk text is set, as PaidPromotion.Boost has no chance of being caught.
 */
namespace KEL;

/// <summary>A week in which a record is pushed everywhere.</summary>
public sealed class ReleaseBoostPanel : MorPanel
{
    private Discs disc = new();

    public ReleaseBoostPanel(MorUI screen) : base(screen, "Release Boost", "Boost the streams")
    {
        Cover = new ReleaseCover(this);
        discTitle = new UiText(nameof(discTitle), this);
        discFormat = new UiText(nameof(discFormat), this);
    }

    public ReleaseCover Cover { get; }
    public UiText discTitle { get; }
    public UiText discFormat { get; }
    public string boostTime => "Temporary Boost: 1 Week";

    public void Open(Discs chosen)
    {
        disc = chosen;
        Cover.setCoverImage(disc);
        (discTitle.Text, discFormat.Text) = (disc.Title, "Record Format: " + disc.DiscFormat);
        // The price grows with the track count: 10 tracks at 2,000,000 each come to 20,000,000.
        CostText.Text = "Estimated Cost: " + Money(PaidPromotion.BoostPrice(disc));
    }

    protected override void Confirm()
    {
        if (IsTooDear(PaidPromotion.BoostPrice(disc)))
            return;
        // True only if all songs of the record are pushed, so an album with one boosted single can
        // still be bought.
        if (PaidPromotion.IsBoosted(disc) && Refuse("Already Boosted",
            "You've already purchased a streaming boost for this record. Note that if you purchased a boost for an album, it will also apply to the singles on that album."))
        {
            return;
        }

        Pay(PaidPromotion.BoostPrice(disc), () => PaidPromotion.Boost(disc));
    }

    protected override void GoBack() => Screen.GoRuveveriv1();
}
