/*
 * Prepares and times the opening of the broadcast. ConfigureBroadcastIntroPackage fills the texts,
 * logos and video name for a game year, with general league texts when the matchup can't be had.
 * ShowOpeningBumper makes the intro visible and starts a routine that waits OpeningSeconds of real
 * time and then calls EndOpeningBumper. That closes a preview, or starts the arena sound and asks
 * for the first moment card of a running show. The handle in openingBumper lets a restart, a skip
 * or the taking down of the show stop the wait.
 */
using System.Collections;

namespace KEL;

/// <summary>How the broadcast opens: the game's title, who plays, and the time it takes.</summary>
public partial class LiveEventViewModel
{
    private const float OpeningSeconds = 15.1f;
    /// <summary>
    /// The pair ties a real year to a title number: 2026 is number 60, and each year later or
    /// earlier moves it by one.
    /// </summary>
    private const int RomanAnchorYear = 2026, RomanAnchorNumber = 60;

    private static readonly string[] openingBumperAccentPalette = ["#0EA5E9", "#8B5CF6", "#06B6D4", "#F97316", "#10B981", "#F59E0B"];

    /// <summary>
    /// Static, so that the next view model also avoids the colour shown last; -1 matches no index,
    /// which leaves the first draw free.
    /// </summary>
    private static int lastOpeningBumperAccentIndex = -1;

    private Routine? openingBumper;

    public bool IsBroadcastIntroVisible
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // IsCrowdGaugeVisible is computed from this value and has no setter, so bindings hear
            // of its change from here.
            OnPropertyChanged(nameof(IsCrowdGaugeVisible));
        }
    }

    public string OpeningBumperAccentColor { get; private set => SetProperty(ref field, value); } = openingBumperAccentPalette[0];

    /// <summary>Which of its two endings the opening has.</summary>
    public string BroadcastIntroVideoSource { get; private set => SetProperty(ref field, value); } = "Videos/super_terrific_broadcast_intro_a_mobile";

    public string BroadcastIntroKicker { get; private set => SetProperty(ref field, value); } = "NPL WORLD FEED";
    public string BroadcastIntroBeatLine { get; private set => SetProperty(ref field, value); } = "PAST. PRESENT. FOREVER.";
    public string BroadcastIntroGameTitle { get; private set => SetProperty(ref field, value); } = Title(RomanAnchorNumber);
    public string BroadcastIntroSubtitle { get; private set => SetProperty(ref field, value); } = "HALFTIME BROADCAST";
    public string BroadcastIntroMatchup { get; private set => SetProperty(ref field, value); } = "NPL TITLE GAME";
    public string BroadcastIntroAwayTeamName { get; private set => SetProperty(ref field, value); } = "AWAY";
    public string BroadcastIntroHomeTeamName { get; private set => SetProperty(ref field, value); } = "HOME";
    public string? BroadcastIntroAwayTeamLogoSource { get; private set => SetProperty(ref field, value); }
    public string? BroadcastIntroHomeTeamLogoSource { get; private set => SetProperty(ref field, value); }

    /// <summary>The opening is timed from the moment it is really seen.</summary>
    public void RestartBroadcastIntroTimerForViewPlayback()
    {
        // A view may report playback after the intro was skipped; starting a timer then would run
        // EndOpeningBumper a second time.
        if (!IsBroadcastIntroVisible)
            return;
        StopOpeningBumperTimer();
        openingBumper = XamlRoutineRunner.Start(RunOpeningBumper());
    }

    /// <summary>
    /// Words under three letters and words made of capital Roman numeral letters stay as they are,
    /// the rest get one capital: "SUPER GAME LX" becomes "Super Game LX". Runs of spaces shrink to
    /// one, and blank text comes back unchanged.
    /// </summary>
    internal static string ToTitleCase(string text) => string.IsNullOrWhiteSpace(text) ? text
        : string.Join(' ', text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(word => word.Length < 3 || IsRomanNumeralWord(word) ? word : char.ToUpperInvariant(word[0]) + word[1..].ToLowerInvariant()));

    private static string Title(int number) => $"{BigGame.GameName.ToUpperInvariant()} {GameReports.Roman(number)}";

    /// <summary>
    /// Tests the letters and not the numeral's form, so "MIX" passes as well; small letters don't.
    /// </summary>
    private static bool IsRomanNumeralWord(string word) => word.All("CDILMVX".Contains);

    private static string ToBroadcastTeamName(DavevErizezuvNplTeam? team) => team is null ? "NPL" : $"{team.City} {team.TeamName}".ToUpperInvariant();
    internal static string? GetNplTeamLogoSource(string? teamKey) => string.IsNullOrWhiteSpace(teamKey) ? null : $"NPLTeams/{teamKey}-logo";

    private static string PickOpeningBumperAccentColor()
    {
        var index = Rand.Int(0, openingBumperAccentPalette.Length);
        // A repeated draw moves on to the next colour and wraps at the end: 5 drawn twice gives (5
        // + 1) % 6 = 0.
        if (index == lastOpeningBumperAccentIndex)
            index = (index + 1) % openingBumperAccentPalette.Length;
        lastOpeningBumperAccentIndex = index;
        return openingBumperAccentPalette[index];
    }

    private void ConfigureBroadcastIntroPackage(int gameYear)
    {
        // A year below 1 stands for the current game year.
        if (gameYear < 1)
            gameYear = GameManager.year;
        var game = LoadMatchup(gameYear);
        // The matchup's own real year goes first; the conversion serves when there is no matchup
        // or its year is below 1.
        var realYear = game is { RealYear: >= 1 } ? game.RealYear : UIMaster.ConvertGameYearToRealYear(gameYear);
        // 2030 gives 2030 - 2026 + 60 = 64. Years before 1967 would fall to zero or less, so they
        // are held at 1.
        BroadcastIntroGameTitle = Title(Math.Max(realYear - RomanAnchorYear + RomanAnchorNumber, 1));
        BroadcastIntroVideoSource = $"Videos/super_terrific_broadcast_intro_{(Rand.Real(0, 1) < 0.5f ? 'a' : 'b')}_mobile";
        (BroadcastIntroKicker, BroadcastIntroBeatLine, BroadcastIntroSubtitle) = ("NPL WORLD FEED", "PAST. PRESENT. FOREVER.", "HALFTIME BROADCAST");
        // Both teams must be known. With one missing, names, logos and matchup line all fall back
        // together, so that a real team is not set against a placeholder.
        if (game is { AwayTeam: { } away, HomeTeam: { } home })
        {
            (BroadcastIntroAwayTeamName, BroadcastIntroHomeTeamName) = (ToBroadcastTeamName(away), ToBroadcastTeamName(home));
            (BroadcastIntroAwayTeamLogoSource, BroadcastIntroHomeTeamLogoSource) = (GetNplTeamLogoSource(away.TeamKey), GetNplTeamLogoSource(home.TeamKey));
            BroadcastIntroMatchup = $"{away.TeamName} VS {home.TeamName}".ToUpperInvariant();
        }
        else
        {
            (BroadcastIntroAwayTeamName, BroadcastIntroHomeTeamName) = ("NPL", "TITLE GAME");
            (BroadcastIntroAwayTeamLogoSource, BroadcastIntroHomeTeamLogoSource) =
                ("NPLTeams/npl-football-wordmark", "NPLTeams/super-terrific-football-game-logo-transparent");
            BroadcastIntroMatchup = "NPL TITLE GAME";
        }
    }

    private static DavevErizezuvNplGamePreview? LoadMatchup(int gameYear)
    {
        try
        {
            return FootballLeague.Preview(gameYear);
        }
        catch (DatabaseException e)
        {
            // A database failure costs the intro its team names and nothing more: null leads the
            // caller to the general texts. Other exceptions pass through.
            Log.Warn("[LiveEventViewModel] Could not load NPL matchup for Derid Odudazer intro: " + e.Message);
            return null;
        }
    }

    /// <summary>
    /// The answer tells Show whether the first card has to wait. False means no intro runs and Show
    /// must ask for the card itself.
    /// </summary>
    private bool ShowOpeningBumper()
    {
        if (!IsDavevErizezuvLiveEvent)
            return false;
        OpeningBumperAccentColor = PickOpeningBumperAccentColor();
        ActiveAnimationPreviewKey = null;
        // Must come before the timer is started, as the restart does nothing while the intro is
        // hidden.
        IsBroadcastIntroVisible = true;
        RestartBroadcastIntroTimerForViewPlayback();
        return true;
    }

    private IEnumerator RunOpeningBumper()
    {
        yield return Wait.RealSeconds(OpeningSeconds);
        EndOpeningBumper();
    }

    private void EndOpeningBumper()
    {
        // Forgets the handle without stopping it, since the routine itself may be the caller; GoOn
        // stops it beforehand.
        openingBumper = null;
        // Has to precede TryShowMomentCard, which refuses a card while the intro is visible.
        IsBroadcastIntroVisible = false;
        if (IsBroadcastIntroPreview)
        {
            Close();
        }
        else if (IsPerformanceStarted && !IsPerformanceComplete)
        {
            SoundBridge.PlayDavevErizezuvLoop?.Invoke(DavevErizezuvSoundCue.ArenaRoarBed);
            TryShowMomentCard();
        }
    }

    private void StopOpeningBumperTimer()
    {
        openingBumper?.Stop();
        openingBumper = null;
    }
}
