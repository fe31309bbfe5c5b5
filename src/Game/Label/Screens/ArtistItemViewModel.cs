using System.Windows.Input;

namespace KEL;

/// <summary>An act of the label: what it does, and on what terms.</summary>
public sealed class ArtistItemViewModel : ViewModelBase
{
    private const int MostInFront = 3;

    private readonly ArtistWorkStatusRecord? work;

    /// <summary>Of all acts, read for the first that tells of it: home only counts them, and this is dear.</summary>
    private Lazy<ILookup<int, RecordIncome>>? income;
    private Lazy<Dictionary<int, ActResult>>? results;

    private bool isSelected;

    public ArtistItemViewModel(Bands band, PlayerNPCContracts? contract, ArtistWorkStatusRecord? work, Action<ArtistItemViewModel> select)
    {
        (Band, Contract, this.work) = (band, contract, work);
        SelectCommand = new DelegateCommand(() => select(this));
    }

    /// <summary>The label's acts.</summary>
    public static List<ArtistItemViewModel> All(Action<ArtistItemViewModel>? select = null)
    {
        var contracts = Db.Query<PlayerNPCContracts>("SELECT * FROM PlayerNPCContracts WHERE Status = 'Active'").ToLookup(contract => contract.BandID);
        var work = Db.Query<ArtistWorkStatusRecord>("SELECT * FROM ArtistWorkStatus").ToLookup(status => status.BandID);
        var income = new Lazy<ILookup<int, RecordIncome>>(() => RecordIncome.OfWeek(LabelManagerHelper.CurrentLabelId).ToLookup(record => record.BandId));
        var results = new Lazy<Dictionary<int, ActResult>>(LabelBooks.Results);
        return Db.Query<Bands>("SELECT * FROM bands WHERE company = ?", LabelManagerHelper.CurrentLabelFromDatabase?.Name)
            .ConvertAll(band => new ArtistItemViewModel(band, contracts[band.BandId].FirstOrDefault(), work[band.BandId].FirstOrDefault(), select ?? (_ => { }))
            {
                income = income,
                results = results
            });
    }

    /// <summary>The player's band, which needs no orders and no terms.</summary>
    public static ArtistItemViewModel OwnBand(Action<ArtistItemViewModel> select) =>
        new(new Bands { name = GameManager.bandName, genre = Attributes.genre, members = 1 }, null, null, select) { IsOwnBand = true };

    public Bands Band { get; }
    public int BandId => Band.BandId;
    public string Name => Band.name;
    public string Genre => Band.genre;
    public bool IsOwnBand { get; private init; }
    public bool IsAct => !IsOwnBand;
    public bool IsSelected { get => isSelected; set => SetProperty(ref isSelected, value); }
    public ICommand SelectCommand { get; }

    /// <summary>Who plays in the act, its own name first, since that has the act's face.</summary>
    public IReadOnlyList<string> Members => field ??= Band.members < 2 ? [Name]
        : [Name, .. Db.Query<string>("SELECT name FROM artists WHERE band = ? ORDER BY recId LIMIT ? OFFSET 1", Name, MostInFront - 1)];

    /// <summary>What a label asks first; the profile has the rest. Nothing earns as much as being known.</summary>
    public IReadOnlyList<ArtistBar> Skills => IsOwnBand ? []
        : [new("Popularity", Regions.Codes.Max(Band.PopIn)), new("Talent", Band.talent), new("Creativity", Band.creativity), new("Live", Band.live)];

    private int TierNumber => PlayerLabelManager.DetermineTier(Band.talent, (int)MathF.Round((Band.LocalPop + Band.USAPop + Band.UKPop + Band.EUPop) / 4));

    /// <summary>The lowest has a name that says less than the figures below it.</summary>
    public bool HasTier => IsAct && TierNumber > 0;

    public string Tier => LabelManagerHelper.GetTierName(TierNumber);
    public string TierColor => LabelManagerHelper.GetTierColor(TierNumber);
    public string TierTextColor => LabelManagerHelper.GetTierTextColor(TierNumber);
    public string Summary => Genre + (IsOwnBand ? " • Your band" : Income);

    /// <summary>What it has brought the label; empty while nothing of it is out.</summary>
    private string Income => income?.Value[BandId].ToList() is { Count: > 0 } records ? $" • Earns the label ${records.Sum(record => record.Sum):N0} this Sunday" : "";

    /// <summary>Whether it has been worth its money; none before any has moved.</summary>
    public ActResult? Result => results?.Value.GetValueOrDefault(BandId);

    public string Status => IsOwnBand
        ? PlayerLabelManager.Instance.IsPlayerBandSelfSigned() ? "Self-Signed" : "Unsigned"
        : work?.CurrentStatus switch
        {
            "WorkingOnMaterial" => "Working on Material",
            "Resting" or "Recording" or "Promoting" => work.CurrentStatus,
            _ => "Idle"
        };

    public string StatusDetails => IsOwnBand
        ? PlayerLabelManager.Instance.IsPlayerBandSelfSigned() ? "No Commitment • Full Control" : "Ready to sign to your label"
        : Status == "Idle" ? work?.ProjectType is { Length: > 0 } project ? project : "Waiting for something to do"
        : $"{work!.ProjectType}{(WeeksLeft switch { null => "", 1 => ", 1 week to go", < 1 => ", done", var weeks => $", {weeks} weeks to go" })}";

    public string StatusIcon => Status switch { "Working on Material" => "pen", "Resting" => "bed", "Idle" => "mug-hot", _ => "microphone" };
    public bool IsIdle => IsAct && Status == "Idle";

    public PlayerNPCContracts? Contract { get; }
    public bool HasContract => Contract is not null;
    public bool IsSettled => HasContract && !IsEnding;
    public string Advance => $"${Contract?.AdvanceAmount:N0}";
    public string PaidAhead => Contract?.AdvanceHeld > 0 ? $"${Contract.AdvanceHeld:N0}" : "";
    public string Royalty => $"{100 * Contract?.RoyaltyRate:F1}%";
    public string Albums => $"{Contract?.ReleasesCompleted} of {Contract?.AlbumCommitment}";

    /// <summary>In its last days a contract can be renewed.</summary>
    public bool IsEnding => Contract is not null && LabelMode.ContractManager.CanRenew(Contract);
    public string EndingText => DaysLeft == 1 ? "Contract ends tomorrow" : $"Contract ends in {DaysLeft} days";

    private int DaysLeft => Contract is null ? 0 : LabelMode.ContractManager.DaysLeft(Contract);
    private int? WeeksLeft => StoredDate.Read(work?.EstimatedCompletionDate) is { } end ? ((int)(end - GameCalendar.Today).TotalDays + 6) / 7 : null;
}
