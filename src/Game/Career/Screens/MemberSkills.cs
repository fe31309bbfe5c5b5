/*
 * Shows the skills of one band member as rows with plus and minus buttons and stores each change
 * at once. Created builds the rows and wires the buttons; bandscreenValues must then name the
 * member before a button is of use, since the updates look the member up by that name. A click
 * goes through SkillRow, which moves a point between the row and the shared Experience.Left, then
 * updateMembers writes the column, refreshes the texts and buttons and saves the game.
 */
namespace KEL;

/// <summary>Spends the player's free points on a band member's skills. Every point counts at once.</summary>
public sealed class MemberSkills : SceneComponent
{
    /// <summary>
    /// Instrument must stay last, because bandscreenValues takes the last row for it. The names
    /// also become column names through ColumnOf, so a new one needs a column of the same name in
    /// lower case.
    /// </summary>
    private static readonly string[] names =
        ["Singing", "Rapping", "Screaming", "Dancing", "Songwriting", "Producing", "Commercial", "Urban", "Indie", "Live", "Lyrics", "Melody", "Instrument"];

    private string member = "";
    private string instrumentType = "popular";

    public IReadOnlyList<SkillRow> Rows { get; private set; } = [];
    public UiText PointsValue { get; private set; } = null!;

    /// <summary>How many points there are, and until when they can be taken back.</summary>
    public UiText Budget { get; private set; } = null!;

    /// <summary>What points are best for, for who has some to spend.</summary>
    public UiText Advice { get; private set; } = null!;

    /// <summary>Fills the panel; points can be taken back down to these values.</summary>
    public void bandscreenValues(BandMembers data)
    {
        member = data.name;
        var job = Jobs.Find(data.role);
        // Has to be settled before the rows are read, as ColumnOf uses it for the Instrument row.
        // A job that is both classical and popular counts as popular here.
        instrumentType = job is { Classical: true, Popular: false } ? "classical" : "popular";
        foreach (var row in Rows)
            row.Fill(Db.ExecuteScalar<int>($"SELECT {ColumnOf(row)} FROM bandmembers WHERE name = ?", member), shown: true);
        // Acts ask the player, whoever else is in the band.
        foreach (var (trade, isOwn) in new[] { ("Songwriting", AchievementManager.playerStats.WritesForOthers), ("Producing", AchievementManager.playerStats.ProducesForOthers) })
            Rows.First(row => row.Name == trade).Meaning = data.player && isOwn ? "for requests" : "";
        foreach (var row in Rows)
            row.TellVoice(data.role);
        var instrument = Rows[^1];
        // Comes after Fill, which has made the row visible, and hides it again for a job without
        // an instrument.
        instrument.Active = PointsPanel.HasInstrument(job);
        instrument.VarLabel.Text = job?.Instrument ?? "";
        Advice.Text = data.player && AchievementManager.playerStats.IsOnStage && Experience.Left > 0 ? SongAdvice.ForPoints() ?? "" : "";
        updatePoints();
    }

    protected override void Created()
    {
        PointsValue = new UiText(nameof(PointsValue), Object);
        Budget = new UiText(nameof(Budget), Object);
        Advice = new UiText(nameof(Advice), Object);
        Rows = [.. names.Select(name => new SkillRow(name, Object))];
        foreach (var row in Rows)
        {
            row.Plus.Clicked.Add(() => plusButton(row));
            row.Minus.Clicked.Add(() => minusButton(row));
        }
    }

    private void plusButton(SkillRow row)
    {
        // A refused point ends it here, so nothing is written, counted or saved.
        if (!row.AddPoint())
            return;
        updateMembers(row);
        var stats = AchievementManager.playerStats;
        stats.XpPointsSpentForGoal++;
        stats.XpPointsSpent++;
        StatsHooks.Tell(new SkillPointSpent(member, row.Name, stats.XpPointsSpentForGoal));
        if (row.Value < 100)
            return;
        stats.MaxedOutSkillLines.Add(stats.MaxedOutSkillLines.Count + 1);
        AchievementManager.CheckAchievements("Skills");
    }

    private void minusButton(SkillRow row)
    {
        if (row.TakePoint())
            updateMembers(row);
    }

    private void updateMembers(SkillRow row)
    {
        // Only the column name is put into the text, and it comes from the fixed names; the value
        // and the member's name are passed as parameters.
        Db.Execute($"UPDATE bandmembers SET {ColumnOf(row)} = ? WHERE name = ?", row.Value, member);
        updatePoints();
        Attributes.getAbility();
        GameManager.SaveGame();
    }

    private void updatePoints()
    {
        PointsValue.Text = Experience.Left.ToString();
        // With no points left, a row at 42 over a floor of 40 still leaves a choice, since two
        // points can be taken back.
        var hasChoice = Experience.Left > 0 || Rows.Any(row => row.Value > row.Floor);
        Budget.Text = $"{Experience.Left} XP{(hasChoice ? ". Spent XP is final once you leave" : " to spend")}";
        foreach (var row in Rows)
            row.ShowWhatCanBeDone();
    }

    private string ColumnOf(SkillRow row) => row.Name == "Instrument" ? instrumentType : row.Name.ToLowerInvariant();
}
