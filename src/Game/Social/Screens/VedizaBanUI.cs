/*
 * Fills the popup once, in Created, with the player's handle, the weeks left of the active
 * DesperateOpinion and a button that leaves it.
 */
namespace KEL;

/// <summary>Why the feed stays closed, and for how long.</summary>
[PopupTemplate("VedizaBan", Layer = "Foremost")]
public sealed class VedizaBanUI : SceneComponent
{
    public UiText ChatterUsername { get; private set; } = null!;
    public UiText RemainingBanText { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected override void Created()
    {
        ChatterUsername = new UiText(nameof(ChatterUsername), Object) { Text = "@" + GameManager.bandName.Replace(" ", "") };
        RemainingBanText = new UiText(nameof(RemainingBanText), Object);
        // Without such an opinion the text isn't set here. A CooldownLeft of 1 gives "week", 0 or
        // 3 gives "weeks".
        if (PublicOpinionsManager.GetActiveOpinion<DesperateOpinion>() is { } opinion)
            RemainingBanText.Text = UIMaster.VedizaTag($"{opinion.CooldownLeft}") + (opinion.CooldownLeft == 1 ? " week" : " weeks") + " remaining on ban";
        Close = Object.AddButton(nameof(Close), "Close", () => Shell.Leave(this));
    }
}
