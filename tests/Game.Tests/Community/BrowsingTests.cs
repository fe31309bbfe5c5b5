namespace KEL.Tests;

public sealed class BrowsingTests : PlatformTest
{
    private ZorezOruziViewModel? screen;

    private ZorezOruziViewModel Screen => screen ??= Open();

    public override void Dispose()
    {
        screen?.Dispose();
        base.Dispose();
    }

    [Fact]
    public void The_home_leads_to_collections_sections_and_back()
    {
        Assert.Equal(["fresh-releases", "genres", "new-artists", "fan-favorites", "moods"], Screen.DiscoverySections.Select(row => row.Id));
        Assert.True(Screen.DiscoverySections[0] is { IsFeatured: true, Items.Count: > 2 });
        Assert.Equal((8, 8), (Screen.DiscoverySections[2].Artists.Count, Screen.DiscoverySections[3].Favorites.Count));

        Do(Screen.DiscoverySections[1].SeeAllCommand!.Execute);
        Assert.Equal(("Genres", 3, ""), (Screen.Title, Screen.SectionCollections.Count, Screen.Message));
        Do(Screen.SectionCollections[0].OpenCommand!.Execute);
        Assert.True(Screen is { IsCollection: true, Title: "Hip-hop", ShowShufflePlay: true, CollectionTracks.Count: > 5 });
        Do(Screen.BackCommand.Execute);
        Assert.True(Screen is { IsSection: true, Title: "Genres" });
        Do(Screen.BackCommand.Execute);
        Assert.True(Screen.IsHome);
    }

    private static ZorezOruziViewModel Open()
    {
        ZorezOruziViewModel? opened = null;
        Loop.Call(() => opened = new(null));
        Assert.True(Loop.RunUntil(() => !opened!.IsBusy, sleep: 1, frames: 3000));
        return opened!;
    }

    private void Do(Action<object?> press)
    {
        Loop.Call(() => press(null));
        Assert.True(Loop.RunUntil(() => !Screen.IsBusy, sleep: 1, frames: 3000));
    }
}
