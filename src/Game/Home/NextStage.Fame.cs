namespace KEL;

/// <summary>What makes the player better known.</summary>
internal static partial class NextStage
{
    private const int ManyPoints = 10;

    private static Step HowToSpread(float popularity) => Stats.CareerType switch
    {
        "Songwriter" => HowWritersSpread(),
        "Producer" => HowProducersSpread(),
        // By worth: what takes no week comes first.
        _ => ToHelpfulRecord() ?? ToInterviews(popularity) ?? ToHelpfulGigs(popularity) ?? ToHelpfulVideo() ?? ToHelpfulSong()
    };

    /// <summary>XP that lies idle helps nobody. Whoever saves it isn't asked every time, and a career begins with a song.</summary>
    private static Step? ToSpendPoints()
    {
        if (Turn < 1 || Turn % 2 > 0 || PointsPanel.pointsLeft < ManyPoints)
            return null;
        var why = Stats.CareerType switch
        {
            "Songwriter" => Learns("songwriting") ? "Songwriting brings hits." : null,
            "Producer" => Learns("producing") ? "Producing helps with requests." : null,
            _ => SongAdvice.ForPoints()
        };
        return why is null ? null : new("dumbbell", $"Spend your {PointsPanel.pointsLeft} XP", "", UIMaster.ShowOwnSkills, isDone: false, why);
    }

    private static Step? ToHelpfulRecord() => DoRecordsHelp ? ToRelease()?.Because("Records help") : null;

    /// <summary>A manager is paid for them anyway. Whoever is too worn out for a good one is better not seen.</summary>
    private static Step? ToInterviews(float popularity)
    {
        if (!Attributes.hasManager() || NextInterview is not null || !MediaPromotion.IsFit
            || !MediaAdapter.Offers().Any(outlet => LevelsManager.RegionsThatCount.Contains(Regions.Code(outlet.location))))
        {
            return null;
        }
        return To($"Interviews and {(popularity < Gigs.KnownFrom ? "gigs" : "booked tours")}{There(Abroad)} help.", () => Show.ShowManagerHub("Media"));
    }

    private static Step? ToHelpfulGigs(float popularity) => !IsTimeForGigs(popularity) ? null
        : popularity < Gigs.KnownFrom ? ToGigs(there => $"Gigs{there} help: play for two weeks.")
        : NextTour is null ? ToGigs(there => $"Booked tours{there} help.") with { Open = Way("Go on Tour") }
        : null;

    /// <summary>A single has one video only: whoever can pay a director doesn't waste it on a week's own shoot.</summary>
    private static Step? ToHelpfulVideo() =>
        Turn % 8 == 2 && DoRecordsHelp && HasSingleToFilm() && !ToFilm.IsDear && !CanSpare(GoodFilm) ? ToFilm with { Text = "A video helps." } : null;

    private static Step ToHelpfulSong() => DoRecordsHelp ? ToNextSong(OwnWork.Read()).Because("Records help") : ToNextSong(OwnWork.Read());

    /// <summary>Not with a label that sells them only where fame doesn't count.</summary>
    private static bool DoRecordsHelp => !RecordDeal.Current().IsBesideCareer;

    /// <summary>
    /// Where records help, the studio has its turns, too: gigs take three weeks, and one of rest. Newcomers win more by them than those
    /// who have left the bars.
    /// </summary>
    private static bool IsTurnOfGigs(float popularity) => Turn / 2 % (popularity < Gigs.KnownFrom ? 2 : 4) == 0 || !DoRecordsHelp;

    /// <summary>A label that wants long tours minds all that home proposes.</summary>
    private static bool IsTimeForGigs(float popularity) => IsTurnOfGigs(popularity) && !Repertoire.IsWorn && ToPlay.IsPossible
        && (GoalsManager.Objection("LongTour15") is null || !DoRecordsHelp);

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

    /// <summary>Points are spent first, then earned.</summary>
    private static Step ToLearn(string why) =>
        new("dumbbell", why, "", PointsPanel.pointsLeft > 0 ? UIMaster.ShowOwnSkills : ToPractice, isDone: false)
        {
            Ideas = PointsPanel.pointsLeft > 0 ? 0 : PlayerActions.WritingEffort
        };

    private static bool Learns(string skill) => Db.ExecuteScalar<int>($"SELECT {skill} FROM bandmembers WHERE player = true") < 100;
}
