/*
 * Carries out the player's booked interviews and performances and works out what they bring.
 * Appear looks up the outlet and the kind of action, rates the show from the player's meters,
 * picks a fitting reaction, and only then charges health and happiness and passes the rating to
 * TakeEffect for popularity, hype and followers. A failed lookup ends it early with an empty text.
 * RenameBookings has to run before old bookings are played, because actions are found by name.
 * IsFit uses the same rating to tell whether an interview would succeed now.
 */
namespace KEL;

/// <summary>Interviews and performances in the media.</summary>
internal static class MediaPromotion
{
    /// <summary>From this rating on an appearance counts as a success.</summary>
    internal const float GoodShow = 50;

    /// <summary>How many may follow afterwards, by the outlet's popularity: in Latin America, and in any other region.</summary>
    private static readonly (int Popularity, (int From, int Below) Local, (int From, int Below) Elsewhere)[] newFollowers =
    [
        (75, (2_500, 5_000), (5_000, 20_000)),
        (50, (1_000, 2_500), (2_500, 10_000)),
        (25, (500, 1_000), (1_250, 5_000)),
        (int.MinValue, (100, 500), (250, 1_000)),
    ];

    /// <summary>What appearances were once called, and are called now: they are found by their names.</summary>
    private static readonly (string Before, string Now)[] renamed =
    [
        ("Breakfast Sofa Chat", "Sofa Chat"), ("Saturday Night Slot", "Live Studio Song"), ("Late-Night Armchair", "The Big Armchair"),
        ("Prime-Time Special", "Hour-Long Special"), ("Ten Minutes at Dawn", "Ten Minutes on Air"), ("Lunchtime Acoustic Slot", "Acoustic Slot"),
    ];

    /// <summary>Gives today's names to what was booked in an earlier version of the game.</summary>
    public static void RenameBookings()
    {
        // Running this again does no harm: a renamed row no longer matches ?1, and none of the new
        // names is also an old one. A new pair should keep to that. REPLACE changes just the part
        // of EventName that holds the old name and leaves the rest as it was.
        foreach (var (before, now) in renamed)
            Db.Execute("UPDATE CalendarEvents SET EventType = ?2, EventName = REPLACE(EventName, ?1, ?2) WHERE EventType = ?1 AND ThirdPartyType = 'Media'", before, now);
    }

    /// <summary>Plays an appearance that was booked for today.</summary>
    /// <returns>What people say about it; empty when there was nothing to see.</returns>
    public static string Appear(CalendarEvent mData, out MediaAction? mediaAction, out MediaOutlets? tData, out float performanceRating)
    {
        (mediaAction, performanceRating) = (null, 0);
        tData = Catalogue.QueryFirstRecord<MediaOutlets>("SELECT * FROM media WHERE id = ?", mData.ThirdPartyID);
        if (tData is null)
        {
            Log.Info("Bug found with " + mData.EventName);
            return "";
        }
        // EventType must equal the Action column exactly, which is why a renamed action needs an
        // entry in the list of renamed ones.
        mediaAction = Catalogue.QueryFirstRecord<MediaAction>("SELECT * FROM MediaActions WHERE Action = ?", mData.EventType);
        if (mediaAction is null)
        {
            Log.Warn("Bug found with " + mData.EventType);
            return "";
        }

        // Rated before the appearance takes its toll below, so the lost health and happiness don't
        // lower its own rating.
        performanceRating = ShowRating(mediaAction);
        Log.Info($"showRating: {performanceRating} for event {mData.EventType}");
        // Both ends of a row's range count. The rating can be a fraction, and one that falls into
        // no range gives null.
        var reaction = Catalogue.ExecuteScalar<string>(
            "SELECT eventText FROM vediza WHERE actionCategory = ? AND mediumCategory = ? AND ? BETWEEN minRating AND maxRating ORDER BY RANDOM() LIMIT 1",
            mediaAction.CoreAction, tData.medium, performanceRating);
        // Nothing has been charged yet and the booking is not completed, but the out values are
        // already set. A caller has to go by the empty text, not by a null action.
        if (reaction is null)
            return "";

        (GameManager.promoActive, GameManager.promoTrigger, GameManager.promoid) = (false, 0, "");
        Attributes.AddToHealth(-1);
        Attributes.AddToHappiness(-1);
        var followers = TakeEffect(tData, performanceRating);
        CalendarService.OnManagerActionCompleted(mData.ManagerLogID);
        var message = PlayerActions.PlayerMessageReturn(reaction
            .Replace("[magazine]", $"<color={Tone.Name}>{tData.media}</color>").Replace("[media]", $"<color={Tone.Name}>{tData.media}</color>")
            .Replace("[radio show]", $"<color={Tone.Name}>{tData.media}</color>").Replace("[show]", $"<color={Tone.Name}>{tData.media}</color>"));
        // The "or" joins patterns, so the tour test covers all three media: on tour no photo is
        // changed.
        if (!GameManager.tourActive && tData.medium is "Radio" or "TV" or "Magazine")
            PlayerActions.SetLocationPhoto(tData.medium);
        StatsHooks.Tell(new MediaAppearance(message, mediaAction.Action ?? "", mData.EventName ?? "",
            mData.EventType ?? "", tData.media ?? "", performanceRating, followers));
        return message;
    }

    /// <summary>An interview would go well today.</summary>
    internal static bool IsFit => ShowRating(new() { CoreAction = "Interview", CoreWeight = 1 }) >= GoodShow;

    /// <summary>Talkers need their wits, players their talent.</summary>
    private static float ShowRating(MediaAction action)
    {
        // The first number scales the action's CoreWeight into the share of talent. The other two
        // weigh health, happiness and creativity; with health and happiness sharing one weight,
        // they add up to 1 in each case.
        var (talent, shape, creativity) = action.CoreAction switch
        {
            "Interview" => (0.2f, 0.375f, 0.25f),
            "Performance" => (0.5f, 0.4f, 0.2f),
            _ => (0.4f, 1 / 3f, 1 / 3f)
        };
        // A performance with a CoreWeight of 2 reaches 1, where talent alone decides. Above 1 the
        // other meters would count against the player.
        var weight = action.CoreWeight * talent;
        var rest = shape * Attributes.health + shape * Attributes.happiness + creativity * Attributes.UsableCreativity;
        // An interview with CoreWeight 1, talent 50, health and happiness 80 and creativity 40 has
        // a rest of 30 + 30 + 10 = 70, so 0.2 * 50 + 0.8 * 70 = 66 before the band's chemistry is
        // multiplied in.
        return Math.Clamp(Attributes.BandChemistry() * (weight * Attributes.talent + (1 - weight) * rest), 0, 100);
    }

    /// <returns>How many follow the player since.</returns>
    private static float TakeEffect(MediaOutlets outlet, float rating)
    {
        // The cast drops the fraction: a rating of 65 at an outlet of popularity 80 gives 0.65 * 8
        // = 5.2, so 5.
        var most = (int)(rating / 100 * (outlet.popularity / 10));
        var least = rating < GoodShow ? -3 : 1;
        if (rating >= GoodShow)
        {
            AchievementManager.playerStats.hasSuccessfulMediaAppearance = true;
            // The added 1 gives the highest value a fair chance, since the cast cuts off the
            // fraction: with most at 5, a draw of 5.7 becomes 5.
            Attributes.AddArtistHype(null, (int)Rand.Real(0, most + 1));
        }
        if (Regions.Code(outlet.location) is not { } region)
        {
            Log.Warn("Error with location " + outlet.location);
            return 0;
        }
        // The bounds can come in reverse: a good show of 60 at an outlet of popularity 10 has most
        // 0 and least 1.
        var change = Rand.Real(Math.Min(least, most), Math.Max(least, most));
        // Takes the first row that fits, so the rows must stay in falling order: popularity 60
        // lands in the row of 50. The int.MinValue row catches the rest, so First finds one.
        var band = newFollowers.First(row => outlet.popularity >= row.Popularity);
        var (from, below) = region == "Local" ? band.Local : band.Elsewhere;
        Attributes.AddToPopularity(outlet.location, change);
        // The rating plays no part here, so a poor show draws from the same range. FollowerGain is
        // 0 while follower gain is paused, which cancels the draw.
        var followers = Attributes.AddToCoreFollowers(outlet.location, Rand.Int(from, below) * PublicOpinionsManager.FollowerGain());
        Log.Info($"Pop increase in {outlet.location} {change} points. Min was {least} Max was {most}");
        return followers;
    }
}
