/*
 * Checks the label's progression against fixed figures, partly by changing the running career.
 * Play clears the shared counters, runs a test body whose Expect calls raise them, and turns them
 * into AllTestsPassed and LastTestResult. The region test writes levels and experience into the
 * label's row and puts the earlier values back at its end. SimulateXPGain and ResetLabelProgress
 * change the label too, but restore nothing.
 */
namespace KEL;

/// <summary>Checks the own label's ladder in the running career: what experience a level takes, how large a label it makes, where that may sell.</summary>
public sealed class LabelProgressionTester : DeveloperTool
{
    /// <summary>
    /// From this reputation on, the region test expects level 9 to be International; below it,
    /// National.
    /// </summary>
    private const int WorldReputation = 40;

    /// <summary>What the levels are meant to take, whatever the ladder says.</summary>
    private static readonly int[] xpOfLevel = [0, 670, 1_675, 3_350, 5_360, 8_040, 11_390, 15_410, 20_100, 26_800];

    /// <summary>
    /// Play sets both to 0 before each test, so they count one test at a time.
    /// </summary>
    private int testsPassed, totalTests;

    /// <summary>Experience that the label is pushed to.</summary>
    public int TargetXP { get; set; } = 5_360;

    public string LastTestResult { get; private set; } = "";
    public bool AllTestsPassed { get; private set; }

    private static PlayerLabelManager Manager => PlayerLabelManager.Instance;

    public void TestXPLevelProgression() => Play("XP Level Progression Test", () =>
    {
        // Levels count from 1 and the table from 0. Level 3 starts at 1,675, so 1,675 must give 3
        // and 1,674 must give 2. Level 1 starts at 0 and has no lower edge to check.
        for (var level = 1; level <= xpOfLevel.Length; level++)
        {
            var xp = xpOfLevel[level - 1];
            Expect(level, LabelProgressionSystem.CalculateLevel(xp), $"level of {xp} XP");
            if (level > 1)
                Expect(level - 1, LabelProgressionSystem.CalculateLevel(xp - 1), $"level of {xp - 1} XP");
        }
    });

    public void TestLevel5RegionUnlock()
    {
        // This return comes before Play, so AllTestsPassed and LastTestResult keep what they held
        // before.
        if (LabelManagerHelper.CurrentLabelFromDatabase is not { } label)
        {
            Log.Error("❌ No player label found. Create a label first.");
            return;
        }
        Play("Level 5 Region Unlock Test", () =>
        {
            try
            {
                foreach (var (level, size) in new[]
                    {
                        (1, LabelSize.Regional), (2, LabelSize.Regional), (3, LabelSize.Regional), (4, LabelSize.National), (5, LabelSize.National),
                        (6, LabelSize.National), (9, label.Reputation >= WorldReputation ? LabelSize.International : LabelSize.National)
                    })
                {
                    // The size is asked of the manager, so the level has to be in the database and
                    // the manager refreshed before each check.
                    SetTestLabelLevel(level, xpOfLevel[level - 1]);
                    Expect(size, Manager.GetCurrentLabelSize(), $"size at level {level}");
                }
                // The loop above ends at level 9, so level 5 is set again before the wizard is
                // created and its regions are counted.
                SetTestLabelLevel(5, xpOfLevel[4]);
                using var wizard = new LabelReleasesViewModel(null);
                Expect(Regions.Codes.Count, wizard.ReleaseRegions.Count(region => region.IsAvailable), "regions at level 5");
            }
            finally
            {
                // Stands in a finally block, so the label's level and experience are written back
                // even if a check above throws.
                SetTestLabelLevel(label.Level, label.XP);
            }
        });
    }

    public void TestAllLevelTransitions() => Play("All Level Transitions Test", () =>
    {
        // The method is asked with the level below: for level 2 it gets 1 and must answer 670, for
        // level 10 it gets 9 and must answer 26,800.
        for (var level = 2; level <= xpOfLevel.Length; level++)
            Expect(xpOfLevel[level - 1], LabelProgressionSystem.GetXPForNextLevel(level - 1), $"XP for level {level}");
    });

    /// <summary>One that ends without a result has failed, too.</summary>
    public void RunFullProgressionTest()
    {
        Log.Info("🚀 === FULL LABEL PROGRESSION TEST SUITE ===");
        var passed = 0;
        Action[] tests = [TestXPLevelProgression, TestLevel5RegionUnlock, TestAllLevelTransitions];
        foreach (var test in tests)
        {
            // Cleared before each test, since one that returns early would otherwise pass on the
            // result of the test before it.
            AllTestsPassed = false;
            test();
            if (AllTestsPassed)
                passed++;
        }
        Log.Info("🏁 === FULL TEST SUITE COMPLETE ===");
        // Play has left the last test's result in both properties; here the result of the whole
        // suite replaces it.
        AllTestsPassed = passed == tests.Length;
        LastTestResult = AllTestsPassed ? "ALL TESTS PASSED ✅" : "Some tests failed ❌";
        if (AllTestsPassed)
            Log.Info("🎉 ALL TESTS PASSED! Label progression system is working correctly.");
        else
            Log.Warn("⚠️ Some tests failed. Check the logs above for details.");
    }

    /// <summary>The label's level can hold the total below the target.</summary>
    public void SimulateXPGain()
    {
        if (LabelManagerHelper.CurrentLabelFromDatabase is not { } label)
        {
            Log.Error("No player label found for XP simulation");
            return;
        }
        if (label.XP >= TargetXP)
        {
            Log.Info($"Already at or above target XP ({label.XP} >= {TargetXP})");
            return;
        }
        // Only the gap is added: a label with 1,000 XP and a target of 5,360 gets 4,360.
        Manager.AddXP(TargetXP - label.XP, "Test XP Gain");
        // Read again, because the gain that is logged is what the label really got, which can be
        // less than what was asked for.
        var now = LabelManagerHelper.CurrentLabelFromDatabase!.XP;
        Log.Info($"Added {now - label.XP} XP. Total: {now} XP, worth level {LabelProgressionSystem.CalculateLevel(now)}. Current Label Size: {Manager.GetCurrentLabelSize()}");
    }

    /// <summary>As on the day on which the label was founded.</summary>
    public void ResetLabelProgress()
    {
        // The ladder and the label's row hold progress separately, so the ladder is reset first
        // and the row after it.
        var ladder = LabelsLevelManager.instance;
        (ladder.CurrentLevel, ladder.Reputation, ladder.Weeks) = (LabelsLevelManager.LabelLevel.Unknown, 0, 0);
        ladder.LevelCheck();
        Log.Info("Label progress reset to Unknown level");
        SetTestLabelLevel(0, 0);
        Log.Info("Label XP reset to 0");
        LastTestResult = "Progress Reset";
    }

    public void ReadLabelAnew() => LabelDatabaseFixer.ManualFixLabelIssue();

    private static void SetTestLabelLevel(int level, int xp)
    {
        // Touches only rows marked as owned by the player. The refresh must follow the write, so
        // that the manager picks up the new values.
        Db.Execute("UPDATE recordlabels SET LabelXP = ?, LabelLevel = ? WHERE isPlayerOwned = 1", xp, level);
        Manager.RefreshLabelData(notify: false);
    }

    private void Play(string name, Action test)
    {
        Log.Info($"=== Starting {name} ===");
        (testsPassed, totalTests) = (0, 0);
        test();
        AllTestsPassed = testsPassed == totalTests;
        var count = $"{testsPassed}/{totalTests} tests passed";
        LastTestResult = $"{name}: {count}";
        if (AllTestsPassed)
            Log.Info($"✅ {name} PASSED: {count}");
        else
            Log.Warn($"⚠️ {name} PARTIAL: {count}");
    }

    private void Expect<T>(T expected, T found, string what)
    {
        // Counted before the comparison, so a failure shows as a gap: one miss among the region
        // test's eight checks gives 7/8.
        totalTests++;
        if (Equals(expected, found))
        {
            testsPassed++;
            Log.Info($"✅ {what}: {found}");
        }
        else
        {
            Log.Error($"❌ {what}: {found}, Expected: {expected}");
        }
    }
}
