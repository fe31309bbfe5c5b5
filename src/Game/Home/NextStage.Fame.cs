namespace KEL;

/// <summary>What makes the player better known.</summary>
internal static partial class NextStage
{
    private const int ManyPoints = 10;

    private static Step HowToSpread(float popularity) => Stats.CareerType switch
    {
        CareerKind.Songwriter => HowWritersSpread(),
        CareerKind.Producer => HowProducersSpread(),
        // By worth: what takes no week comes first.
        _ => ToHelpfulRecord() ?? ToInterviews(popularity) ?? ToHelpfulGigs(popularity) ?? ToHelpfulVideo() ?? ToNextSong()
    };

    /// <summary>XP that lies idle helps nobody, but a career begins with a song.</summary>
    private static Step? ToSpendPoints()
    {
        if (Turn < 1 || Experience.Left < ManyPoints)
            return null;
        var why = Stats.CareerType switch
        {
            CareerKind.Songwriter => Learns("songwriting") ? "Songwriting brings hits." : null,
            CareerKind.Producer => Learns("producing") ? "Producing helps with requests." : null,
            _ => SongAdvice.ForPoints()
        };
        return why is null ? null : new("dumbbell", $"Spend your {Experience.Left} XP", "", UIMaster.ShowOwnSkills, isDone: false, why) { Kind = "XP" };
    }

    private static Step? ToHelpfulRecord() => DoRecordsHelp ? ToRelease() : null;

    /// <summary>A manager is paid for them anyway. Whoever is too worn out for a good one is better not seen.</summary>
    private static Step? ToInterviews(float popularity)
    {
        if (!Attributes.hasManager() || NextInterview is not null || !MediaPromotion.IsFit
            || !Media.Offers().Any(outlet => LevelsManager.RegionsThatCount.Contains(Regions.Code(outlet.location))))
        {
            return null;
        }
        return To($"Interviews and {(popularity < Gigs.KnownFrom ? "gigs" : "booked tours")}{There(Abroad)} help.", () => Show.ShowManagerHub("Media"))
            .AfterPause("interviews", turns: 1);
    }

    /// <summary>Newcomers win more by them than those who have left the bars. A label that wants long tours minds all that home proposes.</summary>
    private static Step? ToHelpfulGigs(float popularity)
    {
        if (Repertoire.IsWorn || !ToPlay.IsPossible || DoRecordsHelp && GoalsManager.Objection("LongTour15") is not null)
            return null;
        return popularity < Gigs.KnownFrom ? BesideStudio(ToGigs(there => $"Gigs{there} help: play for two weeks."), turns: 1)
            : NextTour is null ? BesideStudio(ToGigs(there => $"Booked tours{there} help.") with { Open = Way("Go on Tour") })
            : null;
    }

    /// <summary>Where records help, the studio has its turns, too: gigs take three weeks, and one of rest.</summary>
    private static Step? BesideStudio(Step gigs, int turns = Seldom) => gigs.AfterPause("gigs", DoRecordsHelp ? turns : 0);

    /// <summary>A single has one video only: whoever can pay a director doesn't waste it on a week's own shoot.</summary>
    private static Step? ToHelpfulVideo() =>
        DoRecordsHelp && HasSingleToFilm() && !ToFilm.IsDear && !CanSpare(GoodFilm) ? (ToFilm with { Text = "A video helps." }).AfterPause("video", Seldom) : null;

    /// <summary>Not with a label that sells them only where fame doesn't count.</summary>
    private static bool DoRecordsHelp => !RecordDeal.Current().IsBesideCareer;

    /// <summary>Gigs go better for good with something to sing into. None for whoever has bought it, or needs the money for the week's bills.</summary>
    private static Step? ToEquip()
    {
        if (SaveCharacter.OfPlayer is not { StageGear: "" } || OwnGear is not null
            || Catalogue.QueryFirstRecord<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Instrument' ORDER BY BaseCost LIMIT 1") is not { } gear
            || !Attributes.CanPay(gear.BaseCost + Bills.In(1)))
        {
            return null;
        }
        return new("microphone", $"Buy {gear.ItemTitle!.ToLowerInvariant().WithArticle()}, ${gear.BaseCost:N0}: better gigs", "",
            UIMaster.ShowInstruments, isDone: false);
    }

    /// <summary>What the player has bought for the stage, worn or not.</summary>
    private static string? OwnGear => Db.Query<string>("SELECT ItemTitle FROM Inventory")
        .Find(Catalogue.Query<string>("SELECT ItemTitle FROM ShopItems WHERE Category = 'Instrument'").Contains)?.ToLowerInvariant();

    /// <summary>Points are spent first, then earned. None for whoever can't get any better.</summary>
    private static Step? ToLearn(string skill, string why) => !Learns(skill) ? null
        : new("dumbbell", why, "", Experience.Left > 0 ? UIMaster.ShowOwnSkills : ToPractice, isDone: false)
        {
            Ideas = Experience.Left > 0 ? 0 : PlayerActions.WritingEffort
        };

    private static bool Learns(string skill) => Db.ExecuteScalar<int>($"SELECT {skill} FROM bandmembers WHERE player = true") < 100;
}
