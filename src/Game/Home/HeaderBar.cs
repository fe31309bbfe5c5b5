namespace KEL;

/// <summary>Who the player is, and how they are doing: the same above every tab of home.</summary>
public sealed partial class HeaderBar : UiElement
{
    private static readonly List<HomeDoor> doors = [];

    private static readonly Dictionary<string, string> meanings = new()
    {
        ["Health"] = "The healthier you are, the better you play, record and film. Rest and holidays bring your health back.",
        ["Creativity"] = "How many ideas you have. With few of them, your recordings get worse. Rest brings new ones.",
        ["Happiness"] = "The happier you are, the better your gigs and interviews go. Rest, holidays and good news make you happier.",
        ["Artist Hype"] = "How much people are talking about you right now, from 0 to 100. Below 25, your songs get 25% fewer streams. "
            + "From 75 they get 25% more, from 90 they get 50% more. New records, good shows on booked tours and promotion raise it, and it fades week by week.",
        ["Public Prestige"] = "How highly people think of you, from 0 to 100. Brands look at it before they offer you a commercial. Excellent records, awards and festivals raise it.",
        ["Industry Prestige"] = "How highly the business thinks of you, from 0 to 100. Brands look at it before they offer you a commercial. Excellent records, awards and festivals raise it.",
    };

    public HeaderBar(SceneObject home) : base("Header", home)
    {
        BandNameHome = new UiText(nameof(BandNameHome), this);
        FullNameText = new UiText(nameof(FullNameText), this);
        BandLabelHome = new UiText(nameof(BandLabelHome), this);
        MoneyText = new UiText(nameof(MoneyText), this);
        WeekText = new UiText(nameof(WeekText), this);
        DayText = new UiText(nameof(DayText), this);
        AgeYearsOldText = new UiText(nameof(AgeYearsOldText), this);
        HealthText = new MeterText(nameof(HealthText), this);
        CreativityText = new MeterText(nameof(CreativityText), this);
        HappinessText = new MeterText(nameof(HappinessText), this);
        NewStatPanel = new UiElement(nameof(NewStatPanel), this);
        ArtistHype = new UiText(nameof(ArtistHype), NewStatPanel);
        PublicPrestige = new UiText(nameof(PublicPrestige), NewStatPanel);
        IndustryPrestige = new UiText(nameof(IndustryPrestige), NewStatPanel);
        CareerStageText = new UiText(nameof(CareerStageText), this);
        CareerStageButton = new UiButton(nameof(CareerStageButton), this);
        CareerStageButton.Clicked.Add(UIMaster.ShowLevelsUI);
        CareerTrendText = new UiText(nameof(CareerTrendText), this);
        CareerTrendButton = new UiButton(nameof(CareerTrendButton), this);
        CareerTrendButton.Clicked.Add(UIMaster.ShowTrendsUI);
        opinionCanvas = new UiElement(nameof(opinionCanvas), this);
        LabelInfo = new UiElement(nameof(LabelInfo), this);
        ContractInfo = new UiText(nameof(ContractInfo), LabelInfo);
        AlbumsLeft = new UiText(nameof(AlbumsLeft), LabelInfo);
        Buttons = new UiElement(nameof(Buttons), this);
        HomeEntry.AddAll(doors, Buttons);
    }

    /// <summary>Tells on a press what a figure is.</summary>
    public DelegateCommand<string> Explain { get; } = new(figure =>
    {
        if (figure == "Artist Hype" && Trade is { } trade)
        {
            UIMaster.ShowPopupNoPause($"{trade} popularity",
                $"How many people know you as a {trade.ToLowerInvariant()}, in the region where you're best known. "
                    + (trade == CareerKind.Songwriter ? PopularityViewModel.RaisesWriters : PopularityViewModel.RaisesProducers));
        }
        else
        {
            UIMaster.ShowPopupNoPause(figure, meanings[figure]);
        }
    });

    /// <summary>Hype is for those on stage: others are known for their trade.</summary>
    private static string? Trade => AchievementManager.playerStats.IsOnStage ? null : AchievementManager.playerStats.CareerType;

    public UiText BandNameHome { get; }
    public UiText FullNameText { get; }

    /// <summary>The label and the genre.</summary>
    public UiText BandLabelHome { get; }

    public UiText MoneyText { get; }
    public UiText WeekText { get; }
    public UiText DayText { get; }
    public DateTime Today { get; private set => Change(ref field, value); }

    /// <summary>What leads to other screens is away while days pass.</summary>
    public bool HasDoors { get; internal set => Change(ref field, value); } = true;
    public UiText AgeYearsOldText { get; }
    public MeterText HealthText { get; }
    public MeterText CreativityText { get; }
    public MeterText HappinessText { get; }

    /// <summary>Hype and prestige, shown where the career plays with them.</summary>
    public UiElement NewStatPanel { get; }

    public UiText ArtistHype { get; }
    public UiText PublicPrestige { get; }
    public UiText IndustryPrestige { get; }
    public UiText CareerStageText { get; }

    /// <summary>Tells what the next stage asks for.</summary>
    public UiButton CareerStageButton { get; }

    public UiText CareerTrendText { get; }

    /// <summary>Tells what the trend does.</summary>
    public UiButton CareerTrendButton { get; }

    /// <summary>An <see cref="OpinionCard"/> for each opinion that the public holds now.</summary>
    public UiElement opinionCanvas { get; }

    /// <summary>What the record deal still asks for.</summary>
    public UiElement LabelInfo { get; }

    /// <summary>What the record deal still asks for, as a line for the door that leads to the label.</summary>
    internal static string Deal => ReadDeal() is ({ Length: > 0 } info, var left) ? $"{info} {left}" : "";

    public UiText ContractInfo { get; }
    public UiText AlbumsLeft { get; }

    /// <summary>A <see cref="HomeEntry"/> for each button that features have declared.</summary>
    public UiElement Buttons { get; }

    /// <summary>A feature declares a button that stands above every tab.</summary>
    /// <param name="isThere">From when on it is offered; always without it.</param>
    /// <param name="count">How much waits there.</param>
    public static void Add(int order, string title, string icon, Action open, Func<bool>? isThere = null, Func<int>? count = null) =>
        doors.Add(new HomeDoor(order, title, "", icon, open, "", isThere, count, null));
}

/// <summary>A meter's value as text, and as the part of its maximum.</summary>
public sealed class MeterText(string name, SceneObject parent) : UiText(name, parent)
{
    public float Part { get; private set => Change(ref field, value); }

    public void Show(float value, float most)
    {
        // Careers of earlier versions have parts of a point.
        Text = most == 100 ? $"<sprite=0> {value:0}" : $"<sprite=0> {value:0}/{most:0}";
        Part = most > 0 ? Math.Clamp(value / most, 0, 1) : 0;
    }
}

/// <summary>Tells on a press why people think so, and for how long.</summary>
public sealed class OpinionCard : UiButton
{
    public OpinionCard(Opinion opinion, SceneObject canvas) : base("Opinion", canvas)
    {
        Title = opinion.Title;
        Detail = opinion.EffectText;
        Count = opinion.StackCount > 1 ? "x" + opinion.StackCount : "";
        Clicked.Add(() => UIMaster.ShowPublicOpinionUI(opinion));
    }

    public string Title { get; }
    public string Detail { get; }

    /// <summary>How often it was earned, from the second time on.</summary>
    public string Count { get; }
}
