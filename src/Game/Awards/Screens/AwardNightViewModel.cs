namespace KEL;

/// <summary>The evening as the player sees it: the song on stage, then for each award its nominees, the sealed envelope and the name in it.</summary>
public sealed class AwardNightViewModel : ViewModelBase, IStage
{
    private enum Moment { Song, Nominees, Envelope, Name }

    /// <summary>Where the others sit in the hall, and the light that finds the winner there.</summary>
    private static readonly string[] seats = ["lost-left", "lost-right", "lost-back-left", "lost"];

    private readonly AwardNight night;
    private Moment moment;
    private int index;

    public AwardNightViewModel(AwardNight night)
    {
        this.night = night;
        ContinueCommand = new DelegateCommand(Continue);
        if (night.IsPerforming)
            (Stars, Text) = night.Perform();
        else
            Read(0);
    }

    public string Show => night.Show;
    public string PerformanceTitle => Show + " Performance";

    /// <summary>Of the song that the player has just sung.</summary>
    public int Stars { get; }

    public string Text { get; private set; } = "";
    public AwardEnvelope? Envelope { get; private set; }
    public AwardReaction? Reaction { get; private set; }

    public bool IsOnStage => moment == Moment.Song;
    public bool IsReading => moment is Moment.Nominees;
    public bool IsSealed => moment is Moment.Envelope;
    public bool IsOpen => moment is Moment.Name;
    public bool HasWon => IsOpen && Reaction!.IsWon;
    public string Question => Envelope is { } envelope ? $"And the nominees for <i>{envelope.Award}</i> are..." : "";
    public string WinnerLine => Envelope?.Winner?.Line + "!!!";

    /// <summary>On the card in the open envelope, which may still be seen when the next award is read.</summary>
    public string? NameOnCard => IsOpen ? Envelope?.Winner?.Act : null;

    public string Place => moment switch { Moment.Song => "awards_performance", _ when HasWon => "award-stage", _ => "award-hall" };
    public string? Step => moment switch { Moment.Song => null, Moment.Name => Reaction!.IsWon ? "won" : seats[Math.Max(WinnersSeat, 0)], _ => "wait" };
    public string? Pose => !IsOnStage ? null : Bandmate.PlayersInstrument == "" ? "singer_1" : Bandmate.PlayersPoses.FirstOrDefault();

    /// <summary>The band is on stage with the player, and at the same table in the hall.</summary>
    public Company Company => IsOnStage || HasWon ? Company.Playing : Company.Together;

    /// <summary>The other acts that wait, the winner among them wherever chance has put them.</summary>
    public IReadOnlyList<string> People { get; private set; } = [];

    public DelegateCommand ContinueCommand { get; }

    private int WinnersSeat => People.ToList().IndexOf(Envelope?.Winner?.Act ?? "");

    public override void AnswerItself(Func<int, int> choose) => Continue();

    private void Continue()
    {
        switch (moment)
        {
            case Moment.Nominees: moment = Moment.Envelope; break;
            case Moment.Envelope: Open(); break;
            case Moment.Song: Read(0); break;
            default: Read(index + 1); break;
        }
        OnPropertyChanged("");
    }

    private void Read(int next)
    {
        if (next == night.Envelopes.Count)
        {
            Shell.Leave(this);
            night.End();
            return;
        }
        (moment, index, Envelope, Reaction) = (Moment.Nominees, next, night.Envelopes[next], null);
        var others = Envelope.Nominees.Where(nominee => !nominee.IsOwn).DistinctBy(nominee => nominee.Act).ToList();
        // The hall has fewer seats than some lists have names.
        var seated = others.Take(seats.Length).ToList();
        if (others.Find(nominee => nominee.IsWinner) is { } winner && !seated.Contains(winner))
            seated[Rand.Int(0, seated.Count)] = winner;
        People = seated.ConvertAll(nominee => nominee.Act);
    }

    private void Open()
    {
        Reaction = night.Open(Envelope!);
        (moment, Text) = (Moment.Name, Reaction.Text);
    }
}
