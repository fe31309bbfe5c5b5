namespace KEL;

/// <summary>Up to three guests for one of the player's songs, or acts before a tour's shows, and what they cost.</summary>
[PopupTemplate("CollabPopup", Layer = "Foremost2")]
[PopupTemplate(OpenersPopup, Layer = "ZuvadaVaziWindow")]
public sealed partial class CollabPopup : SceneComponent
{
    public const string OpenersPopup = "OpenersPopup";

    private const int MostGuests = 3;
    private const string Effect = "Famous guests bring up to 60% more listeners. Guests whose talent is below your song's quality make it worse.";

    private readonly List<FeaturedArtistsModel> guests = [];

    public static CollabPopup? instance { get => field.OrNone(); private set; }

    public UiText Song { get; private set; } = null!;
    public UiText TotalCost { get; private set; } = null!;

    /// <summary>Holds a <see cref="GuestSlot"/> for each guest that there can be.</summary>
    public GuestSlots Slots { get; private set; } = null!;

    public UiButton Confirm { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;
    public string MoneyText => "You have " + UIMaster.Dollars((long)Attributes.money);

    /// <summary>The slot that is being filled, from 0.</summary>
    public int ActiveButtonNo { get; private set; }

    /// <summary>It was opened for a tour.</summary>
    public bool IsForTour { get; private set; }

    /// <summary>Where everybody comes together.</summary>
    public string Place => IsForTour ? "company:backstage" : "company:studio-2";

    public string Heading => IsForTour ? "Opening Acts" : "Guests";

    /// <summary>Who comes, what guests do to the song, and other acts to a tour's shows.</summary>
    public string Advice => field ??= IsForTour
        ? "The first act only warms up the crowd. The others make up 40% of a show's rating, so look at how well they play live."
        : $"{EndOfDeal} {Effect} {(EarlierGuests is null ? "Guests on later versions" : "New guests")} have to cost {leastRealFee} or more in total.".TrimStart();

    /// <summary>Who owns a recording owns its version with guests, too. What isn't recorded yet is the player's until it comes out.</summary>
    private static string EndOfDeal => Songs.Find(UIMaster.FeatureSongSelected) is { Recorded: true, ownsMasters: false, RecordCompanyId: not 0 }
        ? ContractManager.WarnOfRecording() : "";

    private long totalCost => guests.Sum(guest => (long)guest.Price);

    /// <summary>The picker has found somebody for the slot.</summary>
    public void UpdateSelection(FeaturedArtistsModel artist)
    {
        if (ActiveButtonNo < guests.Count)
            guests[ActiveButtonNo] = artist;
        else
            guests.Add(artist);
        getCosts();
    }

    /// <summary>A chosen act has another name now.</summary>
    internal void Rename(string from, string to)
    {
        if (guests.FindIndex(guest => guest.name == from) is not (>= 0 and var place))
            return;
        guests[place] = guests[place].Named(to);
        getCosts();
    }

    /// <summary>Whether another slot has the act already.</summary>
    public bool HasElsewhere(string act)
    {
        var slot = guests.FindIndex(guest => guest.name == act);
        return slot >= 0 && slot != ActiveButtonNo;
    }

    protected override void Created()
    {
        instance ??= this;
        IsForTour = Object.Get<UiPopup>()?.Template == OpenersPopup;
        if (IsForTour)
            guests.AddRange(ZuvadaVazi.instance?.Openers ?? []);
        Song = new UiText(nameof(Song), Object) { Text = IsForTour ? "Cost of all acts" : Songs.TitleOf(UIMaster.FeatureSongSelected) ?? "" };
        TotalCost = new UiText(nameof(TotalCost), Object);
        Slots = new GuestSlots(Object);
        for (var number = 0; number < MostGuests; number++)
            AddSlot(number);
        Confirm = Object.AddButton(nameof(Confirm), "Confirm", IsForTour ? ConfirmOpeners : OnClickConfirmFeature);
        Cancel = Object.AddButton(nameof(Cancel), "Cancel", Hide);
        getCosts();
    }

    private void AddSlot(int number)
    {
        var slot = new GuestSlot(Slots);
        slot.Clicked.Add(() =>
        {
            ActiveButtonNo = number;
            if (IsForTour)
                UIMaster.ShowOpeningArtists();
            else
                UIMaster.ShowFeaturesModal();
        });
        slot.Clear.Clicked.Add(() =>
        {
            guests.RemoveAt(number);
            getCosts();
        });
    }

    /// <summary>The tour has them from now on. They are paid when it is booked.</summary>
    private void ConfirmOpeners()
    {
        if (guests.Count == 0 && ZuvadaVazi.instance is not { Openers.Count: > 0 })
        {
            UIMaster.ShowPopupNoPause("Add Opener", "You must select an artist to add an opener");
            return;
        }
        if (!Attributes.CanPay(totalCost))
        {
            UIMaster.ShowPopupNoPause("Not Enough Cash", $"You don't have enough cash to pay {(guests.Count == 1 ? "this act" : "these acts")}.");
            return;
        }
        ZuvadaVazi.instance?.SetOpeners([.. guests]);
        Hide();
    }

    /// <summary>Fills the places for guests, without gaps, and adds up what they cost.</summary>
    private void getCosts()
    {
        // Whoever moves up opens the evening, for less. The tour keeps its acts as they are until this is confirmed.
        for (var place = 0; IsForTour && place < guests.Count; place++)
            guests[place] = guests[place].OnBill(place);
        foreach (var (slot, number) in Slots.Children.OfType<GuestSlot>().Select((slot, number) => (slot, number)))
        {
            slot.Guest = guests.ElementAtOrDefault(number);
            slot.Active = number <= guests.Count;
        }
        Slots.Names = guests.ConvertAll(guest => guest.name);
        TotalCost.Text = UIMaster.Dollars(totalCost);
        if (!IsForTour)
            Confirm.Text = totalCost > 0 ? $"Record together for {TotalCost.Text}" : "Record together";
    }

    private void Hide() => Shell.Leave(this);
}

public sealed class GuestSlots(SceneObject popup) : UiElement("Slots", popup)
{
    /// <summary>Who has been chosen.</summary>
    public IReadOnlyList<string> Names { get; set => Change(ref field, value); } = [];
}

public sealed class GuestSlot : UiButton
{
    public GuestSlot(SceneObject slots) : base("Guest", slots) => Clear = new UiButton(nameof(Clear), this) { Text = "Remove", Active = false };

    /// <summary>None while the slot is free.</summary>
    public FeaturedArtistsModel? Guest
    {
        get;
        set
        {
            Change(ref field, value);
            Clear.Active = value is not null;
        }
    }

    public UiButton Clear { get; }
}
