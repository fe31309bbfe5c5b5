using System.Collections;
using System.Globalization;

namespace KEL;

/// <summary>Step 4: the day, a last look, and the release itself.</summary>
public sealed partial class ReleaseWizardPopupViewModel
{
    private const string DateFormat = "MMM. d, yyyy";

    private string releaseDate = "";
    private bool sendToRadio = true;
    private bool isWaitingForAnswerDialog;

    public string ReleaseDate
    {
        get => releaseDate;
        set
        {
            releaseDate = value;
            Refresh();
        }
    }

    public string ReleaseDateDisplay => ReleaseDate == "" ? "Choose Date" : ReleaseDate;
    public bool SendToRadio { get => sendToRadio; set => SetProperty(ref sendToRadio, value); }
    public bool CanConfirm => CurrentStep == LastStep && ReleaseDate != "" && (MarketingTotal <= 0 || Attributes.money >= MarketingTotal);
    public string TitleDisplay => IsSingleFormat ? SelectedTracksForOrder.FirstOrDefault()?.TrackName ?? "" : ReleaseTitle;
    public string ActDisplay => GameManager.bandName;
    public string GenreDisplay => SelectedTracksForOrder.GroupBy(track => track.Genre).MaxBy(group => group.Count())?.Key ?? Attributes.genre;

    public string EffortNote => $"A release takes {PlayerActions.ReleaseEffort(IsSingleFormat)} creativity.";

    public string ReleaseSummary
    {
        get
        {
            var (tracks, regions) = (SelectedTracksForOrder.Count, DistributionRegions.Count(region => region.IsAvailable));
            return $"[color=#4361EE]{(IsDeluxe ? "Deluxe Album" : SelectedFormat)}[/color] with [color=#4361EE]{tracks} track{(tracks == 1 ? "" : "s")}[/color]"
                + $" releasing in [color=#10B981]{regions} region{(regions == 1 ? "" : "s")}[/color]";
        }
    }

    /// <summary>A Friday in two weeks; a label takes up to four.</summary>
    private void SetDefaultReleaseDate()
    {
        var weeks = Attributes.recordLabel == "" ? 2 : 1 + Rand.Int(1, 4);
        ReleaseDate = Written(WeekCalculatorHelper.ConvertToDateTime(GameManager.week, GameManager.year, 5).AddDays(7 * weeks));
    }

    private static string Written(DateTime date) => date.ToString(DateFormat, CultureInfo.InvariantCulture);

    private void ChangeDate()
    {
        XamlManager.ShowCalendarPopup(date => ReleaseDate = Written(date), DayOfWeek.Friday, null);
        if (DateTime.TryParseExact(ReleaseDate, DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date))
            (main?.ActiveDialog as CalendarPopupViewModel)?.SetSelectedDate(date);
    }

    /// <summary>Towards its end a record deal has no room for more records.</summary>
    private bool ValidateContractForRelease()
    {
        var type = IsDeluxe ? "Deluxe Album" : SelectedFormat;
        var isTested = type == "Album" || (type != "Single" && ContractManager.playerContract.ContractLength == "Option Periods");
        if (!isTested || !ContractManager.isReleaseBlocked(type)) return true;
        Log.Warn($"[ReleaseWizard] The record deal blocks a {type}");
        main?.ShowAnswerDialog("Locked", $"You cannot release a {type} because your contract is approaching completion.");
        return false;
    }

    /// <summary>After a refusal, which says why, the wizard stays open with all its choices.</summary>
    private void Confirm()
    {
        Log.Info($"[ReleaseWizard] Confirming {SelectedFormat}: {SelectedTracksDisplay}, {ReleaseDate}, radio {SendToRadio}");
        if (!ValidateContractForRelease()) return;
        try
        {
            if (!ProcessRelease()) return;
            GameManager.SaveGame();
            UIMaster.HomeUI();  // it names the next record
        }
        catch (Exception e)
        {
            Log.Error($"[ReleaseWizard] Error processing release: {e.Message}\n{e.StackTrace}");
            UIMaster.ShowPopup("Error", "There was an error processing your release. Please try again.");
            return;
        }
        XamlManager.PlayButtonClickSound();
        var (title, message) = RecordDeal.Current().Announce(SelectedFormat, ReleaseDate);
        main?.ShowAnswerDialog(title, message);
        if (!isWaitingForAnswerDialog) MainThreadDispatcher.Instance.Run(CloseAfterAnswer());
    }

    /// <summary>Marks the songs and creates the release, both or neither.</summary>
    private bool ProcessRelease()
    {
        var tracks = SelectedTracksForOrder.ToList();
        GameManager.releaseTempData = new ReleaseTempData
        {
            ReleaseType = SelectedFormat,
            StudioName = "",
            ProducerName = "",
            SongIDs = [.. tracks.Select(track => track.SongID)],
            Genres = [.. tracks.Select(track => track.Genre).Where(genre => genre != "")],
            TrackOrders = tracks.Select((track, i) => (track.SongID, Position: i + 1)).ToDictionary(pair => pair.SongID, pair => pair.Position)
        };
        var data = CreateReleaseData();
        var isOwnTransaction = Db.BeginTransaction();
        var isDone = false;
        try
        {
            MarkSongs(tracks, data.RecordTitle ?? "");
            GameManager.preMenuVariable1 = IsDeluxe ? "Deluxe Album" : SelectedFormat;
            if (IsDeluxe) (UIMaster.songsOnDeluxe, UIMaster.SelectedRecord) = (tracks.Count(track => track.IsSelectable), SelectedBaseAlbum ?? "");
            isDone = PlayerActions.AddSong(data) > 0;
            // The next turn has a story about finishing a whole record.
            if (isDone && SelectedFormat is "EP" or "Album") GameManager.CreateNewFlag("newRelease");
            return isDone;
        }
        finally
        {
            if (isOwnTransaction && isDone) Db.Commit();
            else if (isOwnTransaction) Db.Rollback();
            GameManager.releaseTempData = null;
        }
    }

    private void MarkSongs(List<ReleaseTrack> tracks, string title)
    {
        Db.Execute("UPDATE Songs SET Recording = 0 WHERE Band = ? AND Recording = 1", GameManager.bandName);
        foreach (var track in tracks)
        {
            if (IsDeluxe) Db.Execute("UPDATE Songs SET Album = 1, DeluxeTitle = ?, onDeluxe = 1, DeluxeCounts = ? WHERE SongID = ?", title, track.IsSelectable, track.SongID);
            else Db.Execute($"UPDATE Songs SET {SelectedFormat switch { "Single" => "Single = 1, Recording = 1", "EP" => "EP = 1", _ => "Album = 1" }} WHERE SongID = ?", track.SongID);
        }
    }

    private PlayerActions.ReleaseData CreateReleaseData()
    {
        var title = ReleaseTitle.Trim();
        if (IsSingleFormat) title = TitleDisplay;
        else if (title == "") title = IsDeluxe && !string.IsNullOrEmpty(SelectedBaseAlbum) ? SelectedBaseAlbum + DeluxeSuffix : PlayerActions.GenerateRecordTitle();
        var data = new PlayerActions.ReleaseData
        {
            SendToRadio = SendToRadio,
            SelectedReleaseDate = ReleaseDate,
            RecordTitle = title,
            RuveverivToggle = IsListedOn("Ruveveriv"),
            RevOdariToggle = IsListedOn("RevOdari"),
            ZizivEziveToggle = IsListedOn("Ziziv Ezive"),
            DozuradIvudoToggle = IsListedOn("Didazoz Music"),
            ZorezOruziToggle = IsListedOn("Zorez Oruzi"),
            RudidoToggle = IsListedOn("Rudido"),
            RuvozudaDidToggle = IsListedOn("Pandora's Box"),
            DudoToggle = IsListedOn("Dudo")
        };
        foreach (var region in MarketingRegion.All)
        {
            var campaign = MarketingCampaigns.FirstOrDefault(campaign => campaign.Region == region);
            region.Fill(data, new RegionChoice(GetReleaseType(campaign), campaign?.CampaignLevelIndex ?? 0, campaign?.PlayerCost ?? 0, campaign?.LabelCost ?? 0));
        }
        return data;
    }

    private IEnumerator CloseAfterAnswer()
    {
        isWaitingForAnswerDialog = true;
        while (main is { IsAnswerDialogVisible: true }) yield return null;
        isWaitingForAnswerDialog = false;
        Cancel();
    }

    private void Cancel() => Shell.Leave(this);
}
