/*
 * Dresses figures on three developer benches and checks that each brings back what it saved, while
 * the career's own artist stays as it was. The artist's look is captured before the first bench
 * and after the last, and Open leads to a bench from wherever the one before it ended.
 */
using Avalonia.Headless.XUnit;

namespace KEL.Desktop.Tests;

public class FigureBenchTests
{
    [AvaloniaFact]
    public void Benches_dress_figures_that_belong_to_no_career()
    {
        using var player = Player.AtHome();
        var career = SaveCharacter.OfPlayer!;
        var before = career.Capture("Player", 1);

        Open<KELLiveBridgeDemo>();
        player.Press("Second Outfit");
        player.Press("Gold Hair");
        player.Press("Save Test Appearance");
        // Taken off after saving, so the reload has something to undo: the shirt must come back as
        // Long Sleeve Noir.
        player.Press("No Shirt");
        player.Press("Reload Test Appearance");
        player.Save("bench-live");
        var live = KEL.Engine.Scene.First<KELLiveBridgeDemo>()!;
        Assert.Equal(("Restored test appearance.", "Long Sleeve Noir"), (live.Status, live.Character!.activeShirt));
        // The same reload once more by the other way of loading, which must give the same status
        // and shirt.
        live.LoadsLikeACareer = true;
        player.Press("Reload Test Appearance");
        Assert.Equal(("Restored test appearance.", "Long Sleeve Noir"), (live.Status, live.Character.activeShirt));
        player.Press("Open Xaml Wardrobe");
        player.Press("Lavender Tank");
        player.Save("bench-wardrobe");
        Assert.Equal("Lavender Tank", live.Character.activeShirt);
        // Reset goes back to the bench's Black Tank, not to the saved shirt.
        player.Press("Reset");
        Assert.Equal("Black Tank", live.Character.activeShirt);
        player.Press("Back");
        player.Press("Back");

        Open<PrototypeWardrobeDemo>();
        var modular = KEL.Engine.Scene.First<PrototypeWardrobeDemo>()!;
        player.Save("bench-modular");
        Assert.StartsWith("Prototype", modular.Status);
        modular.Obese = 80;
        player.Press("Red Shirt");
        player.Press("Save Prototype Appearance");
        // Changes the figure after saving, so that the reload isn't asked to restore what is
        // already there.
        player.Press("Equip Or Remove");
        player.Press("Reload Prototype Appearance");
        Assert.Equal("Prototype appearance restored.", modular.Status);
        player.Save("bench-modular-2");
        player.Press("Back");

        Open<WardrobeSaveLoadExample>();
        player.Press("Equip Item");
        player.Save("bench-packs");
        Assert.Contains("Red Long Sleeve", KEL.Engine.Scene.First<WardrobeSaveLoadExample>()!.Worn);
        player.Press("On Save Button Pressed");
        player.Press("Back");
        // Opened afresh, so what is worn now comes from the save and not from the screen that was
        // just left.
        Open<WardrobeSaveLoadExample>();
        Assert.Equal("Red Long Sleeve", KEL.Engine.Scene.First<WardrobeSaveLoadExample>()!.Worn);
        player.Press("Back");

        var after = career.Capture("Player", 1);
        // Shirt, hair colour and build stand for the whole look: a bench that wrote to the
        // career's artist would show here.
        Assert.Equal((before.activeShirt, before.hairColor, before.obese), (after.activeShirt, after.hairColor, after.obese));
        Assert.Empty(player.Errors);

        // The button's name is worked out from the type, so a bench is found under the same name
        // as its entry in the tools' list.
        void Open<T>()
        {
            KEL.Engine.Loop.Call(XamlManager.NavigateToDevTools);
            player.Rest();
            player.Press(new DevToolEntry(typeof(T)).Name);
        }
    }
}
