/*
 * Drives the game through a headless window to check that the figures and places on its first
 * screens can be drawn. One test walks through the stories, jobs, genders, genres and skills of a
 * new career, the other compares the artist on the main menu with what was saved. Both press
 * labels through a Player and then read the objects behind the screens, such as Stories.instance,
 * which are there only once the screen has been opened. The Player's error list is checked at the
 * end, so whatever it has collected fails the test too.
 */
using Avalonia.Headless.XUnit;
using KEL.Art;
using KEL.Engine;

namespace KEL.Desktop.Tests;

using Place = KEL.Art.Place;

public class FirstSceneTests
{
    /// <summary>Whatever the tables name has its drawing and its clothes; nobody would be told that one is missing.</summary>
    [AvaloniaFact]
    public void Every_beginning_can_be_shown()
    {
        using var player = new Player();
        player.Press("Create New Save");
        var (stories, form, scene) = (Stories.instance!, NewGameScreen.instance!, Stories.instance!.FirstScene);
        foreach (var story in Each(stories.StoriesDropdown))
            Assert.True(Place.IsLayer(scene.Money) && Place.Names.Contains(scene.Home), story);
        // A job may leave the instrument empty; only one that is named needs a layer.
        foreach (var job in Each(form.Job))
            Assert.True(scene.Instrument == "" || Place.IsLayer(scene.Instrument), job);
        foreach (var gender in new[] { form.Female, form.Male })
        {
            gender.IsOn = true;
            // Building is itself the check: a part that can't be built has to show as an exception
            // here or in player.Errors below.
            foreach (var _ in Each(form.GenreDropdown))
                scene.Artist.Build().DestroyNow();
        }
        stories.StoriesDropdown.Selected = 0;
        PointsPanel.instance!.showPointsPanel();
        foreach (var skill in PointsPanel.instance.Rows.Values)
        {
            // The point is given before SkillPlace is read, and the place it leads to must differ
            // from the plain beginning.
            PointsPanel.instance.plusButton(skill);
            Assert.NotEqual(Moment.Of("beginning").Back, Moment.Of("beginning", scene.SkillPlace).Back);
        }
        Assert.Empty(player.Errors);

        // Select is lazy, so an option is chosen just before the loop body that checks it. With a
        // ToList here the last option would be selected for all the checks.
        static IEnumerable<string> Each(UiSelector choice) => choice.Options.Select((option, at) =>
        {
            choice.Selected = at;
            return option;
        });
    }

    [AvaloniaFact]
    public void The_menu_shows_artists_as_they_were_saved()
    {
        using var player = Player.AtHome();
        SaveCharacter.OfPlayer!.EquipClothing("Gray Skull Shirt", "Shirt", false, false);
        SaveCharacter.OfPlayer.EquipClothing("Glasses (Red)", "Accessories", false, false);
        player.Press("Settings");
        player.Press("Main Menu");
        player.Press("Yes");
        player.WaitFor(() => player.Sees("Play On"), "the menu");
        // Clothes are saved by their shop name but drawn by part: the Gray Skull Shirt is
        // RockSkullMale, the red glasses are Glasses4.
        Assert.True(Wears("RockSkullMale") && Wears("Glasses4"));

        // What can't be read keeps nobody from the menu.
        File.WriteAllText(Path.Combine(Folders.Data, "Save 1.kel"), "torn");
        GameManager.CheckSavedGames();
        player.Rest();
        // The torn save keeps its name on the menu, only the shirt is gone.
        Assert.True(player.Sees("Mara Quill") && !Wears("RockSkullMale"));
        Assert.Empty(player.Errors);

        static bool Wears(string part)
        {
            var artist = Scene.First<MainMenu>()!.Order.Artist.Build();
            // Has to be read before the figure is destroyed in the next step.
            var isWorn = Figures.Part(artist, part).Object.Active;
            artist.DestroyNow();
            return isWorn;
        }
    }
}
