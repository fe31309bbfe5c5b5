namespace KEL;

/// <summary>Gigs: where they are played, with what, and how often.</summary>
internal static partial class NextStage
{
    /// <summary>Small tours, as the list of activities has them.</summary>
    private static menulevels ShortTour => Activity("2 Weeks", "Prepare Tour");

    private static menulevels LongTour => Activity("8 Weeks", "Prepare Tour");

    private static Step ToPlay =>
        new("guitar", "Earn money: play gigs for two weeks", Through("Go on Tour", "Play Small Venues")) { Weeks = ActivityRules.WeeksOf(ShortTour) };

    /// <summary>Gigs where they lead to the next stage.</summary>
    private static Step ToGigs(string text) => Abroad is not { } region ? ToPlay with { Text = text } : ToPlay with
    {
        Text = text,
        Open = Through("Go on Tour", "Play Small Venues", Regions.Name(region)),
        Beside = LevelsManager.WhereFameCounts
    };

    /// <summary>The region where gigs lead to the next stage, for those who would play elsewhere: their home doesn't count, or they are known best where none does.</summary>
    private static string? Abroad
    {
        get
        {
            var best = LevelsManager.BestRegion;
            var isAtHome = LevelsManager.RegionsThatCount.Contains(Regions.Code(Attributes.location) ?? "USA")
                && Attributes.PopularityIn(best) >= Regions.Codes.Max(Attributes.PopularityIn);
            return isAtHome || !Stats.IsOnStage ? null : best;
        }
    }

    /// <summary>Names that region in a sentence: " in the UK".</summary>
    private static string There => Abroad is { } region ? " in " + Regions.NameInText(region) : "";

    /// <summary>Where records help, the studio has its turns, too: gigs take three weeks, and one of rest.</summary>
    private static Step? BesideStudio(Step gigs, int turns = Seldom) => gigs.AfterPause("gigs", DoRecordsHelp ? turns : 0);

    /// <summary>Nobody is sent to book another one before it.</summary>
    private static Promise? NextTour => Promises.Between(GameCalendar.Today, GameCalendar.Today.AddYears(1)).Find(promise => promise.Kind == "Tour");

    /// <summary>Gigs go better for good with something to sing into: nobody goes on stage with empty hands.</summary>
    private static Step Equipped(Step gigs)
    {
        if (SaveCharacter.OfPlayer is not { StageGear: "" })
            return gigs;
        if (OwnGear is { } unworn)
            return gigs.Beside != "" ? gigs : gigs with { Beside = $"Gigs go better with your {unworn}: put it on first." };
        return ToBuyGear()?.AfterPause("gear", turns: 3) is { } gear ? gear with { Beside = gigs.Text } : gigs;
    }

    /// <summary>None for whoever needs the money for the week's bills.</summary>
    private static Step? ToBuyGear() =>
        Catalogue.QueryFirstRecord<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Instrument' ORDER BY BaseCost LIMIT 1") is { } gear
        && Attributes.CanPay(gear.BaseCost + Bills.In(1))
            ? new("microphone", $"Buy {gear.ItemTitle!.ToLowerInvariant().WithArticle()}, ${gear.BaseCost:N0}: better gigs", UIMaster.ShowInstruments) : null;

    /// <summary>What the player has bought for the stage, worn or not.</summary>
    private static string? OwnGear => Db.Query<string>("SELECT ItemTitle FROM Inventory")
        .Find(Catalogue.Query<string>("SELECT ItemTitle FROM ShopItems WHERE Category = 'Instrument'").Contains)?.ToLowerInvariant();
}
