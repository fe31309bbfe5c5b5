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
        _ => ToSpendPoints() ?? ToHelpfulRecord() ?? ToInterviews() ?? ToHelpfulGigs(popularity) ?? ToHelpfulVideo() ?? ToHelpfulSong()
    };

    private static Step? ToSpendPoints() =>
        PointsPanel.pointsLeft >= ManyPoints && (Learns("lyrics") || Learns("melody")) ? ToLearn("XP makes your songs better.") : null;

    private static Step? ToHelpfulRecord() => DoRecordsHelp ? ToRelease()?.Because("Records help") : null;

    /// <summary>A manager is paid for them anyway. Whoever is too worn out for a good one is better not seen.</summary>
    private static Step? ToInterviews() => Attributes.hasManager() && NextInterview is null && MediaPromotion.IsFit && MediaAdapter.Offers().Count > 0
            ? To("Interviews help: book some with your manager.", () => Show.ShowManagerHub("Media")) : null;

    private static Step? ToHelpfulGigs(float popularity) => !IsTimeForGigs ? null
        : popularity < Gigs.KnownFrom ? ToGigs(there => $"Gigs{there} help: play for two weeks.")
        : NextTour is null ? ToGigs(there => $"Booked tours{there} help.") with { Open = Way("Go on Tour") }
        : null;

    private static Step? ToHelpfulVideo() =>
        Turn % 8 == 2 && DoRecordsHelp && HasSingleToFilm() && !ToFilm.IsDear ? ToFilm with { Text = "A video helps." } : null;

    private static Step ToHelpfulSong() => DoRecordsHelp ? ToNextSong(OwnWork.Read()).Because("Records help") : ToNextSong(OwnWork.Read());

    /// <summary>Not with a label that sells them only where fame doesn't count.</summary>
    private static bool DoRecordsHelp => !RecordDeal.Current().IsBesideCareer;

    /// <summary>Every other time the studio comes first, where records help: with a week of rest after each tour that is two turns of four.</summary>
    private static bool IsTimeForGigs => (Turn / 2 % 2 == 0 || !DoRecordsHelp) && !Repertoire.IsWorn && ToPlay.IsPossible;

    /// <summary>Gigs go better for good with something to sing into. None for whoever has bought it, or needs the money for the week's bills.</summary>
    private static Step? ToEquip()
    {
        if (SaveCharacter.OfPlayer is not { StageGear: "" }
            || Catalogue.Query<ShopItems>("SELECT * FROM ShopItems WHERE Category = 'Instrument' ORDER BY BaseCost") is not [var gear, ..] instruments
            || !Attributes.CanPay(gear.BaseCost + Bills.In(1))
            || Db.Query<string>("SELECT ItemTitle FROM Inventory").Exists(owned => instruments.Exists(item => item.ItemTitle == owned)))
        {
            return null;
        }
        return new("microphone", $"Buy {gear.ItemTitle!.ToLowerInvariant().WithArticle()}, ${gear.BaseCost:N0}: better gigs", "",
            UIMaster.ShowInstruments, isDone: false);
    }

    /// <summary>Points are spent first, then earned.</summary>
    private static Step ToLearn(string why) =>
        new("dumbbell", why, "", PointsPanel.pointsLeft > 0 ? UIMaster.ShowOwnSkills : XamlManager.NavigateToActivities, isDone: false)
        {
            Ideas = PointsPanel.pointsLeft > 0 ? 0 : PlayerActions.WritingEffort
        };

    private static bool Learns(string skill) => Db.ExecuteScalar<int>($"SELECT {skill} FROM bandmembers WHERE player = true") < 100;
}
