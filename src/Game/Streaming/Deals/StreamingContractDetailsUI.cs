/*
 * Shows one active streaming deal and lets the player take its songs off the platform, put them
 * back, or end the deal. Open must come first, since it stores the platform and deal that the
 * other methods read. SetScreen rebuilds the lines and both song buttons from fresh counts, and
 * Toggle calls it again after changing what is listed. Ending runs in two steps:
 * TerminateContractAskDialog checks the money and asks, and ConfirmTerminateContract ends the
 * deal, refreshes the platform screen and leaves.
 */
namespace KEL;

/// <summary>The player's deal with a platform: its terms, which songs it keeps there, and the way out.</summary>
[PopupTemplate("StreamingContractDetails", Layer = "Foremost4")]
public sealed class StreamingContractDetailsUI : SceneComponent
{
    /// <summary>
    /// Up to this many leaving songs are named one by one; beyond it the question names the first
    /// and counts the rest.
    /// </summary>
    private const int MostNamed = 3;

    /// <summary>
    /// Null until Open, unlike Platform, which starts on the first market platform.
    /// </summary>
    private StreamingPlatformContracts deal = null!;

    public MarketPlatform Platform { get; private set; } = Market.Platforms[0];
    public ContractLines Lines { get; private set; } = null!;
    public UiButton RemovePreexistingSongs { get; private set; } = null!;
    public UiButton RemoveNewSongs { get; private set; } = null!;
    public UiButton TerminateContract { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    public void Open(MarketPlatform platform, StreamingPlatformContracts active)
    {
        (Platform, deal) = (platform, active);
        SetScreen();
    }

    public void SetScreen()
    {
        // Counts listed songs alone, so 0 can also mean that the songs exist but are off the
        // platform; Offer tells the two cases apart.
        var (heard, heardNew) = (PlatformDeals.GetSongCount(Platform, deal, isNew: false, isListed: true),
            PlatformDeals.GetSongCount(Platform, deal, isNew: true, isListed: true));
        // A deal made through a label shows the label in place of length and weeks left. The cast
        // gives the conditional a type, as two bare collection expressions have none. Weeks left
        // stop at 0: an EndWeek of 120 in week 125 shows 0, not -5.
        Lines.Data =
        [
            new("Deal type", deal.ContractType ?? ""),
            .. deal.RecordLabel is { Length: > 0 } label
                ? [new("Record label", label)]
                : (ContractTerm[])[new("Length", $"{deal.TermLength} Year(s)".WithPlurals()),
                    new("Left", $"{Math.Max(deal.EndWeek - GameManager.weekTotal, 0)} Week(s)".WithPlurals())],
            new("Signing bonus", "$" + deal.SigningBonus.ToString("N0")),
            new("Stream royalty", deal.ArtistPercentage.ToString("0.##") + "%"),
            new("Pre-existing material", deal.includesExisting ? "Yes" : "No"), new("Pre-existing songs there", heard.ToString()),
            new("New material", deal.includesNew ? "Yes" : "No"), new("New songs there", heardNew.ToString())
        ];
        Offer(RemovePreexistingSongs, "Pre-existing Material", deal.includesExisting, heard > 0, isNew: false);
        Offer(RemoveNewSongs, "New Material", deal.includesNew, heardNew > 0, isNew: true);
    }

    public void TerminateContractAskDialog()
    {
        // Checked before the question is asked, so a player who can't pay back the bonus never
        // gets to confirm.
        var bonus = PlatformDeals.Repayment(deal);
        if (!Attributes.CanPay(bonus))
            UIMaster.ShowPopupNoPause("Not Enough Money", "You do not have enough money to terminate your contract. You must pay back the signing bonus.");
        else
            Shell.Question("Terminate Contract", "Are you sure you wish to terminate this contract?" + Price(bonus), "Yes", "No", ConfirmTerminateContract, isLoss: true);
    }

    private string Price(float bonus)
    {
        // With 3 songs all three titles are quoted; with 4 the text is the first title "and 3 more
        // songs". Each part starts with a space because it is appended to the question, and a
        // bonus under 1 is left out.
        var songs = PlatformDeals.SongsToLeave(Platform, deal);
        var named = songs.Count switch
        {
            0 => "",
            <= MostNamed => $" {string.Join(", ", songs.Select(song => $"\"{song}\""))} will leave {Platform.Title}.",
            _ => $" \"{songs[0]}\" and {songs.Count - 1} more songs will leave {Platform.Title}."
        };
        return named + (bonus < 1 ? ""
            : $" You pay back the whole signing bonus of {UIMaster.Dollars((long)bonus)}{(Attributes.hasManager() ? ", your manager's share too" : "")}.");
    }

    public void ConfirmTerminateContract()
    {
        // Read before End, while the deal still stands, because the message afterwards depends on
        // what it held.
        var isEmptied = PlatformDeals.SongsToLeave(Platform, deal).Count > 0;
        PlatformDeals.End(Platform, deal);
        UIMaster.ShowPopupNoPause("Contract Terminated",
            "The contract has been terminated" + (isEmptied ? " and its songs have been removed from the platform." : "."));
        StreamingPlatformUI.instance?.OnOpen();
        Shell.Leave(this);
    }

    protected override void Created()
    {
        Lines = new ContractLines(Object);
        RemovePreexistingSongs = Object.AddButton(nameof(RemovePreexistingSongs), "", () => Toggle(isNew: false));
        RemoveNewSongs = Object.AddButton(nameof(RemoveNewSongs), "", () => Toggle(isNew: true));
        TerminateContract = Object.AddButton(nameof(TerminateContract), "Terminate contract", TerminateContractAskDialog);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }

    /// <summary>What is there can be taken away. What is away can come back while the platform is open to the player.</summary>
    private void Offer(UiButton button, string material, bool isCovered, bool isThere, bool isNew)
    {
        // The label follows what is listed now, matching the direction Toggle will take.
        button.Text = (isThere ? "Remove " : "Restore ") + material;
        button.Active = isCovered
            && (isThere || (Platform.IsOpen && !Platform.IsBanned && PlatformDeals.GetSongCount(Platform, deal, isNew, isListed: false) > 0));
    }

    private void Toggle(bool isNew)
    {
        // Counted anew on each click. One listed song is enough to mean removal: with 2 of 5
        // listed, the click removes, and the next one restores.
        var isThere = PlatformDeals.GetSongCount(Platform, deal, isNew, isListed: true) > 0;
        PlatformDeals.List(Platform, deal, isNew, isListed: !isThere);
        var songs = isNew ? "new" : "preexisting";
        if (isThere)
            UIMaster.ShowPopupNoPause("Songs removed", $"The {songs} songs have been removed from the platform.");
        else
            UIMaster.ShowPopupNoPause("Songs restored", $"The {songs} songs have been restored to the platform.");
        SetScreen();
    }
}

public sealed class ContractLines(SceneObject screen) : UiElement("Lines", screen)
{
    public IReadOnlyList<ContractTerm> Data { get; internal set => Change(ref field, value); } = [];
}
