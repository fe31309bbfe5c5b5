/*
 * Presents one song listing and lets the player buy it and then rename it. Its values are read
 * through from the listing, while Fit and HouseRule are worked out once at construction. BuySong
 * turns away the player's own listing and a player short of creativity, then gives the inherited
 * Buy a callback that makes the purchase and shows the song card. OfferName follows when the card
 * closes, and asks again for as long as the typed name is refused.
 */
namespace KEL;

/// <summary>A song on the market. One press buys it; then it can have another name.</summary>
public sealed class SongListingDetailsViewModel : MarketListingDetailsViewModel
{
    private readonly MarketplaceSongListingView listing;

    /// <summary>
    /// The null check sits in the base call because base arguments are evaluated before the
    /// constructor's body; a check there would come too late.
    /// </summary>
    public SongListingDetailsViewModel(MarketplaceSongListingView listing) : base("Song",
        (listing ?? throw new ArgumentNullException(nameof(listing))).ListingID)
    {
        // Must come before Fit, because IsPlayerListing and Genre read this field.
        this.listing = listing;
        // The namespace is spelled out because the property Theme hides the type of that name
        // here.
        var theme = KEL.Theme.IdOf(listing.Theme);
        // MAX over no rows gives NULL, so a theme without any trend counts with a rating of 100.
        // The player's own listing gets no assessment.
        Fit = IsPlayerListing ? ""
            : SongIdeas.Drawbacks(Genre, theme, Db.ExecuteScalar<int?>("SELECT MAX(ThemeRating) FROM ThemeTrends WHERE ThemeID = ?", theme) ?? 100);
        BuyCommand = new DelegateCommand(BuySong, () => CanBuy);
    }

    public override IMarketGood Good => listing;
    public override bool IsInFront { get => listing.IsInFront; set => listing.IsInFront = value; }
    public override float ListPrice => listing.ListPrice;
    public override DelegateCommand BuyCommand { get; }

    public string SongTitle => listing.Title;
    public string Genre => listing.Genre;
    public string Subject => listing.Topic ?? listing.Theme ?? "Unknown";
    public string Theme => listing.Theme ?? "Unknown";
    public int WrittenQuality => listing.WrittenQuality;
    public int Lyrics => listing.Lyrics;
    public int Melody => listing.Melody;
    public int Energy => listing.Energy;
    public IReadOnlyList<MarketScore> Scores => [new("Lyrics", Lyrics), new("Melody", Melody), new("Energy", Energy)];
    public string SellerName => listing.SellerName ?? "";
    /// <summary>
    /// Falls back to the seller, and Detail then leaves out the first owner: with seller "Ann" and
    /// no recorded owner, both names are "Ann".
    /// </summary>
    public string OriginalOwner => listing.OriginalOwnerName ?? listing.SellerName ?? "Unknown";
    public int ViewCount => listing.ViewCount;
    public string SongLengthFormatted => PlayTime.Text(listing.SongLength);
    public string EnergyLabel => listing.EnergyLabel;
    public string EnergyIcon => SongEnergy.LevelOf(Energy) switch
    {
        EnergyLevel.Chill => "\uf186",
        EnergyLevel.Lowkey => "\uf118",
        EnergyLevel.Balanced => "\uf111",
        EnergyLevel.Hype => "\uf0e7",
        _ => "\uf06d"
    };
    public string Detail => $"{SellerName} • {Subject}" + (OriginalOwner == SellerName ? "" : $" • first owned by {OriginalOwner}");

    /// <summary>
    /// Either the seller type or the band's name marks a listing as the player's, ignoring case. A
    /// blank band name is ruled out first, or it could match a listing whose seller name is just as
    /// blank.
    /// </summary>
    public override bool IsPlayerListing => string.Equals(listing.SellerType, MarketplaceManager.Player, StringComparison.OrdinalIgnoreCase)
        || !string.IsNullOrWhiteSpace(GameManager.bandName) && string.Equals(listing.SellerName, GameManager.bandName, StringComparison.OrdinalIgnoreCase);

    public override string AffordabilityMessage => IsPlayerListing ? "You can't buy your own song." : base.AffordabilityMessage;

    /// <summary>What of the label's rules it would break to buy a song; empty when it wouldn't.</summary>
    public string HouseRule { get; } = GoalsManager.Warning(0, "NoOutsideSongwriters");

    /// <summary>What its theme takes from it, and how badly the player would play it; empty where nothing speaks against it.</summary>
    public string Fit { get; }

    /// <summary>What it takes beside the money, where the player lacks it.</summary>
    public string Effort => IsPlayerListing || HasIdeas ? ""
        : $"Making the song your own takes {PlayerActions.WritingEffort} creativity. You have {MathF.Floor(Attributes.creativity)}. Rest brings new ideas.";

    /// <summary>For whoever could buy it to sell it again.</summary>
    public string ResaleNote => IsPlayerListing || !AchievementManager.playerStats.WritesForOthers ? ""
        : $"If you sell it again, you can ask for ${MarketValue.MostForSong(WrittenQuality, Lyrics, Melody, Energy):N0} at most.";

    /// <summary>
    /// Compares the exact value, while Effort shows it rounded down: if 20 were needed and the
    /// player had 19.9, the text would say 19 and not a figure that looks sufficient.
    /// </summary>
    private static bool HasIdeas => Attributes.creativity >= PlayerActions.WritingEffort;

    private void BuySong()
    {
        if (IsPlayerListing)
        {
            XamlManager.MainViewModel?.ShowToast("You can't buy your own song.", "\uf05e", Tone.Bad, 3000);
            return;
        }
        // Has to follow the check for the player's own listing, because Effort is empty for those
        // and the toast would have no text.
        if (!HasIdeas)
        {
            XamlManager.MainViewModel?.ShowToast(Effort, "\uf05e", Tone.Bad, 3000);
            return;
        }
        Buy(() =>
        {
            var (id, song) = PlayerPurchase.Buy(listing);
            PlayerActions.ShowSongCard(id, song);
            // With a song card open, the question for a name waits until it is closed; otherwise
            // it is asked at once.
            if (XamlManager.MainViewModel?.ActiveDialog is SongResultsViewModel card)
                card.Closed += (_, _) => OfferName(id, song.Title!);
            else
                OfferName(id, song.Title!);
        });
    }

    /// <param name="typed">A name that can't be had is asked for again.</param>
    private void OfferName(int id, string title, string? typed = null)
    {
        // The song is already bought here, so without a main view model it simply keeps its title.
        if (XamlManager.MainViewModel is not { } main)
        {
            Log.Warn("The rename dialog is not available");
            return;
        }
        main.ShowRenameInputDialog("Rename Purchased Song",
            $"You purchased \"{title}\" for ${ListPrice:N2}. Would you like to give it a new name?", typed ?? title, name =>
            {
                // Keeping the title skips both the name check and the rename. The comparison is
                // exact, so a change of case alone counts as a new name.
                if (name == title)
                {
                    main.ShowSuccessToast($"Purchased \"{title}\"");
                }
                else if (SongIdeas.Refusal(id, name) is { } refusal)
                {
                    main.ShowErrorToast(refusal);
                    // The title is passed on unchanged and only the suggestion differs: after
                    // "Rain" was renamed to a refused "Sun", the dialog opens with "Sun", but
                    // typing "Rain" still means keeping the title.
                    OfferName(id, title, name);
                }
                else
                {
                    StudioSongMetadata.Rename(Db, id, GameManager.bandName, name);
                    Log.Info($"[SongListingDetails] {title} renamed to {name}");
                    main.ShowSuccessToast($"Song renamed to \"{name}\"");
                }
            }, () => main.ShowSuccessToast($"Purchased \"{title}\" for ${ListPrice:N2}"));
    }
}

/// <summary>From 0 to 100.</summary>
public sealed record MarketScore(string Name, int Value);
