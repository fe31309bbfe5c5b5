namespace KEL.Bench;

/// <summary>Tours with tickets: once or twice a year, in halls that fill.</summary>
internal sealed partial class Errands
{
    private const int SongsOfAShow = 8, WeeksOnTheRoad = 4;

    private int nextTour;

    private void BookTour()
    {
        if (GameManager.weekTotal < nextTour || Attributes.money < 50_000) return;
        nextTour = GameManager.weekTotal + 8;
        var size = LevelsManager.ReturnPopularity() switch { >= 85 => 3, >= 65 => 2, >= 35 => 1, _ => 0 };
        if (size == 0 || Db.ExecuteScalar<int>("SELECT COUNT(*) FROM tours WHERE COALESCE(PastTour, false) = false") > 0 || Visit<ZuvadaVazi>() is not { } app) return;
        ChooseSongs();
        app.TourName.Text = $"Tour {GameManager.weekTotal}";
        // After the home crowd those who hardly know the player yet.
        var places = Regions.Codes.OrderByDescending(Attributes.PopularityIn).Select(Regions.Name).ToList();
        var place = Attributes.GetTotalPopularity() >= 45 ? TourPlan.World : places[GameManager.weekTotal / 26 % 2 * Math.Min(1, size - 1)];
        app.Region.Set(TourNames.Places.ToList().IndexOf(place));
        app.TourLength.Set(place == TourPlan.World ? 2 * WeeksOnTheRoad : WeeksOnTheRoad);
        for (; size > 0; size--)
        {
            app.VenueSize.Set(size);
            var known = place == TourPlan.World ? Attributes.GetTotalPopularity() : Attributes.PopularityIn(Regions.Code(place)!);
            var order = app.Order;
            if (order.LaunchCost > Attributes.money / 4 || order.EarnedSoldOut * known / 100 < order.LaunchCost) continue;
            app.ShowPage3();
            app.ConfirmTour();
            nextTour = GameManager.weekTotal + 26;
            break;
        }
        Close();
    }

    private static void ChooseSongs()
    {
        if (Visit<CreateSetlist>() is not { } set) return;
        set.tFilter.Set(set.tFilter.Options.Count - 1);
        foreach (var song in set.songs.Items.Take(SongsOfAShow).ToList()) set.songs.Toggle.Execute(song);
        set.setName.Text = $"Set {GameManager.weekTotal}";
        set.Confirm.Press();
    }
}
