/*
 * Gives the rest of the game one call for each career screen, so callers needn't know how it is
 * opened. Most calls hand a screen type to Shell.Open, with a setUp step where the screen needs
 * data first; some pass on to XamlManager. The kind of career decides which stage screen appears,
 * and the career decision goes to the game's events instead of a screen.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowBandScreenModal() => Shell.Open<BandScreen>();

    /// <summary>The player's own page in the band, where points are spent.</summary>
    public static void ShowOwnSkills() => Shell.Open<BandScreen>(setUp: band =>
    {
        band.IsForSkills = true;
        // The player's row is found by its mark, not by a name the caller gives. If no row has it,
        // the profile is asked for with an empty name.
        band.showMemberProfile(Db.ExecuteScalar<string>("SELECT name FROM bandmembers WHERE player = true") ?? "");
    });

    public static void ShowPopupNameChange() => Shell.Open<ChangeName>();
    public static void ShowPopupHire() => Shell.Open<Hire>();
    public static void ShowTrendsUI() => Shell.Open<TrendsUI>();
    public static void ShowEligibleTrendsUI() => Shell.Open<EligibleTrends>();
    public static void ShowFinancesModal() => Shell.Open<FinancesUI>();
    public static void ShowPopularityModal() => XamlManager.NavigateToPopularity();

    public static void ShowPublicOpinionUI(Opinion opinion) => Shell.Open<PublicOpinionUI>(setUp: screen =>
    {
        // Has to come before updateDurationText, which returns without filling anything while
        // there is no opinion.
        screen.opinionData = opinion;
        screen.updateDurationText();
    });

    /// <summary>An invitation of any kind as a plain question.</summary>
    public static void ShowInvitePopup(int rowId, string category, string title, string message, string option1, string option2, string option3) =>
        Shell.Open<InvitePopup>(setUp: invite =>
        {
            (invite.tCategory, invite.trowid) = (category, rowId);
            invite.Ask(title, message, option1, option2, option3);
        });

    /// <summary>The stage of the player's kind of career.</summary>
    public static void ShowLevelsUI()
    {
        switch (AchievementManager.playerStats.CareerType)
        {
            case CareerKind.Songwriter: XamlManager.ShowSongwriterLevelRequirementsDialog(); break;
            case CareerKind.Producer: XamlManager.ShowProducerLevelRequirementsDialog(); break;
            // Artists and any other kind of career get the general stage screen.
            default: Shell.Open<LevelsUI>(); break;
        }
    }

    /// <summary>Offers the event in which the player chooses another kind of career.</summary>
    public static void TriggerCareerDecisionEvent()
    {
        Log.Info("Triggering career decision event");
        GameEventsManager.TempEventCheck("careerDecision", null, ImmediateTrigger: true);
    }
}
