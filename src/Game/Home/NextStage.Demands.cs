/*
 * Turns a demand that a stage makes into a step for the player: Demanded wraps it with its wording
 * and progress, and WayTo finds how to meet it. WayTo tries its arms from the top, and the home
 * check comes before any deed. An arm whose guard fails lets the demand fall on: EarnByWriting
 * without a paying camp goes to selling drafts, GetPlaylisted without a pitch goes to hits or
 * fame. The longer helpers look first for what is already booked or planned and then only await
 * it, so that nobody is sent to do it twice.
 */
namespace KEL;

/// <summary>The ways to what a stage's own page asks for.</summary>
internal static partial class NextStage
{
    /// <summary>As the stage's own page words it, with the way there.</summary>
    private static Step Demanded(DemandNow demand)
    {
        // The way is looked up only while the demand is open, so a met one doesn't send the player
        // off to more work.
        var how = demand.IsMet ? nothing : WayTo(demand);
        // Empty parts are dropped and the way's own full stop is trimmed, because the join puts ".
        // " between the two: "2 of 5" and "Sales count." become "2 of 5. Sales count".
        return how.For("star", demand.Text, demand.Text, demand.Done, demand.Of) with
        {
            Beside = string.Join(". ", new[] { demand.Progress, how.Text.TrimEnd('.') }.Where(part => part != "")),
            IsNeeded = true
        };
    }

    /// <summary>How a demand is met, what that takes, and where.</summary>
    private static Step WayTo(DemandNow demand) => demand.Deed switch
    {
        _ when demand.IsHome => To("", UIMaster.ShowHomeModal) with { Price = ShopItem.RentOf(demand.Home) },
        Deed.GrowStore => ToUnlock() ?? To(Webstore.WayToNextPlan(), () => Shell.Open<UpgradeWebstore>()),
        Deed.SellHoodies => ToSell("Hoodie"),
        Deed.AttendCamp => ToNextCamp((int)(demand.Of - demand.Done)),
        Deed.MakeSamples => To("They count without a license, too", MakeSample),
        Deed.SellSamples => ToSellSample("Buyers get a copy, you keep yours", "Make a sample to sell") with
        {
            Awaits = SamplesForSale(demand.Of - demand.Done)
        },
        Deed.EarnByWriting when CampRules.BestPaid() is { } camp => ToCamp(camp, $"{camp.CampName} pays about {UIMaster.Dollars(CampManager.ExpectedPay(camp))}"),
        Deed.EarnByWriting or Deed.WriteForOthers => ToSellDrafts() ?? ToWrite with { Text = "Sales, requests and camps count" },
        Deed.WriteForActs => ToSellDrafts() ?? ToWrite with { Text = "Sales to acts, requests and camps count" },
        Deed.ChangeLook => To("", Scenery.SendSignal),
        Deed.MakeAlbum => ToBetterLabel() ?? ToNextAlbum(isForAward: true),
        Deed.MakeDeluxe => ToBigDeluxe(),
        Deed.ChangeGenre => ToOtherGenre(),
        Deed.WinFollowers => ToFame(Regions.Codes.Max(Attributes.PopularityIn)),
        Deed.WinFriend => To("A compliment on Vediza brings you closer", XamlManager.NavigateToVedizaHome) with { Awaits = BanFromFeed },
        Deed.AskGuest => To("Ask somebody to sing on a song of yours", Through("Record & Release", "Request Features for Recorded Songs")),
        Deed.AwaitInvitation => ToNextRecord().Because("Somebody will ask you"),
        Deed.ImproveStudio => To("", XamlManager.ShowPersonalStudioManagement),
        Deed.GetPlaylisted when ToPitch() is { } pitch => pitch,
        Deed.WinAward => ToAward(),
        _ => Stats.IsOnStage ? ToHit() : ToFame()
    };

    /// <summary>Once as many are booked as are asked for, they are awaited. Only one that comes months sooner is worth another fee.</summary>
    private static Step ToNextCamp(int missing)
    {
        const int weeksSaved = 8;
        // Sorted by start, so that a position in the list tells how many camps have begun by then.
        List<Promise> booked = [.. CampRules.Booked().OrderBy(camp => camp.From)];
        // The camp that completes the demand: with two missing and three booked it is the second,
        // with one booked it is null.
        var last = booked.ElementAtOrDefault(missing - 1);
        // Eight weeks are 56 days: if the completing camp starts on day 100, another is proposed
        // only when it starts by day 44.
        if (CampRules.Soonest() is { } camp && (last is null || camp.FirstDay.AddDays(7 * weeksSaved) <= last.From))
            return ToCamp(camp, last is null ? $"Book {camp.CampName}" : $"{camp.CampName} comes sooner");
        // Too few are booked and no camp can be named, so the list of camps is shown. Otherwise
        // booked[0] exists, and the earliest is named, not the completing one.
        return last is null ? To("An act pays you for the song", XamlManager.NavigateToSongwritingCamps) with { Price = CampRules.Cheapest() }
            : nothing with { Awaits = $"{booked[0].Name} on {booked[0].From:MMMM d}" };
    }

    /// <summary>How many samples wait for buyers, once they are as many as are asked for: more of them find no more buyers.</summary>
    private static string SamplesForSale(long missing) =>
        !HasSampleToSell() && MarketplaceManager.CountForSale("Sample") >= missing ? MarketplaceManager.Standing("Sample") : "";

    /// <summary>A deluxe edition that counts: with more songs than others need.</summary>
    private static Step ToBigDeluxe()
    {
        if (ReleasesFeature.HasDisc($"hasDeluxe = 1 AND {IsPlanned}"))
            return nothing with { Awaits = "Your deluxe album is on its way" };
        // Without an album that can take bonus tracks, the album itself has to come first.
        if (!ReleasesFeature.HasDisc(BonusTracks.CanBeOn))
            return ToNextAlbum();
        // The pattern tests and names the count at once: below Asked more songs are needed, from
        // Asked on the edition can be made.
        return BonusTracks.MostForOneAlbum is < BonusTracks.Asked and var ready
            ? ToNextSong() with { Text = $"Songs for a deluxe album: {ready} of {BonusTracks.Asked}" } : ToDeluxe("Add ten songs to an album");
    }

    /// <summary>What there is in a genre that isn't the player's own comes before a new song.</summary>
    private static Step ToOtherGenre()
    {
        // The earliest planned single in another genre is enough; later ones don't matter here.
        var planned = Db.QueryFirstRecord<Discs>($"""
            SELECT Title, ReleaseDateUNIX FROM Discs WHERE Artist = ? AND DiscFormat = 'Single' AND Genre <> ? AND {IsPlanned} ORDER BY ReleaseDateUNIX
            """, GameManager.bandName, Attributes.genre);
        if (planned is not null)
            return nothing with { Awaits = $"\"{planned.Title}\" comes out on {ReleasesFeature.DayOf(planned.ReleaseDateUnix):MMMM d}" };
        // A warning rules out only songs that still have to be recorded; finished recordings stay
        // in the choice.
        var isKept = ContractManager.WarnOfRecording() != "";
        // Recorded songs come first, then the best written. Find takes the first that passes, so a
        // recording whose quality the label refuses is skipped, and an unrecorded song further
        // down can still be chosen. COALESCE keeps songs whose flags are NULL, which a plain "= 0"
        // would drop.
        var song = Db.Query<Songs>($"""
            SELECT SongID, Song, Recorded, RecordedQuality FROM Songs WHERE Player = 1 AND Band = ?1 AND Genre <> ?2 AND COALESCE(Single, 0) = 0
                AND COALESCE(IsListedOnMarketplace, 0) = 0 AND {Songs.AreFree}
            ORDER BY Recorded DESC, WrittenQuality DESC
            """, GameManager.bandName, Attributes.genre).Find(own => own.Recorded ? !RecordDeal.Current().Refuses((int)own.RecordedQuality) : !isKept);
        return song is null ? ToWrite with { Text = "Write in any genre but your own" }
            : song.Recorded ? To($"Release \"{song.Song}\"", () => XamlManager.ShowReleaseWizardFor("Single", [song.SongID]))
            : ToRecord(song);
    }
}
