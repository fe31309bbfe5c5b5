/*
 * Presents the studio to the screen as properties and commands. The state lives in the parts of
 * studio, in sound and in song; what is kept here is the open tab and the title being typed.
 * Properties read through to those parts, and commands call them, usually with a condition taken
 * from the same part. The recording tab moves between setup, history and the publication success
 * panel, according to IsSetUp, HasRecordings and ShowPublicationSuccess.
 */
namespace KEL;

// What the screen shows of the studio, and its buttons. Each leads to the part of the studio whose job it is.
public sealed partial class LyricsViewModel
{
    /// <summary>
    /// Either "Lyrics" or "Recording", which SetStudioTab sees to.
    /// </summary>
    private string studioTab = "Lyrics";

    public bool HasStudio => studio.HasService;
    public string Heading => HasStudio ? "Song studio" : "Lyrics";
    public string StudioMessage => studio.Message;

    /// <summary>There is a studio, but nobody is signed in.</summary>
    public bool ShowSignIn => HasStudio && string.IsNullOrEmpty(SongRecordingService.CurrentUid);
    /// <summary>
    /// Has no condition, and does nothing while there is no home screen.
    /// </summary>
    public DelegateCommand SignInCommand => field ??= new(() => HomeScreen.instance?.Settings.OnLoginClicked());

    public bool IsLyricsTab => studioTab == "Lyrics";
    public bool IsRecordingTab => !IsLyricsTab;

    /// <summary>Lyrics are written at home.</summary>
    public string Scene => IsLyricsTab ? "writing" : "recording";

    public DelegateCommand ShowLyricsTabCommand => field ??= new(() => SetStudioTab("Lyrics"));
    public DelegateCommand ShowRecordingTabCommand => field ??= new(() => SetStudioTab("Recording"));

    public string RecordingCreditText => studio.Wallet.Text;
    /// <summary>
    /// The player's own refresh asks for the lyrics as well. It waits for a running connection or
    /// publication to finish.
    /// </summary>
    public DelegateCommand RefreshRecordingsCommand =>
        field ??= Command(() => RefreshStudio(true), () => studio is { IsCurrent: true, Connection.IsBusy: false, Publication.IsBusy: false });

    // The title
    public string StudioTitleHint => studio.Title.Hint;
    public string StudioCardMessage => studio.Title.Message;
    public bool ShowStudioTitleEdit => studio.Title.IsOpen;
    public bool CanEditStudioTitle => studio.Title.CanEdit;
    public bool IsEditingStudioTitle => studio.Title.IsEditing;

    public string EditedStudioTitle
    {
        get;
        set
        {
            // Saving is the one command that depends on the typed text, so it alone is told to
            // check again. Null becomes empty text.
            if (SetProperty(ref field, value ?? ""))
                SaveStudioTitleCommand.RaiseCanExecuteChanged();
        }
    } = "";

    public DelegateCommand EditStudioTitleCommand => field ??= Command(EditTitle, () => CanEditStudioTitle);
    /// <summary>
    /// ValidateTitle returns null for a title that will do, and something else for one that won't.
    /// The button thus follows the text as it is typed.
    /// </summary>
    public DelegateCommand SaveStudioTitleCommand => field ??= Command(() => studio.Title.Save(EditedStudioTitle),
        () => CanEditStudioTitle && StudioSongMetadata.ValidateTitle(EditedStudioTitle) is null);
    public DelegateCommand CancelStudioTitleCommand => field ??= new(() => studio.Title.Edit(false));

    // The cover
    public ImageSource? StudioCoverSource => studio.Cover.Source;
    public bool CanChangeStudioCover => studio.Cover.CanChoose;
    public string CoverStatus => studio.Cover.Status;
    /// <summary>
    /// While there is a conflict the status is held back, leaving the room to the choice between
    /// the two covers.
    /// </summary>
    public bool ShowCoverStatus => !HasCoverConflict && CoverStatus != "";
    public bool HasCoverConflict => studio.Cover.HasConflict;
    public bool ShowSaveCover => studio.Cover.OffersSaving;
    public bool ShowResetCover => studio.Cover.OffersReset;
    public bool OffersDrawnCover => studio.Cover.OffersDrawn;
    public string? StudioPlaybackCoverPath => studio.Cover.PlaybackPath;
    public DelegateCommand ChangeStudioCoverCommand => field ??= Command(() => studio.Cover.Choose(), () => CanChangeStudioCover);
    public DelegateCommand SaveCloudCoverCommand => field ??= Command(() => studio.Cover.Save(), () => studio.Cover.CanSave);
    /// <summary>
    /// Reset isn't called here but handed to AskToDelete as the action to take.
    /// </summary>
    public DelegateCommand ResetCloudCoverCommand => field ??= Command(() => OwnCovers.AskToDelete(studio.Cover.Reset), () => studio.Cover.CanReset);
    /// <summary>
    /// This command and the next are the two ways out of a cover conflict, hence the shared
    /// condition.
    /// </summary>
    public DelegateCommand KeepMyCoverCommand => field ??= Command(() => studio.Cover.KeepMine(), () => studio.Cover.CanSettle);
    public DelegateCommand UseCloudCoverCommand => field ??= Command(() => studio.Cover.UseCloud(), () => studio.Cover.CanSettle);

    // The sound of the next recording, and who may hear it
    public RecordingTagList MoodTags => sound.Moods;
    public RecordingTagList InstrumentTags => sound.Instruments;
    public RecordingTagList DirectionTags => sound.Directions;
    public RecordingTagList VocalTags => sound.Voices;
    public IReadOnlyList<RecordingTagList> SoundSettings => sound.All;

    public string Instrumentation
    {
        get => sound.Words;
        set
        {
            // The same words again change nothing and cause no redraw. Null differs from empty
            // text here, so it passes on and is stored as "".
            if (value == sound.Words)
                return;
            sound.Words = value ?? "";
            ShowAnew();
        }
    }

    public string VocalDelivery => sound.VocalDelivery;
    public string MoodSummary => sound.MoodSummary;
    public string InstrumentSummary => sound.InstrumentSummary;
    public string DirectionSummary => sound.DirectionSummary;
    public string StudioVibe => song.Vibe;
    public string StudioLength => sound.Length;
    public string RecordingSummary => sound.Summary;
    public string CompiledSoundDirection => sound.Compiled;

    public bool IsPublicRecording => sound.IsPublic;
    public bool IsPrivateRecording => !sound.IsPublic;
    /// <summary>
    /// Once a recording is pending, its settings are fixed until it is settled, even if the
    /// connection is idle.
    /// </summary>
    public bool CanEditRecordingSettings => studio is { Connection.IsBusy: false, Recorder.Pending: null };
    public bool CanSelectPublicRecording => CanEditRecordingSettings && studio.Connection.Offer.IsPublic;
    public string AudienceDescription => sound.Audience(studio.Connection.Offer.IsPublic);

    /// <summary>
    /// While a recording is pending, the audience comes from its request. Otherwise it is the
    /// current choice, checked against what the studio offers now: a public choice without an offer
    /// reads as unavailable.
    /// </summary>
    public string SelectedAudienceText => studio.Recorder.Pending is { request: var request }
        ? request?.visibility == "public" ? "Pending recording: Public" : "Pending recording: Only me"
        : IsPrivateRecording ? "Audience: Only me"
        : studio.Connection.Offer.IsPublic ? "Audience: Public — anyone with the link"
        : "Audience: Public — unavailable";

    public DelegateCommand SelectPrivateRecordingCommand => field ??= Command(() => SetVisibility("private"), () => CanEditRecordingSettings);
    public DelegateCommand SelectPublicRecordingCommand => field ??= Command(() => SetVisibility("public"), () => CanSelectPublicRecording);

    // A new recording
    public bool ShowRecordingSetup => !ShowSignIn && (!HasRecordings || IsSetUp);
    /// <summary>
    /// Follows from the history being shown, so it is gone as soon as its command sets
    /// IsForAnother: IsSetUp becomes true, the history hides and the setup takes its place.
    /// Cancelling goes the same way back.
    /// </summary>
    public bool ShowRequestAnotherRecording => ShowRecordingHistory && !HasActiveRecording && !IsGenerating;
    public bool CanRequestAnotherRecording => ShowRequestAnotherRecording && studio is { Connection.IsBusy: false, Publication.IsBusy: false };
    /// <summary>
    /// Needs existing takes, as without them there is no history to go back to. A pending recording
    /// can't be left this way either.
    /// </summary>
    public bool ShowCancelAnotherRecording => HasRecordings && studio.Recorder is { IsForAnother: true, Pending: null };
    /// <summary>
    /// An offer with a cost of 0 is still shown as 1 credit here.
    /// </summary>
    public string NewRecordingText => $"Generate new recording ({Credits(Math.Max(1, studio.Connection.Offer.Cost))})";
    public string? RecordingValidationMessage => studio.Recorder.Obstacle;
    public bool CanCreateRecording => studio.Recorder.CanRecord;

    /// <summary>
    /// The cost counts only while the offer is open; an open offer of 3 gives "3 credits", a closed
    /// one falls back to "1 credit". A pending recording comes before both.
    /// </summary>
    public string CreateRecordingText => studio.Recorder.Pending is not null ? "Check pending recording"
        : $"Generate audio · {(studio.Connection.Offer is { IsOpen: true, Cost: var cost } ? Credits(cost) : "1 credit")}";

    /// <summary>
    /// The same command serves a pending recording: the caption changes to "Check pending
    /// recording", and Recorder.Record is called in either case.
    /// </summary>
    public DelegateCommand CreateRecordingCommand => field ??= Command(() => studio.Recorder.Record(), () => CanCreateRecording);
    public DelegateCommand RequestAnotherRecordingCommand => field ??= Command(() => studio.Recorder.IsForAnother = true, () => CanRequestAnotherRecording);
    public DelegateCommand CancelAnotherRecordingCommand =>
        field ??= Command(() => studio.Recorder.IsForAnother = false, () => ShowCancelAnotherRecording && !studio.Connection.IsBusy);

    // The takes
    public IReadOnlyList<SongRecordingTake> RecordingTakes => studio.Takes.All;
    public IReadOnlyList<TakeRow> TakeRows => studio.Takes.Rows;
    public SongRecordingTake? SelectedTake => studio.Takes.Selected;
    public bool HasRecordings => studio.Takes.Any;
    public bool HasActiveRecording => studio.Takes.AnyActive;
    /// <summary>
    /// Takes alone aren't enough: both the setup and the success panel push the history aside.
    /// </summary>
    public bool ShowRecordingHistory => HasRecordings && !IsSetUp && !ShowPublicationSuccess;
    /// <summary>
    /// With no take selected this is a hint, while a take without a snapshot gives empty text,
    /// which ShowTakeLyrics uses to hide the panel.
    /// </summary>
    public string TakeLyrics => SelectedTake is null ? "Select a recording to see the lyrics used for that recording." : SelectedTake.lyrics_snapshot ?? "";
    public bool ShowTakeLyrics => ShowRecordingHistory && TakeLyrics != "";
    public bool CanPlayRecording => studio.Playback.CanPlayTake;
    /// <summary>
    /// Decides whether the button is there at all; CanDownloadRecording decides whether it can be
    /// pressed now.
    /// </summary>
    public bool ShowDownloadRecording => SelectedTake is { IsReady: true };
    public bool CanDownloadRecording => studio.Download.CanBegin;
    public bool IsPlaybackOn => StudioPlayback.IsOn;
    public DelegateCommand<SongRecordingTake> SelectTakeCommand => field ??= new(take => studio.Takes.Select(take));
    public DelegateCommand PlayRecordingCommand => field ??= Command(() => studio.Playback.PlayTake(), () => CanPlayRecording);
    public DelegateCommand StopRecordingCommand => field ??= new(() => studio.Playback.Stop());
    public DelegateCommand DownloadRecordingCommand => field ??= Command(() => studio.Download.Begin(), () => CanDownloadRecording);

    // The take that the song plays with, and those that the community hears
    public string RecordingChangeMessage => studio.Publication.Message;
    public bool ShowSetActiveRecording => studio.Publication.OffersChoice;
    public bool ShowPublishRecording => studio.Publication.OffersPublishing;
    public bool ShowUnpublishRecording => studio.Publication.OffersUnpublishing;
    public bool ShowRetryRecordingChange => studio.Publication.OffersRetry;
    public bool ShowPlayActiveRecording => studio.Publication.OffersSong;
    public bool CanPlayActiveRecording => studio.Publication.CanPlaySong;
    public bool CanShareActiveRecording => studio.Publication.CanShare;

    /// <summary>Another take is in front than the one that the song plays with.</summary>
    public bool OffersSong => ShowPlayActiveRecording && studio.Publication.Chosen != SelectedTake && !IsPlaybackOn;

    /// <summary>
    /// Two questions are asked, here and in the two commands below: whether a change can be made at
    /// this moment, and whether this one is on offer.
    /// </summary>
    public DelegateCommand SetActiveRecordingCommand =>
        field ??= Command(() => studio.Publication.Choose(), () => studio.Publication.CanChange && ShowSetActiveRecording);
    public DelegateCommand PublishRecordingCommand =>
        field ??= Command(() => studio.Publication.Publish(true), () => studio.Publication.CanChange && ShowPublishRecording);
    public DelegateCommand UnpublishRecordingCommand =>
        field ??= Command(() => studio.Publication.Publish(false), () => studio.Publication.CanChange && ShowUnpublishRecording);
    /// <summary>
    /// Asks CanRetry where the commands above ask CanChange, since a retry concerns a change that
    /// has already been made once.
    /// </summary>
    public DelegateCommand RetryRecordingChangeCommand =>
        field ??= Command(() => studio.Publication.Retry(), () => studio.Publication.CanRetry && ShowRetryRecordingChange);
    public DelegateCommand PlayActiveRecordingCommand => field ??= Command(() => studio.Publication.PlaySong(), () => CanPlayActiveRecording);
    public DelegateCommand CopyActiveRecordingLinkCommand => field ??= Command(() => studio.Publication.CopyLink(), () => CanShareActiveRecording);

    public bool ShowPublicationSuccess => studio.Published.IsShown;
    public DelegateCommand ViewPublishedTrackCommand => field ??= Command(() => studio.Published.Open(), () => studio.Published.CanOpen);
    public DelegateCommand ViewPublishedProfileCommand => field ??= Command(() => studio.Published.OpenProfile(), () => studio.Published.CanOpenProfile);
    /// <summary>
    /// Showing null takes the panel away, which brings the history back if nothing is being set up.
    /// </summary>
    public DelegateCommand DismissPublicationSuccessCommand => field ??= new(() => studio.Published.Show(null));

    /// <summary>The next recording is in front, not those that there are.</summary>
    private bool IsSetUp => studio.Recorder.IsForAnother || studio.Recorder.Pending is not null;

    public void SetStudioTab(string tab)
    {
        // Any name other than "Lyrics" leads to the recording tab, so an unknown one can't leave
        // the screen without a tab.
        studioTab = tab == "Lyrics" ? tab : "Recording";
        // These three are worked out from studioTab, which raises nothing itself. Another property
        // that depends on the tab must be added here.
        OnPropertiesChanged(nameof(IsLyricsTab), nameof(IsRecordingTab), nameof(Scene));
    }

    public void RefreshStudio(bool refreshLyrics) => studio.Connection.Refresh(refreshLyrics);

    /// <summary>
    /// The count is put before "credit(s)", and WithPlurals settles the ending.
    /// </summary>
    private static string Credits(int count) => $"{count} credit(s)".WithPlurals();

    private void EditTitle()
    {
        // Filled before the editor opens, so it starts with the song's present title and not with
        // text left from an edit that was cancelled.
        EditedStudioTitle = SongTitle;
        studio.Title.Edit(true);
    }

    private void SetVisibility(string visibility)
    {
        // Stored in sound first, so that the audience texts are read with the new value when the
        // screen is shown anew.
        sound.Visibility = visibility;
        ShowAnew();
    }
}
