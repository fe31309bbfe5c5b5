/*
 * Runs a record label by fixed rules, either for a whole simulation or for one week within another
 * game. Simulate plays each chosen owner in a fresh game with its own data folder, and Run prints
 * a row whenever a quarter ends. Manage is the shared step: it signs an act, sets the acts to work
 * and releases what is ready, with an Owner deciding how generous and how quick that is. The state
 * lies in the game's database and in PlayerLabelManager, so a game with a label must exist before
 * Manage is called.
 */
using KEL.LabelMode;

namespace KEL.Bench;

/// <summary>Four kinds of owner run a label over some years: whether it can live from its acts, and what it costs until then.</summary>
internal static class Labels
{
    /// <param name="Acts">How many are signed at most.</param>
    /// <param name="Advance">How much of the range they are offered.</param>
    /// <param name="Picks">Signs the cheap ones.</param>
    /// <param name="Album">Makes an album of an act's songs as soon as there are enough.</param>
    /// <param name="Promotion">The level paid for each single, when the label has ten times its price.</param>
    private sealed record Owner(int Acts, float Advance, bool Picks, int Promotion, int WeeksBetweenSingles, bool Album = false);

    /// <summary>
    /// Manage looks owners up by these keys and throws on an unknown one; Errands uses "clever" for
    /// the player's own label.
    /// </summary>
    private static readonly Dictionary<string, Owner> owners = new()
    {
        ["careless"] = new(3, 1, Picks: false, Promotion: 1, WeeksBetweenSingles: 13),
        ["decent"] = new(3, 0.5f, Picks: true, Promotion: 0, WeeksBetweenSingles: 6),
        ["clever"] = new(20, 0, Picks: true, Promotion: 0, WeeksBetweenSingles: 1, Album: true),
        ["flood"] = new(20, 0, Picks: true, Promotion: 0, WeeksBetweenSingles: 1)
    };

    /// <summary>
    /// Also the most proposals read for a release, and the backlog above which an act gets no new
    /// work.
    /// </summary>
    private const int TracksOfAnAlbum = 10;

    /// <summary>
    /// Asked for at each use, because Run resets the game between owners.
    /// </summary>
    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;
    private static long Balance => (long)Manager.GetCurrentBalance();

    public static void Simulate(int years, int seed, string[] only)
    {
        Console.WriteLine("owner | date | balance | deposits so far | royalties and costs of the quarter | acts (best popularity) | level | reputation | singles out | best position");
        foreach (var (name, owner) in owners)
        {
            // Without any names all owners are run.
            if (only.Length == 0 || only.Contains(name))
                Run(name, owner, years, seed);
        }
    }

    private static void Run(string name, Owner owner, int years, int seed)
    {
        Loop.Reset();
        // The folder is set before the scene is created, so that each owner starts with empty
        // data.
        Folders.Data = Directory.CreateTempSubdirectory("backline-label").FullName;
        GameScene.Create();
        Loop.RunUntil(() => GameManager.IsReady);
        Careers.Create(seed);
        Manager.Found("Lantern House", ["Pop", "Hip Hop", "Rock"], "USA", "music");
        var robot = new Robot(seed) { Wish = open => open.Find(activity => activity.Title == "Relax for Awhile") };
        long deposits = 0;
        while (GameManager.year <= years)
        {
            // Kept from before the week is played: going from week 12 to 13 changes it from 0 to 1
            // and prints a row.
            var quarter = GameManager.week / 13;
            // The label is kept alive below 20,000, and the sum of these deposits shows what it
            // costs its owner.
            if (Balance < 20_000)
            {
                Manager.AddToLabelMoney(50_000, "Player deposit", TransactionCategory.PlayerToLabel);
                deposits += 50_000;
            }
            Manage(name);
            robot.PlayWeek();
            if (GameManager.week / 13 != quarter)
                Console.WriteLine($"{name} | {Tell(deposits)}");
        }
        // Remembered before the reset, and deleted after it, when the game is no longer running on
        // it.
        var folder = Folders.Data;
        Loop.Reset();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>A week at the office.</summary>
    public static void Manage(string owner)
    {
        // Signing comes first, so a new act can be set to work in the same week.
        Sign(owners[owner]);
        Work();
        Release(owners[owner]);
    }

    private static void Sign(Owner owner)
    {
        // The owner's limit or the slots of the label's level, whichever is lower.
        if (Manager.GetSignedArtists().Count >= Math.Min(owner.Acts, LabelManagerHelper.CurrentLabelFromDatabase!.MaxArtistSlots))
            return;
        var acts = Manager.GetAvailableScoutedArtists().Where(act => act.SigningCost <= Balance / 2 && Manager.CanSignTier(act.TierLetter));
        // An owner who doesn't pick takes the first one affordable, in the order of the list.
        var act = (owner.Picks ? acts.OrderBy(act => act.SigningCost) : acts).FirstOrDefault();
        if (act is null)
            return;
        var talks = new ContractNegotiationDialogViewModel(null, new ScoutableArtistViewModel(act, _ => { }), () => { });
        (talks.AdvanceAmount, talks.RoyaltyRate) = (talks.MinAdvance + (talks.MaxAdvance - talks.MinAdvance) * (decimal)owner.Advance, talks.MinRoyalty);
        talks.AlbumCommitment = talks.MinAlbums;
        // Starts at the lowest royalty and adds 0.01 until the act agrees or the maximum is
        // reached, so the label gives away no more than needed.
        while (!talks.IsNegotiationSuccessful && talks.RoyaltyRate < talks.MaxRoyalty)
            talks.RoyaltyRate += 0.01f;
        talks.OfferContractCommand.Execute(null);
    }

    private static void Work()
    {
        foreach (var contract in Db.Query<PlayerNPCContracts>("SELECT * FROM PlayerNPCContracts WHERE Status = 'Active'"))
        {
            if (KEL.LabelMode.ContractManager.CanRenew(contract))
                KEL.LabelMode.ContractManager.Renew(contract, "");
            // Setting the status again would move the end of work that is already going on.
            if (Db.ExecuteScalar<string>("SELECT CurrentStatus FROM ArtistWorkStatus WHERE BandID = ?", contract.BandID) == "WorkingOnMaterial")
                continue;
            // With 10 proposals waiting an act still goes on, with 11 it pauses until something is
            // released.
            if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM ProposedSongs WHERE BandID = ? AND ProposalStatus = 'Pending'", contract.BandID) > TracksOfAnAlbum)
                continue;
            ProposedSongsManager.SetArtistWorkStatus(contract.BandID,
                ProposedSongsManager.ArtistWorkStatus.WorkingOnMaterial, "Song Creation", GameCalendar.Today.AddDays(35));
        }
    }

    private static void Release(Owner owner)
    {
        // With 13 weeks between singles, only weeks such as 13, 26 and 39 release anything.
        if (GameManager.weekTotal % owner.WeeksBetweenSingles != 0)
            return;
        // A regional label releases in the USA only.
        var isAtHome = Manager.GetCurrentLabelSize() == LabelSize.Regional;
        string[] regions = [.. Regions.Codes.Select(Regions.Name).Where(region => !isAtHome || region == "USA")];
        foreach (var act in Db.Query<Bands>("SELECT b.* FROM bands b JOIN recordlabels l ON l.Name = b.company AND l.isPlayerOwned = 1"))
        {
            // Free means that this format could come out on the very next Friday, without any
            // waiting time.
            bool IsFree(string format) =>
                PlayerLabelManager.NextReleaseDate(act.BandId, GameCalendar.Today, format) == GameCalendar.FridayFrom(GameCalendar.Today);
            if (!IsFree("Single"))
                continue;
            var ready = Db.Query<int>("SELECT ProposedSongID FROM ProposedSongs WHERE BandID = ? AND ProposalStatus = 'Pending' ORDER BY Quality DESC LIMIT ?",
                act.BandId, TracksOfAnAlbum);
            if (ready.Count == 0)
                continue;
            // An album needs all ten songs and a free date for albums; otherwise only the best
            // song goes out as a single.
            var isAlbum = owner.Album && ready.Count == TracksOfAnAlbum && IsFree("Album");
            if (!isAlbum)
                ready = ready[..1];
            // Has to come before the release, which needs the IDs of songs, not of proposals.
            List<int> songs = [.. ready.Select(ProposedSongsManager.ConvertProposalToSong)];
            // A tier at 500 in one region needs a balance of 5,000, or the release gets level 0.
            // The balance is read for each act, so earlier releases count.
            var level = MarketingTierViewModel.All[owner.Promotion].Cost * regions.Length * 10 > Balance ? 0 : owner.Promotion;
            var tier = MarketingTierViewModel.All[level];
            var campaigns =
                regions.Select(region => new SimpleMarketingTier { Name = tier.Name, RegionName = region, TierLevel = level, Cost = tier.Cost }).ToList();
            // The IDs go in as one JSON text such as [3,7], which json_each turns into rows.
            var quality = Db.ExecuteScalar<int>("SELECT AVG(RecordedQuality) FROM Songs WHERE SongID IN (SELECT value FROM json_each(?))",
                $"[{string.Join(',', songs)}]");
            Manager.ReleaseArtistMusic(act.name, act.genre, quality, act.BandId, isAlbum ? "Album" : "Single",
                [.. Market.Platforms.Select(platform => platform.Name)], regions, campaigns,
                campaigns.Sum(campaign => campaign.Cost), GameCalendar.Today, songs);
        }
    }

    private static string Tell(long deposits)
    {
        // The condition becomes part of the SQL text, so only fixed text belongs there.
        long Sum(string condition) =>
            Db.ExecuteScalar<long>($"SELECT SUM(Amount) FROM LabelWalletTransactions WHERE Turn >= ? AND {condition}", GameManager.weekTotal - 13);
        var label = LabelManagerHelper.CurrentLabelFromDatabase!;
        // The inner MAX compares the regions of one act, the outer one the acts.
        var best = Db.ExecuteScalar<int>(
            $"SELECT MAX(MAX({string.Join(", ", Regions.Codes.Select(code => code + "Pop"))})) FROM bands WHERE company = ?", label.Name);
        // The lowest number is the best position; NULLIF drops the 0, which would otherwise win.
        var peak = Db.ExecuteScalar<int>($"SELECT MIN(NULLIF(p, 0)) FROM ({string.Join(" UNION ALL ", Regions.Codes.Select(code => $"SELECT ChartPeak{code} AS p FROM AllDiscs WHERE isPlayerLabel = 1"))})");
        return $"Y{GameManager.year} W{GameManager.week} | {Balance:N0} | {deposits:N0} | {Sum("Category = 0"):N0} {Sum("Category NOT IN (0, 22)"):N0}"
                + $" | {Manager.GetSignedArtists().Count} ({best}) | {label.Level} | {label.Reputation} | {Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerLabelReleases WHERE Status = 'Released'")} | {peak}";
    }
}
