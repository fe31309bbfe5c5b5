using System.Collections.ObjectModel;

namespace KEL;

/// <summary>All that the career has had to do with the big game, and the league's own year. Read once, when it is opened.</summary>
public partial class DavevErizezuvHistoryViewModel : ViewModelBase, IFullScreenDialog
{
    private const int MostNews = 5, MostChampions = 8, MostRecords = 30;

    public DavevErizezuvHistoryViewModel()
    {
        CloseCommand = new DelegateCommand(Close);
        var legacy = GameHistory.Sum();
        var relationship = FootballLeague.Standing;
        (LegacyLabel, HasAppeared) = (legacy.LegacyLabel, legacy.TotalAppearances > 0);
        HasFigures = HasAppeared || relationship != 0;
        (HeadlinerStatText, GuestStatText, AttendeeStatText, ControversyStatText) =
            ($"{legacy.HeadlinerShows}", $"{legacy.GuestPerformerShows}", $"{legacy.AttendeeAppearances}", $"{legacy.ControversyCount}");
        InviteModifierText = !HasAppeared ? "The Derid Odudazer is the title game of the NPL, the football league. Famous acts play at halftime."
            : legacy.HeadlinerInviteModifier == 0 ? "" : $"Legacy invite impact: {legacy.HeadlinerInviteModifier:+#;-#}";
        (AppearanceStatText, RelationshipStatText) = ($"{legacy.TotalAppearances}", $"{relationship}");
        (BestStatText, AverageStatText) = (Score(legacy.BestReceptionScore), Score(legacy.AverageReceptionScore));
        LoadGameDay();
        foreach (var record in GameHistory.All(MostRecords))
            Records.Add(new(record));
        foreach (var record in DavevErizezuvCommercialManager.GetCampaignHistory(MostRecords))
            CommercialRecords.Add(new(record));
    }

    public string LegacyLabel { get; }
    /// <summary>Before that the label says all there is to say.</summary>
    public bool HasAppeared { get; }

    /// <summary>An answer alone can change what the league thinks of the player.</summary>
    public bool HasFigures { get; }
    public string HeadlinerStatText { get; }
    public string GuestStatText { get; }
    public string AttendeeStatText { get; }
    public string ControversyStatText { get; }

    /// <summary>What earlier shows do to the next offer; empty where they do nothing. Whoever has never been there reads what it is.</summary>
    public string InviteModifierText { get; }
    public string AppearanceStatText { get; }
    public string BestStatText { get; }
    public string AverageStatText { get; }
    public string RelationshipStatText { get; }
    public ObservableCollection<DavevErizezuvHistoryRecordViewModel> Records { get; } = [];
    public ObservableCollection<DavevErizezuvCommercialRecordViewModel> CommercialRecords { get; } = [];
    public ObservableCollection<NplTeamNewsViewModel> NplNewsItems { get; } = [];
    public ObservableCollection<NplChampionHistoryViewModel> ChampionHistoryItems { get; } = [];
    public bool HasRecords => Records.Count > 0;
    public bool HasCommercialRecords => CommercialRecords.Count > 0;
    public bool HasNplNews => NplNewsItems.Count > 0;
    public bool HasChampionHistory => ChampionHistoryItems.Count > 0;
    public DelegateCommand CloseCommand { get; }

    internal static string NameOf(DavevErizezuvNplTeam team) => $"{team.City} {team.TeamName}";

    private void Close()
    {
        Shell.Leave(this);
        XamlManager.MainViewModel?.RefreshActivitiesInvites();
    }

    private static string Score(int score) => score < 1 ? "-" : $"{score}";
}
