/*
 * Builds the home page's groups of service buttons, each of which opens a page through a method of
 * MorUI. The list is put together once, in the constructor, so the award shows are those known
 * when the screen is created.
 */
namespace KEL;

/// <summary>The services, under what they are for.</summary>
public sealed class MorAdapter : UiElement
{
    public MorAdapter(MorUI screen) : base(nameof(MorAdapter), screen.Object)
    {
        // The screen's methods are only handed over here and run on a click. That matters because
        // MorUI creates this page before the panels that those methods use.
        Data =
        [
            new("Payola", [Service("Radio", "Pay stations to play your single", "radio", screen.GoRadio),
                Service("Ruveveriv", "Buy a playlist spot or more streams", "headphones", screen.GoRuveveriv1)]),
            new("Tickets", [Service("Scalper bots", "Sell your tickets at a higher price", "ticket", screen.GoZuvadaVaziScalperbots)]),
            new("Vediza", [Service("Followers", "Buy followers or a verified badge", "user-group", screen.GoVedizaBoosts)]),
            new("Awards", [.. PaidPromotion.Awardshows().Select(show => Service(show, "Bribe the jury for a nomination", "award", () => screen.GoAwards(show)))])
        ];
    }

    public IReadOnlyList<MorItemModel> Data { get; }

    /// <summary>
    /// The button becomes a child of this adapter and runs the given action when clicked.
    /// </summary>
    private MorService Service(string name, string detail, string icon, Action open)
    {
        var service = new MorService(name, detail, icon, this);
        service.Clicked.Add(open);
        return service;
    }
}

public sealed record MorItemModel(string Header, IReadOnlyList<MorService> Buttons);

/// <param name="icon">A name of the icon font.</param>
public sealed class MorService(string name, string detail, string icon, SceneObject list) : UiButton(name, list)
{
    public string Detail => detail;
    public string Icon => icon;
}
