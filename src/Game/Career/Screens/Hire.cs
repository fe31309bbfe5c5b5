/*
 * Sells a search for a band member of a chosen job and gender. The kind of search sets both the
 * price and the lowest skill, and getCost shows them whenever the choice changes. Confirming goes
 * from enterButton, which checks the money, through the question of Purse to Find. Find adds the
 * member, takes the money, updates abilities and achievements, and closes the popup before it
 * reports the name.
 */
namespace KEL;

/// <summary>Pays for a talent search, which brings the band a new member.</summary>
[PopupTemplate("Hire")]
public sealed class Hire : SceneComponent
{
    /// <summary>
    /// The keys are also the options of searchDropdown, so its caption can be looked up here
    /// directly.
    /// </summary>
    private static readonly Dictionary<string, (int Price, int LeastSkill)> searches = new()
    {
        ["Local"] = (10_000, 0), ["Regional"] = (100_000, 25), ["National"] = (250_000, 50)
    };

    /// <summary>
    /// Set by Find and not reset, so one popup brings one member at most.
    /// </summary>
    private bool isProcessing;

    public UiChoice jobDropdown { get; private set; } = null!;
    public UiChoice searchDropdown { get; private set; } = null!;
    public UiChoice genderDropdown { get; private set; } = null!;
    public UiText Cost { get; private set; } = null!;

    /// <summary>How good whoever comes is at least.</summary>
    public UiText Promise { get; private set; } = null!;

    public UiButton Search { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    private int searchCost => searches[searchDropdown.Caption].Price;

    /// <summary>Confirms the search.</summary>
    public void enterButton()
    {
        if (isProcessing)
            return;
        if (!Attributes.CanPay(searchCost))
        {
            UIMaster.ShowPopup("Insufficient Funds", "You don't have enough money.");
            return;
        }
        // Find is passed along as the action to run, so nothing is paid or added in this method.
        Purse.Own.AskFirst("New Band Member", searchCost, "Search", Find);
    }

    private void Find()
    {
        // Tested again here because the question lies between enterButton and this call: a second
        // confirmation must not hire and charge twice.
        if (isProcessing)
            return;
        isProcessing = true;
        // The row has to be in the table before getAbility runs, so that the newcomer is part of
        // the band then.
        var name = AddMember();
        Attributes.AddToMoney(-searchCost);
        Attributes.getAbility();
        var stats = AchievementManager.playerStats;
        stats.HiredBandMembers.Add(stats.HiredBandMembers.Count + 1);
        AchievementManager.CheckAchievements("Hire");
        CancelButton();
        UIMaster.ShowPopup("New Band Member", name + " has joined the band!");
        BandScreen.instance?.showBandScreen();
    }

    public void CancelButton() => Shell.Leave(this);

    protected override void Created()
    {
        jobDropdown = new UiChoice(nameof(jobDropdown), Object) { Options = Catalogue.Query<string>("SELECT Job FROM jobs ORDER BY SortID") };
        // MissingJob takes the first job of the genre that no member has. If there is none, or it
        // isn't among the options, the index of 0 selects the first job.
        jobDropdown.Set(Math.Max(jobDropdown.Options.ToList().IndexOf(MissingJob() ?? ""), 0));
        genderDropdown = new UiChoice(nameof(genderDropdown), Object) { Options = ["Female", "Male"] };
        searchDropdown = new UiChoice(nameof(searchDropdown), Object) { Options = [.. searches.Keys] };
        searchDropdown.Changed.Add(_ => getCost());
        Cost = new UiText(nameof(Cost), Object);
        Promise = new UiText(nameof(Promise), Object);
        Search = new UiButton(nameof(Search), Object);
        Search.Clicked.Add(enterButton);
        Cancel = new UiButton(nameof(Cancel), Object) { Text = "Cancel" };
        Cancel.Clicked.Add(CancelButton);
        // Needs the choice, both texts and the button from above, and fills them for the search
        // selected at first.
        getCost();
    }

    private void getCost()
    {
        Cost.Text = UIMaster.Dollars(searchCost);
        Search.Text = $"Search ({Cost.Text})";
        // A least skill of 0, as for "Local", fails the pattern and gets the other sentence;
        // "Regional" reads as at least 25.
        Promise.Text = searches[searchDropdown.Caption].LeastSkill is > 0 and var least
            ? $"At least {least} out of 100 in every skill they bring." : "Their skills can be anything from 0 to 100.";
    }

    /// <summary>What the band's music needs most of all that nobody does yet.</summary>
    private static string? MissingJob() => Stories.JobsOf(Attributes.genre).Except(Db.Query<string>("SELECT role FROM bandmembers")).FirstOrDefault();

    private string AddMember()
    {
        var (role, gender) = (jobDropdown.Caption, genderDropdown.Caption);
        var (first, last) = MemberNames.Draw(gender);
        var job = Jobs.Find(role);
        var age = Attributes.Age;
        var row = new RowValues();
        row.Add("name", $"{first} {last}");
        row.Add("firstname", first);
        row.Add("lastname", last);
        // The upper bound is exclusive: at 30 the newcomer is 29 to 31, at 99 only 98 or 99.
        row.Add("age", Rand.Int(age - 1, Math.Min(age + 1, 99) + 1));
        row.Add("role", role);
        row.Add("gender", gender);
        // Puts the newcomer behind everybody else in the order of the band.
        row.Add("bandpos", Db.ExecuteScalar<int>("SELECT MAX(bandpos) + 1 FROM bandmembers"));
        row.Add("health", 100);
        row.Add("happiness", 100);
        // Creativity, talent and chemistry don't depend on the kind of search, unlike what
        // DrawSkill draws.
        row.Add("creativity", Rand.Real(0, 100));
        row.Add("talent", Rand.Real(0, 100));
        row.Add("chemistry", Rand.Int(75, 101));
        row.Add("player", false);
        // These three belong to one role each; for any other role they are 0.
        row.Add("singing", DrawSkill(role == "Singer"));
        row.Add("rapping", DrawSkill(role == "Rapper"));
        row.Add("screaming", DrawSkill(role == "Screamer"));
        foreach (var skill in (string[])["dancing", "songwriting", "producing", "commercial", "urban", "indie"])
            row.Add(skill, DrawSkill(true));
        // Drawn unless the job is classical and not popular as well, so also when Jobs.Find gives
        // null. The classical skill below is the reverse: null leaves it at 0.
        row.Add("popular", DrawSkill(job is not { Classical: true, Popular: false }));
        row.Add("classical", DrawSkill(job is { Classical: true }));
        // Fame and playing are the band's, and its members' average: nobody who joins makes them less.
        foreach (var code in Regions.Codes)
            row.Add(code + "Pop", Attributes.PopularityIn(code));
        row.Add("live", (int)Attributes.Live);
        // Creates the model first, since the row needs its ID; ChangeName later finds the model
        // through this column.
        row.Add("CharID", UIMaster.newModel($"{first} {last}", gender, "Artist"));
        row.InsertInto(Db, "bandmembers");
        return $"{first} {last}";
    }

    /// <summary>
    /// From the least skill of the search up to 100, as 101 is excluded: 50 to 100 for "National".
    /// </summary>
    private int DrawSkill(bool hasIt) => hasIt ? Rand.Int(searches[searchDropdown.Caption].LeastSkill, 101) : 0;
}
