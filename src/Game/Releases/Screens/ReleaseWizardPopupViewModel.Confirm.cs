/*
 * Turns the choices made in the wizard into a ReleaseOrder, books it and closes the wizard.
 * Confirm checks the record deal and the date, then hands Schedule to Attention.AskFirst as the
 * step to run next. Schedule passes the result of CreateOrder to PlayerActions.AddSong, and only a
 * result other than 0 leads on to saving, the announcement and CloseAfterAnswer. The date is kept
 * as text: Date reads it back from ReleaseDate, so the notes, the checks and the order share the
 * same adjusted day.
 */
using System.Collections;

namespace KEL;

/// <summary>Step 4: the day, a last look, and the release itself.</summary>
public sealed partial class ReleaseWizardPopupViewModel
{
    private string releaseDate = "";
    private bool sendToRadio = true;
    private bool isWaitingForAnswerDialog;

    /// <summary>The day that the player chose; for a deluxe edition the first one after its album, if that is later.</summary>
    public string ReleaseDate
    {
        // The later day is worked out on reading and never stored. With 5 June chosen and 12 June
        // as the edition's first day this gives 12 June, while the field keeps 5 June and counts
        // again once the release is no longer a deluxe edition.
        get => FirstDateOfEdition is { } first && GameCalendar.Read(releaseDate) < first ? Written(first) : releaseDate;
        set
        {
            releaseDate = value;
            Refresh();
        }
    }

    public string ReleaseDateDisplay => ReleaseDate == "" ? "Choose Date" : ReleaseDate;
    public bool SendToRadio { get => sendToRadio; set => SetProperty(ref sendToRadio, value); }
    public bool CanConfirm => CurrentStep == LastStep && ReleaseDate != "" && Attributes.CanPay(MarketingTotal);
    public string TitleDisplay => IsSingleFormat ? SelectedTracksForOrder.FirstOrDefault()?.TrackName ?? "" : ReleaseTitle;
    public string ActDisplay => GameManager.bandName;
    /// <summary>
    /// The genre with the most tracks wins, and a tie goes to the one met first: Pop, Rock, Rock,
    /// Pop gives Pop. Without tracks it is the player's own genre.
    /// </summary>
    public string GenreDisplay => SelectedTracksForOrder.GroupBy(track => track.Genre).MaxBy(group => group.Count())?.Key ?? Attributes.genre;

    public string EffortNote => PlayerActions.NoteOnRelease(IsSingleFormat);

    /// <summary>Says of a date that comes too soon after other records how many people it costs; else empty.</summary>
    public string DateNote => Date is { } date ? Attention.NoteOn(date) : "";

    /// <summary>Says of a deluxe edition that it has to wait, and of an album that its date is too early for a lead single; else empty.</summary>
    public string AlbumNote
    {
        get
        {
            if (FirstDateOfEdition is not null)
                return "A deluxe edition can only come out after its album.";
            var later = deal.FirstDateAfterASingle;
            // A missing Date compares as false, so no note appears before a day is chosen.
            return CouldHaveCampaign && Date < later
                ? $"This date leaves no time for a lead single. {later:MMMM d} or later leaves enough." : "";
        }
    }

    private DateTime? FirstDateOfEdition => IsDeluxe ? ReleasesFeature.FirstDayOfEdition(BaseAlbum) : null;

    /// <summary>
    /// Without a manager the level is null and the comparison false.
    /// </summary>
    private bool CouldHaveCampaign => SelectedFormat == "Album" && !IsDeluxe && Attributes.GetManager()?.Level >= AlbumCampaignManager.LeastManagerLevel;

    public string ReleaseSummary
    {
        get
        {
            var (tracks, regions) = (SelectedTracksForOrder.Count, DistributionRegions.Count(region => region.IsAvailable));
            return ($"[color={Tone.Marked}]{Type}[/color] with [color={Tone.Marked}]{tracks} track(s)[/color]"
                + $" releasing in [color={Tone.Good}]{regions} region(s)[/color]").WithPlurals();
        }
    }

    private void SetDefaultReleaseDate() => ReleaseDate = Written(RecordDeal.Current().FirstReleaseDate(SelectedFormat));

    private DateTime? Date => GameCalendar.Read(ReleaseDate);

    private static string Written(DateTime date) => GameCalendar.Text(date);

    private void ChangeDate()
    {
        XamlManager.ShowCalendarPopup(date => ReleaseDate = Written(date), DayOfWeek.Friday, null);
        // Works only after the calendar has been opened, because it looks for it as the active
        // dialog.
        if (Date is { } date)
            (main?.ActiveDialog as CalendarPopupViewModel)?.SetSelectedDate(date);
    }

    private bool ValidateContractForRelease()
    {
        // LockOf gives the text to show the player, or null when the deal allows this type.
        if (ReleasesFeature.LockOf(Type) is not { } locked)
            return true;
        Log.Warn($"[ReleaseWizard] The record deal blocks a {Type}");
        main?.ShowAnswerDialog("Locked", locked);
        return false;
    }

    private void Confirm()
    {
        Log.Info($"[ReleaseWizard] Confirming {SelectedFormat}: {SelectedTracksDisplay}, {ReleaseDate}, radio {SendToRadio}");
        if (ValidateContractForRelease() && Date is { } date)
            Attention.AskFirst(date, Schedule);
    }

    /// <summary>After a refusal, which says why, the wizard stays open with all its choices.</summary>
    private void Schedule()
    {
        try
        {
            // 0 means refused: leaving here skips the flag, the save and the closing.
            if (PlayerActions.AddSong(CreateOrder()) == 0)
                return;
        }
        catch (Exception e)
        {
            Log.Fault("[ReleaseWizard] Error processing release", e);
            UIMaster.ShowPopup("Error", "There was an error processing your release. Please try again.");
            return;
        }
        // The next turn has a story about finishing a whole record.
        if (!IsSingleFormat)
            GameManager.CreateNewFlag("newRelease");
        GameManager.SaveGame();
        UIMaster.HomeUI();  // it names the next record
        XamlManager.PlayButtonClickSound();
        var (title, message) = RecordDeal.Current().Announce(SelectedFormat, ReleaseDate);
        main?.ShowAnswerDialog(title, message);
        // The flag keeps a second coroutine from starting while one still waits for the same
        // answer.
        if (!isWaitingForAnswerDialog)
            MainThreadDispatcher.Instance.Run(CloseAfterAnswer());
    }

    private ReleaseOrder CreateOrder()
    {
        return new ReleaseOrder
        {
            Type = Type,
            SongIDs = ChosenSongs,
            Title = IsSingleFormat ? TitleDisplay : ReleaseTitle.Trim() is { Length: > 0 } title ? title : ProposedTitle(),
            Date = Date,
            SendToRadio = SendToRadio,
            Platforms = [.. StreamingPlatforms.Where(row => row.IsEnabled).Select(row => row.Platform.Name)],
            Regions = DistributionRegions.ToDictionary(row => row.Region.Code, row =>
            {
                // Every region gets an entry, even one left out. Without a campaign it goes in
                // with level 0 and no costs.
                var campaign = MarketingCampaigns.FirstOrDefault(campaign => campaign.Region == row.Region);
                return new RegionOrder(GetReleaseType(row), campaign?.CampaignLevelIndex ?? 0, campaign?.PlayerCost ?? 0, campaign?.LabelCost ?? 0);
            }),
            BaseAlbumID = IsDeluxe ? BaseAlbum?.DiscID ?? 0 : 0,
        };
    }

    private IEnumerator CloseAfterAnswer()
    {
        isWaitingForAnswerDialog = true;
        // Looks again after each yield, and also ends when main is null.
        while (main is { IsAnswerDialogVisible: true })
            yield return null;
        isWaitingForAnswerDialog = false;
        Cancel();
    }

    /// <summary>
    /// Plays the wizard through without the player, and ignores the chooser it is given. It takes
    /// the first available track if none is selected.
    /// </summary>
    public override void AnswerItself(Func<int, int> choose)
    {
        if (SelectedTracksForOrder.Count == 0 && AvailableTracks.Count > 0)
            ToggleTrackCommand.Execute(AvailableTracks[0]);
        // CanConfirm is false before the last step, so without this skip a wizard at step 1 would
        // be cancelled. One standing at a step in between is cancelled.
        if (CurrentStep == 1)
            SkipToFinalCommand.Execute();
        (CanConfirm ? ConfirmCommand : CancelCommand).Execute();
    }

    private void Cancel() => Shell.Leave(this);
}
