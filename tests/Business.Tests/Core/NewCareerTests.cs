/*
 * Plays the way into a new career as a user would, by pressing labels, typing names and striking
 * keys, and takes pictures of the pages it passes. The shorter tests each hold one promise of the
 * opening screens; the long ones go from the main menu into the career, through its pages and
 * back, so each press depends on the page the one before has left open. Player finds its targets
 * by their visible text, and WaitFor bridges the steps that take a while. What can't be seen is
 * read from shared state such as GameManager and Stories.instance.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;

namespace KEL.Desktop.Tests;

public class NewCareerTests
{
    [AvaloniaFact]
    public void A_new_career_keeps_the_chosen_story_on_the_way_back_and_forth()
    {
        using var player = new Player();
        // The index counts from zero, so this is the second save on the menu.
        player.Press("Create New Save", index: 1);
        Stories.instance!.StoriesDropdown.Selected = 2;
        player.Press("Back");
        player.Press("Create New Save", index: 1);
        // The instance is fetched again, because the second press may have opened another screen
        // than the one that was set above.
        Assert.Equal(2, Stories.instance!.StoriesDropdown.Selected);
        Assert.Equal("", string.Join('\n', player.Errors));
    }

    [AvaloniaFact]
    public void Whose_home_does_not_count_reads_where_fame_does()
    {
        using var player = new Player();
        player.Press("Create New Save");
        var homes = Stories.instance!.Location;
        // Nothing is selected yet: the lambda runs when Order() below goes through the homes,
        // choosing each and looking for its sentence.
        var abroad = homes.Options.Where((home, at) =>
        {
            homes.Selected = at;
            return player.Sees($"As an artist from {home}, you make your name abroad");
        });
        // Sorted, so that the order of the homes in the list doesn't matter.
        Assert.Equal(["Africa", "Canada", "Japan", "Oceania", "South Korea"], abroad.Order());
        Assert.Empty(player.Errors);
    }

    /// <summary>Also those who take the artist's last name, as siblings do.</summary>
    [AvaloniaFact]
    public void The_band_has_the_faces_of_its_first_picture()
    {
        using var player = new Player();
        player.Press("Create New Save");
        var stories = Stories.instance!;
        // Looked up by its title, so that the story may move within the list.
        stories.StoriesDropdown.Selected = stories.StoriesDropdown.Options.ToList().IndexOf("Siblings in a Garage");
        player.Press("Continue");
        player.Type("First name", "Ida");
        player.Type("Last name", "Holm");
        player.Press("Continue");
        player.Press("Continue");
        // ToList fixes the faces before the career starts; a lazy Select would look at the band
        // only in the comparison. Person.Of goes by name and gender, so a last name that changed
        // in between could bring another face.
        var seen = stories.FirstScene.Band.Select(mate => Person.Of(mate.Name, mate.Gender)).ToList();
        player.Press("Start career");
        player.WaitFor(() => GameManager.isGameActive, "the career");
        // Two empty bands would be equal as well, and prove nothing.
        Assert.NotEmpty(seen);
        Assert.Equal(seen, Bandmate.All.Select(mate => Person.Of(mate.Name, mate.Gender)));
    }

    [AvaloniaFact]
    public void A_new_career_is_made_by_pressing_what_one_sees()
    {
        using var player = new Player();
        player.Window.Save("main-menu");
        player.Press("Create New Save", index: 1);
        player.Window.Save("story");
        player.Press("Continue");
        // The first Continue leaves the story, this one tries to leave the name page while it is
        // still blank and must be held up.
        player.Press("Continue");
        Assert.True(player.Sees("The first name field cannot be left blank."));
        player.Press("OK");
        player.Type("First name", "Mara");
        player.Type("Last name", "Quill");
        player.Window.Save("new-career");
        player.Press("Continue");
        player.Window.Save("skills");
        player.Press("More Singing");
        player.Press("Continue");
        // Nothing has been chosen on the look page yet, so Back goes through without a question.
        // After "Tone 2" the same press has to ask first.
        player.Press("Back");
        player.Press("Continue");
        player.Press("Tone 2");
        player.Press("Back");
        Assert.True(player.Sees("The look you've chosen will be lost."));
        player.Press("Stay");
        player.Press("Start career");
        player.WaitFor(() => GameManager.isGameActive, "the career");
        // Index 1 on the menu has become save file 2, and without a stage name the band bears the
        // artist's first and last name.
        Assert.Equal((2, "Mara Quill"), (GameManager.savefileNum, GameManager.bandName));

        player.WaitFor(() => player.Sees("Plan your week"), "home");
        player.Rest();
        player.Window.Save("home");
        player.Press("Profile");
        player.Press("Band");
        player.Window.Save("band");
        player.Press("Mara Quill");
        player.Window.Save("band-member");
        player.Press("Back");
        player.Press("Back");
        player.Press("Settings");
        player.Window.Save("home-settings");
        player.Press("Game Settings");
        player.Window.Save("settings");
        // With nothing changed Escape closes the settings at once, which is why they are opened
        // again. After "Standard" it asks, and "Stay" keeps the change for "Update".
        player.Strike(Key.Escape);
        player.Press("Game Settings");
        player.Press("Standard");
        player.Strike(Key.Escape);
        player.Press("Stay");
        player.Press("Update");
        player.WaitFor(() => player.Sees("Game settings saved!"), "the toast");
        player.Press("Advanced Settings");
        player.Window.Save("advanced-settings");
        player.Press("Close");
        player.Press("About");
        player.Window.Save("about");
        player.Press("Skia");
        player.Window.Save("about-licence");
        player.Press("Back");
        player.Press("Back");
        player.Press("Check Save");
        player.WaitFor(() => player.Sees("Database is healthy"), "the check");
        player.Press("OK");
        player.Press("Home");
        player.Press("Plan your week");
        player.Window.Save("activities");
        player.Press("Back");

        player.Press("Settings");
        player.Press("Main Menu");
        player.Window.Save("question");
        player.Press("Yes");
        player.WaitFor(() => player.Sees("Mara Quill"), "the main menu");
        player.Rest();
        player.Window.Save("main-menu-used");
        // Enter without any press before it must play on with the save that is there.
        player.Strike(Key.Enter);
        player.WaitFor(() => player.Sees("Plan your week"), "home");
        // The loading panel is put up by hand for its picture and taken down again, as it would
        // lie over the pages that follow.
        var loading = ProgressBarControllerUpgradeDb.instance!;
        loading.progressBarPanel.Active = true;
        loading.UpdateProgressBarAndLabel(0.6f, "Loading");
        player.Rest();
        player.Window.Save("loading");
        loading.progressBarPanel.Active = false;
        player.Rest();
        // The same presses have to find their targets at tablet size and on a small phone, not
        // only at the size the test began with.
        foreach (var (width, height) in new[] { (360, 640), (820, 1180) })
        {
            player.Resize(width, height);
            player.Window.Save($"home-{width}");
            player.Press("Plan your week");
            player.Window.Save($"activities-{width}");
            player.Press("Back");
        }
        (player.Window.Width, player.Window.Height) = (375, 812);
        // Back at 375 by 812, one whole week is played, from the choice of an activity until home
        // is there again.
        player.Press("Plan your week");
        player.Press("Relax for Awhile");
        player.Press("Go ahead");
        player.Rest();
        player.Window.Save("week");
        player.PlayUntilHome();
        Assert.Empty(player.Errors);
    }

    /// <summary>Also after a list has been exchanged, and with it the button that was pressed.</summary>
    [AvaloniaFact]
    public void Keys_reach_what_lies_on_top()
    {
        using var player = Player.AtHome();
        Given.Song("Tide", isRecorded: false);
        // No key has moved the focus yet, so Enter has to reach the main button of the page, "Plan
        // your week".
        player.Strike(Key.Enter);
        Assert.True(player.Sees("Take a Holiday"));
        // Two tabs and Enter open the next list, twice in a row. The second time the button that
        // was pressed has gone with its list, and the keys must start from the new one.
        player.Strike(Key.Tab, Key.Tab, Key.Enter);
        Assert.True(player.Sees("Write Songs (solo)"));
        player.Strike(Key.Tab, Key.Tab, Key.Enter);
        Assert.True(player.Sees("8 Weeks"));
        // Three levels were opened, the activities, the songs and the weeks, so three Escapes lead
        // home.
        player.Strike(Key.Escape, Key.Escape, Key.Escape);
        player.Press("Plan your week");
        // Arrows move by position where Tab moves by order: two down and one to the right is the
        // way to the recording entry.
        player.Strike(Key.Down, Key.Down, Key.Right, Key.Enter);
        Assert.True(player.Sees("Record Songs"));
        player.Strike(Key.Escape, Key.Escape);
        player.Press("Settings");
        player.Press("Main Menu");
        // Three tabs land on the answer that stays in the career, so Enter closes the question
        // without leaving.
        player.Strike(Key.Tab, Key.Tab, Key.Tab);
        player.Window.Save("question-keys");
        player.Strike(Key.Enter);
        Assert.True(GameManager.isGameActive && !player.Sees("Are you sure"));
        // The press shows that the page beneath the question can be reached again.
        player.Press("Profile");
        Assert.Empty(player.Errors);
    }

    /// <summary>In any language, and with more money than anybody needs.</summary>
    [AvaloniaFact]
    public void Long_names_and_big_numbers_have_room()
    {
        // Umlauts, Japanese characters and an emoji in one name, so that text is measured in more
        // than one script.
        const string band = "Die außergewöhnlich lange Mitternachtskapelle von 東京 🎷";
        using var player = new Player();
        Look("start");
        player.Press("Create New Save");
        Look("story");
        player.Press("Continue");
        player.Type("First name", "Maximiliana Konstantina");
        player.Type("Last name", "Feðgarsdóttir-Cholmondeley");
        player.Type("Stage name", band);
        // Look leaves the window at its last size, 375 by 812, so the presses in between run at
        // phone width.
        Look("new-career");
        player.Press("Continue");
        Look("skills");
        player.Press("Continue");
        Look("new-artist");
        player.Press("Start career");
        player.WaitFor(() => player.Sees(band), "home");
        // The values are set behind the screen's back, a debt with nine digits and odd maximums
        // among them; they show only after HomeUI has drawn the page again.
        Attributes.money = -987_654_321;
        (Attributes.maxHealth, Attributes.maxCreativity) = (140, 125.5f);
        Attributes.recordLabel = "The Intercontinental Gramophone & Phonograph Company";
        ContractManager.playerContract.ContractLength = "Album Cycles";
        // Without a WHERE clause this gives the long role to the whole band.
        TestSave("UPDATE bandmembers SET role = 'Bass Guitarist'");
        UIMaster.HomeUI();
        player.Rest();
        foreach (var (width, height) in new[] { (375, 812), (360, 640), (820, 1180) })
        {
            player.Resize(width, height);
            // The width is part of the name, so that the three rounds don't overwrite each other's
            // pictures.
            player.Window.Save($"long-home-{width}");
            player.Press("Plan your week");
            player.Window.Save($"long-activities-{width}");
            player.Press("Back");
            player.Press("Profile");
            player.Press("Band");
            player.Window.Save($"long-band-{width}");
            // The member is listed by first and last name; the stage name belongs to the band.
            player.Press("Maximiliana Konstantina Feðgarsdóttir-Cholmondeley");
            player.Window.Save($"long-member-{width}");
            player.Press("Change Name");
            player.Window.Save($"long-rename-{width}");
            // Cancelled, because the next round looks for the member under the same name.
            player.Press("Cancel");
            player.Press("Back");
            player.Press("Hire a Band Member");
            player.Window.Save($"long-hire-{width}");
            player.Press("Cancel");
            player.Press("Back");
            player.Press("Lifestyle");
            player.Window.Save($"long-lifestyle-{width}");
            player.Press("Settings");
            player.Press("Game Settings");
            player.Window.Save($"long-settings-{width}");
            player.Press("Cancel");
            // Each round has to end at home, where the next one looks for "Plan your week".
            player.Press("Home");
        }
        player.Press("Settings");
        player.Press("Main Menu");
        player.Press("Yes");
        player.WaitFor(() => player.Sees("Create New Save"), "the main menu");
        player.Rest();
        Look("main-menu");
        Assert.Empty(player.Errors);

        void Look(string name)
        {
            // The phone size comes last, since the window stays at the size of the last picture.
            foreach (var (width, height) in new[] { (360, 560), (820, 1180), (375, 812) })
            {
                player.Resize(width, height);
                player.Window.Save($"long-{name}-{width}");
            }
        }
    }

    private static void TestSave(string sql) => Db.Execute(sql);
}
