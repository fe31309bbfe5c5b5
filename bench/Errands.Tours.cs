namespace KEL.Bench;

/// <summary>Tours with tickets: once or twice a year, in halls that fill.</summary>
internal sealed partial class Errands
{
    private const int SongsOfAShow = 8, WeeksOnTheRoad = 4;

    /// <summary>The production that draws more than it costs, by the size of the halls.</summary>
    private static readonly int[] shows = [0, 0, 3, 5];

    private int nextTour;

    private void BookTour()
    {
        if (GameManager.weekTotal < nextTour || Attributes.money < 50_000)
            return;
        nextTour = GameManager.weekTotal + 8;
        var size = LevelsManager.ReturnPopularity() switch { >= 85 => 3, >= 65 => 2, >= 35 => 1, _ => 0 };
        if (size == 0 || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM tours WHERE COALESCE(PastTour, false) = false") > 0 || Visit<ZuvadaVazi>() is not { } app)
            return;
        ChooseSongs();
        app.TourName.Text = $"Tour {GameManager.weekTotal}";
        // Halls stay empty where hardly anybody knows the player.
        var place = Attributes.GetTotalPopularity() >= 75 ? TourPlan.World : Regions.Name(LevelsManager.BestRegion);
        app.Region.Set(TourNames.Places.ToList().IndexOf(place));
        app.TourLength.Set(place == TourPlan.World ? 2 * WeeksOnTheRoad : WeeksOnTheRoad);
        for (; size > 0; size--)
        {
            app.VenueSize.Set(size);
            app.Production.Set(shows[size]);
            var known = place == TourPlan.World ? Attributes.GetTotalPopularity() : Attributes.PopularityIn(Regions.Code(place)!);
            var order = app.Order;
            if (order.LaunchCost > Attributes.money / 4 || order.EarnedSoldOut * known / 100 < order.LaunchCost)
                continue;
            app.ShowPage3();
            app.ConfirmTour();
            nextTour = GameManager.weekTotal + 26;
            break;
        }
        Close();
    }

    private static void ChooseSongs()
    {
        if (Visit<CreateSetlist>() is not { } set)
            return;
        set.tFilter.Set(set.tFilter.Options.Count - 1);
        for (var song = 0; song < SongsOfAShow && set.songs.Items.FirstOrDefault() is { } next; song++)
            set.songs.Toggle.Execute(next);  // the list is made anew after each
        set.setName.Text = $"Set {GameManager.weekTotal}";
        set.Confirm.Press();
    }
}
