/*
 * Switches between two views, the list of members and the profile of one, of which one is active
 * at a time. Both are filled anew from the bandmembers table, so a change to the table shows once
 * showBandScreen or showMemberProfile runs again. The static currentMember is the key they share:
 * showMemberProfile sets it, and firing and ChangeName look the member up by it. Firing goes from
 * AskToFire through a question to FireButtonConfirmed, which removes the member, books the
 * consequences and returns to the list.
 */
namespace KEL;

/// <summary>The band: a panel for each member, and the profile of the one that was chosen.</summary>
[PopupTemplate("BandScreen")]
public sealed class BandScreen : SceneComponent
{
    private const int MostMembers = 20;
    private const int WeeksFiringsCount = 104, FiringsForAName = 3;

    /// <summary>What firing somebody does to the popularity at home.</summary>
    private const int Resentment = -10;

    public static BandScreen? instance { get => field.OrNone(); private set; }

    /// <summary>The name of the member whose profile is open.</summary>
    public static string currentMember { get; set; } = "";

    public UiElement BandView { get; private set; } = null!;

    /// <summary>Holds a <see cref="BandMemberPanel"/> for each member, the player included.</summary>
    public UiElement Members { get; private set; } = null!;

    /// <summary>How the band gets on, and what that means for its work; empty for who plays alone.</summary>
    public UiText Together { get; private set; } = null!;

    public UiButton HireButton { get; private set; } = null!;
    public UiElement MemberView { get; private set; } = null!;

    /// <summary>Holds the panel of the chosen member.</summary>
    public UiElement Profile { get; private set; } = null!;

    public UiText ProfileName { get; private set; } = null!;
    public MemberSkills Skills { get; private set; } = null!;
    public UiButton RenameButton { get; private set; } = null!;
    public UiButton FireButton { get; private set; } = null!;
    public UiButton Back { get; private set; } = null!;

    /// <summary>Opened for one member's skills: the way back doesn't lead through the band.</summary>
    internal bool IsForSkills { get; set; }

    public void showBandScreen()
    {
        (BandView.Active, MemberView.Active) = (true, false);
        // Has to come before the lines below, which count the panels it creates: the hire button
        // goes at 20 members, and the chemistry text stays empty below two.
        ShowMembers();
        HireButton.Active = Members.Children.Count < MostMembers;
        var chemistry = Attributes.GetChemistryRawValue();
        // Picks the nearest threshold still ahead: below WorstChemistry that is WorstChemistry
        // itself, from there up to PoorChemistry it is PoorChemistry, and otherwise GoodChemistry.
        // Once GoodChemistry is reached, the text below no longer uses it.
        var next = chemistry < Attributes.WorstChemistry ? Attributes.WorstChemistry : chemistry < Attributes.PoorChemistry ? Attributes.PoorChemistry : Attributes.GoodChemistry;
        Together.Text = Members.Children.Count < 2 ? ""
            : chemistry >= Attributes.GoodChemistry ? "You get on well, so you play and record better."
            : $"Your chemistry is {(int)chemistry}%. From {next}% on, you play and record better.";
    }

    public void showMemberProfile(string name)
    {
        // A name that isn't in the table leaves the screen as it was.
        if (Db.QueryFirstRecord<BandMembers>("SELECT * FROM bandmembers WHERE name = ?", name) is not { } member)
            return;
        // Set before updateName, which writes this name as the title.
        currentMember = member.name;
        // Who has a new name has it in the band, too.
        ShowMembers();
        foreach (var panel in Profile.Children)
            panel.DestroyNow();
        _ = new BandMemberPanel(member, Profile);
        Skills.bandscreenValues(member);
        // The player can't be fired; FireButtonConfirmed tests the same again.
        FireButton.Active = !member.player;
        updateName();
        (BandView.Active, MemberView.Active) = (false, true);
    }

    public void updateName() => ProfileName.Text = currentMember;

    public void FireButtonConfirmed()
    {
        // Reads the member afresh by currentMember, as the answer comes later than the question.
        // Nobody found, or the player, ends it here without any consequence.
        if (Db.QueryFirstRecord<BandMembers>("SELECT * FROM bandmembers WHERE name = ?", currentMember) is not { player: false } member)
            return;
        // Comes before the steps below, so that abilities, achievements and the list are worked
        // out for the band without this member.
        Bandmate.Leave(member);
        NoteFiring(member.name);
        PublicOpinionsManager.ChangeHomePopularity(Resentment);
        GameManager.skipPlayerOnLoad = false;
        Attributes.getAbility();

        var stats = AchievementManager.playerStats;
        // Appends a running number: after two firings the list holds two entries and gets a 3. The
        // length of the list is thus the count.
        stats.FiredBandMembers.Add(stats.FiredBandMembers.Count + 1);
        // As the player can't be fired, a single member left means that everybody else is gone.
        if (Attributes.memberCount == 1)
            stats.FiredAllBandMembers.Add(stats.FiredAllBandMembers.Count + 1);
        AchievementManager.CheckAchievements("Fire");
        showBandScreen();
        GameEventsManager.TempEventCheck("bandFired", new PlaceholderContext(), ImmediateTrigger: true);
    }

    protected override void Created()
    {
        // Keeps an instance that is already there; ChangeName and Hire reach the screen through it
        // to refresh it.
        instance ??= this;
        BandView = new UiElement(nameof(BandView), Object);
        Members = new UiElement(nameof(Members), BandView);
        Together = new UiText(nameof(Together), BandView);
        HireButton = BandView.AddButton(nameof(HireButton), "Hire a Band Member", UIMaster.ShowPopupHire);
        MemberView = new UiElement(nameof(MemberView), Object);
        Profile = new UiElement(nameof(Profile), MemberView);
        ProfileName = new UiText(nameof(ProfileName), MemberView);
        Skills = new UiElement("Points_Parent_InGame", MemberView).Add<MemberSkills>();
        RenameButton = MemberView.AddButton(nameof(RenameButton), "Change Name", UIMaster.ShowPopupNameChange);
        FireButton = MemberView.AddButton(nameof(FireButton), "Fire", AskToFire);
        Back = Object.AddButton(nameof(Back), "", goBackButton);
        // Comes last, as it writes to the views, the text and the button created above.
        showBandScreen();
    }

    private void ShowMembers()
    {
        foreach (var panel in Members.Children)
            panel.DestroyNow();
        // The list follows bandpos, the number that Hire raises by one for whoever joins.
        foreach (var member in Db.Query<BandMembers>("SELECT * FROM bandmembers ORDER BY bandpos ASC"))
        {
            var panel = new BandMemberPanel(member, Members);
            panel.Clicked.Add(() => showMemberProfile(member.name));
        }
    }

    private void goBackButton()
    {
        // From a profile the way leads back to the list. From the list, or if the screen was
        // opened for one member's skills, it leads out.
        if (MemberView.Active && !IsForSkills)
            showBandScreen();
        else
            Shell.Leave(this);
    }

    /// <summary>
    /// The question foretells what FireButtonConfirmed will do. Resentment is -10, so the text says
    /// 10%. The 1 added to RecentFirings stands for the firing being asked about: with two on
    /// record the warning appears, just as NoteFiring would then reach three.
    /// </summary>
    private void AskToFire() => Shell.Question("Fire?",
        $"Are you sure you wish to fire this band member? Fans take it badly: you'll lose {-Resentment}% popularity in {LevelsManager.AllPlacesThatCount}."
        + (RecentFirings + 1 >= FiringsForAName && GameManagerAdvancedSettings.ArePublicOpinionsEnabled ? " They'll also call you difficult, and you'll gain fewer followers for a while." : "")
        + LossOf(currentMember),
        "Yes", "No", FireButtonConfirmed, isLoss: true);

    /// <summary>What the band is worse at without somebody; empty when that is nothing.</summary>
    private static string LossOf(string member)
    {
        // Both values are worked out as if the member were already gone, then compared with those
        // of today.
        var (talent, chemistry) = (Attributes.TalentWithout(member), Attributes.ChemistryWithout(member));
        var losses = new List<string>();
        if (talent < Attributes.talent)
            losses.Add($"talent drops from {Attributes.talent:0} to {talent:0}");
        // Compares the effects and not the percentages, so a drop that doesn't change how the band
        // works goes unmentioned.
        if (Attributes.EffectOf(chemistry) < Attributes.BandChemistry())
            losses.Add($"chemistry drops from {(int)Attributes.GetChemistryRawValue()}% to {(int)chemistry}%");
        // With two in the band, firing one leaves the other alone, and with that the bonus for
        // chemistry ends.
        var isLast = Attributes.BandMemberCount() == 2;
        // The bonus is a factor: 1.05 reads as 5%, while 1 or less adds no sentence.
        return (losses.Count == 0 ? "" : $" Your band's {losses.Listed()}.")
            + (isLast && Attributes.BandChemistry() is > 1 and var bonus ? $" You'll also lose the bonus of up to {100 * (bonus - 1):0}% for good chemistry." : "");
    }

    /// <summary>
    /// The oldest week still counts: in week 200, firings from week 96 on are included.
    /// </summary>
    private static int RecentFirings =>
        PublicOpinionsManager.opinionData.fireBandMemberEvents.Count(firing => firing.week >= GameManager.weekTotal - WeeksFiringsCount);

    /// <summary>Who fires again and again gets a name for it.</summary>
    private static void NoteFiring(string name)
    {
        // The firing is added before RecentFirings is read, so it counts itself. It is recorded
        // even where public opinions are switched off.
        var firings = PublicOpinionsManager.opinionData.fireBandMemberEvents;
        firings.Add(new FireBandMemberEvent(name, GameManager.weekTotal));
        if (RecentFirings < FiringsForAName || !GameManagerAdvancedSettings.ArePublicOpinionsEnabled)
            return;
        PublicOpinionsManager.AddOpinion(new DifficultOpinion());
        // Starts the count again, so that the next such opinion takes three new firings.
        firings.Clear();
    }
}

public sealed class BandMemberPanel(BandMembers member, SceneObject parent) : UiButton($"BandMember{member.bandpos}Panel", parent)
{
    public BandMembers Member => member;
    /// <summary>
    /// The player shows the career type while not on stage. Everybody else shows the role from the
    /// table, or nothing if it is null.
    /// </summary>
    public string Role => member.player && !AchievementManager.playerStats.IsOnStage ? AchievementManager.playerStats.CareerType : member.role ?? "";

    public string ChemistryText => member.chemistry + "%";
}
