/*
 * Draws one random event for an activity, applies it to the player and returns the entry to show.
 * NewEventDetails leads the way: DrawEvent picks a row, IsHeldBack may refuse it, FillText fills
 * in the words, and then the row is remembered, its attributes applied and the entry built.
 * Filling in the words also changes the game, as it can book a media outlet, shift band chemistry
 * or close a tour, so checks that may refuse a row have to come before it. The activity under way
 * is read from _Item, which may be null.
 */
namespace KEL;

/// <summary>The short events of an activity: a sentence with effects, drawn among those that fit the player.</summary>
public partial class GameManager
{
    /// <summary>
    /// Per tag, as Remember keys its lists by the result of KindOf.
    /// </summary>
    private const int EventsRemembered = 4;

    /// <summary>The words of a text that differ each time.</summary>
    public static string dynamicTextCheck(string text) => DynamicText.Fill(text);

    /// <summary>Draws an event for a tag and applies it. None when no row fits, or when the drawn one is held back.</summary>
    public static EventDetails? NewEventDetails(string tag, bool finalEventSwitch = false,
        bool firstEventSwitch = false, string? MasterParentId = null, string? tString = null)
    {
        // Set before anything can return, so a call that yields no event leaves it true as well;
        // Entry alone turns it off, for a row with an input field.
        subeventCheck = true;
        // A held-back row ends the call without a second draw, so the activity simply passes
        // without an event.
        if (DrawEvent(KindOf(tag), finalEventSwitch, firstEventSwitch) is not { } row || IsHeldBack(row))
            return null;
        if (FillText(row)?.WithPlurals() is not { } text)
            return null;
        // From here on the event counts as told. A Promo row that found no outlet has returned
        // before this and stays as likely to be drawn as before.
        Remember(KindOf(tag), row);
        Attributes.getAttributes(row, false);
        NoteReckless(row);
        // The row that IsHeldBack looks for next time. Rows with a frequency below 1 leave none
        // and so can come up again at once.
        if (row.eventFrequency >= 1)
            Db.Execute("INSERT INTO recentevents (EventId, EventCount) VALUES (?, ?)", row.RecId, row.eventFrequency);
        return Entry(row, text, MasterParentId, tString);
    }

    /// <summary>
    /// Splits recordings by the kind of session, so "Recording" during a "Single from EP" draws
    /// among the "Single" rows. Without an item or with another kind, the tag stays as it is.
    /// </summary>
    private static string KindOf(string tag) => (tag, _Item?.Session?.Kind) switch
    {
        ("Recording", "Single" or "Single from Album" or "Single from EP") => "Single",
        ("Recording", "Album" or "EP" or "Deluxe Album") => "Album",
        _ => tag
    };

    /// <summary>
    /// Keeps the list from oldest to newest without duplicates, which DrawEvent's order depends on.
    /// With [1, 2, 3, 4] told, row 5 gives [2, 3, 4, 5], and row 2 gives [1, 3, 4, 2].
    /// </summary>
    private static void Remember(string tag, RandEvent row)
    {
        var told = Career.toldEvents.GetValueOrDefault(tag) ?? [];
        Career.toldEvents[tag] = [.. told.Where(id => id != row.RecId).TakeLast(EventsRemembered - 1), row.RecId];
    }

    /// <summary>
    /// The order comes from a row's place in the told list: with [7, 3], row 7 has key 0 and row 3
    /// has key 1, while others have NULL, which SQLite sorts first. RANDOM() only decides among
    /// equals, so a told row comes up only when no untold one fits.
    /// </summary>
    private static RandEvent? DrawEvent(string tag, bool final, bool first)
    {
        const string fits = "(tag = ? OR tag2 = ?)";
        // What wasn't told lately comes first, then what lies back furthest.
        var drawn = $" ORDER BY (SELECT key FROM json_each('[{string.Join(',', Career.toldEvents.GetValueOrDefault(tag) ?? [])}]') WHERE value = RecId), RANDOM() LIMIT 1";
        // Final and first events are chosen by tag without a look at popularity or money. If both
        // switches are set, final wins.
        if (final)
        {
            var input = hasRequestedInput ? "inputfield = true" : "(inputfield = false OR inputfield IS NULL)";
            return Catalogue.QueryFirstRecord<RandEvent>($"SELECT * FROM randevents WHERE finalEvent = true AND {fits} AND {input}{drawn}", tag, tag);
        }
        if (first)
            return Catalogue.QueryFirstRecord<RandEvent>($"SELECT * FROM randevents WHERE firstevent = true AND {fits}{drawn}", tag, tag);

        // One condition per region, joined by AND, so the player must be within the row's range in
        // all of them. A NULL bound makes the comparison NULL and shuts the row out, unlike
        // minMoney, where NULL means no limit.
        var windows = Regions.Codes.Select(code => $"? BETWEEN minPop{Suffix(code)} AND MaxPop{Suffix(code)}");
        // The order must match the question marks in the query: the tag twice, the popularity by
        // region code, the money, then the interview and performance tasks.
        object?[] values = [tag, tag, .. Regions.Codes.Select(code => (object?)Attributes.PopularityIn(code)), Attributes.money,
            Attributes.hasTask("arrange_interviews"), Attributes.hasTask("book_performances")];
        return Catalogue.QueryFirstRecord<RandEvent>($"""
            SELECT * FROM randevents
            WHERE COALESCE(firstevent, false) = false AND COALESCE(finalEvent, false) = false AND {fits}
                AND {string.Join(" AND ", windows)} AND (minMoney IS NULL OR ? >= minMoney)
                AND (tag <> 'Promo' OR actionCategory = 'Interview' AND ? OR actionCategory = 'Performance' AND ?){drawn}
            """, values);

        static string Suffix(string code) => code == "Local" ? "" : code;
    }

    /// <summary>A row rests for some weeks after it came up, and some rows wait until others have had their time.</summary>
    private static bool IsHeldBack(RandEvent row)
    {
        // A chemistry change needs a band; test it before the row has changed anything.
        if (row.chemistry != 0 && Attributes.memberCount < 2)
            return true;
        // Such rows were never entered in recentevents, and they skip the wait for popularity rows
        // below, too.
        if (row.eventFrequency < 1)
            return false;
        if (Db.ExecuteScalar<int>("SELECT COUNT(*) FROM recentevents WHERE EventId = ?", row.RecId) > 0)
            return true;
        // Rows with popularityTag wait for any event with a count of 4 or more, not just for
        // themselves.
        return row.popularityTag && Db.ExecuteScalar<int>("SELECT COUNT(*) FROM recentevents WHERE EventCount >= 4") > 0;
    }

    /// <summary>The event's words; none when there is nobody to tell of. Nothing has changed for the player by then.</summary>
    private static string? FillText(RandEvent row)
    {
        // The booking is kept in tempBooking for the "Promo" case below. This has to come before
        // ChangeChemistry, or a refused event would already have changed the band.
        if (row.tag == "Promo" && (tempBooking = Media.FindEligibleMediaOutlet(row)) is null)
        {
            Log.Info("No Media Outlet Found");
            return null;
        }
        var text = dynamicTextCheck(row.eventText ?? "").Replace("[money]", row.tVar.ToString());
        text = ChangeChemistry(row, text);
        var path = _Item?.Path ?? new();
        var length = (_Item?.tVar ?? 0).ToString();
        switch (row.tag)
        {
            case "Promo": return text.Replace("[media]", $"<color={Tone.Name}>{tempBooking!.media!.media}</color>").Replace("[loc]", tempBooking.mediaLocation);
            case "Holiday": return text.Replace("[weeks]", length).Replace("[destination]", path.Choice);
            case "Prepare Tour": return text.Replace("[weeks]", length);
            case "Conclude Tour" or "Old Songs":
                if (path.SecondChoice == "Bars & Clubs")
                    NoteClubTour();
                return text.Replace("[venues]", path.SecondChoice).Replace("[area]", path.Choice);
            case "Conclude Tour v2" or "Empty Halls": return CloseTour(text);
            default: return text;
        }
    }

    /// <summary>The running tour is over; of an unknown one the oldest that is open.</summary>
    private static string CloseTour(string text)
    {
        // The comparison gives 1 for the item's own tour and 0 for others: with 3, 5 and 8 open
        // and TourId 5, tour 5 is taken. With no item it is NULL throughout, and the lowest RecId,
        // 3, wins.
        if (Db.QueryFirstRecord<Tours>("SELECT * FROM tours WHERE PastTour = false ORDER BY RecId = ? DESC, RecId LIMIT 1", _Item?.TourId) is not { } tour)
            return text;
        Db.Execute("UPDATE tours SET GeneralOn = false, PastTour = true WHERE RecId = ?", tour.RecId);
        if (tour.VenueSize == 0)
            NoteClubTour();
        return text.Replace("[venues]", TourNames.Of(TourNames.Sizes, tour.VenueSize)).Replace("[area]", PlayerActions.getTourLocation(tour.Location));
    }

    /// <summary>
    /// Works in two steps that don't exclude each other: a random bandmate for rows with
    /// bandmember, then the whole band or just the player. The names are filled in during the first
    /// step, as only there is it known who was picked.
    /// </summary>
    private static string ChangeChemistry(RandEvent row, string text)
    {
        if (row.chemistry == 0)
            return text;
        var members = Db.Query<BandMembers>("SELECT * FROM bandmembers");
        if (row.bandmember && members.Where(member => !member.player).ToList() is { Count: > 0 } mates)
        {
            var mate = mates[Rand.Int(0, mates.Count)];
            Attributes.AddToChemistry(row.chemistry, mate);
            text = text.Replace("[bandmate]", mate.name).Replace("[heshe]", mate.gender == "Male" ? "he" : "she");
        }
        // && binds tighter than ||, so band takes in everybody, while player alone takes in only
        // the player's own row.
        foreach (var member in members.Where(member => row.band || row.player && member.player))
            Attributes.AddToChemistry(row.chemistry, member);
        return text;
    }

    /// <summary>
    /// 56 days are eight weeks and 14 are two, and the longer tour earns both: 60 days set both
    /// flags, 20 days only the second.
    /// </summary>
    private static void NoteClubTour()
    {
        if (_Item is not { } item)
            return;
        if (item.DaysToIncrease >= 56)
            AchievementManager.playerStats.hasCompletedBarsAndClubsEightWeeks = true;
        if (item.DaysToIncrease >= 14)
            AchievementManager.playerStats.hasCompletedBarsAndClubsTwoWeeks = true;
    }

    /// <summary>
    /// The event is recorded even when public opinions are turned off; only the opinion itself
    /// depends on the setting and on IsOpinionActive.
    /// </summary>
    private static void NoteReckless(RandEvent row)
    {
        if (row.opinionTag != "Reckless Driver")
            return;
        PublicOpinionsManager.opinionData.recklessDriverEvents.Add(new RecklessDriverEvent(weekTotal));
        if (GameManagerAdvancedSettings.ArePublicOpinionsEnabled && PublicOpinionsManager.IsOpinionActive<RecklessDriverOpinion>())
            PublicOpinionsManager.AddOpinion(new RecklessDriverOpinion());
    }

    /// <summary>
    /// A subevent returns before the input field is looked at, so it leaves subeventCheck and subid
    /// alone. Without a parent it becomes its own parent under row.name.
    /// </summary>
    private static EventDetails? Entry(RandEvent row, string text, string? parent, string? payload)
    {
        var entry = new EventDetails { eventText = text, eventTitle = "Event", eventCategory = "Random Event" };
        if (row.subevent)
        {
            entry.requiresInput = true;
            entry.subId = row.name;
            entry.parentTag = row.tag;
            entry.parentId = parent ?? row.name;
            entry.tString = payload;
            return entry;
        }
        if (!row.inputfield)
            return entry;
        subeventCheck = false;
        subid = row.name;
        entry.requiresInput = true;
        entry.eventCategory = row.tag switch { "Album" => "New Record", "Demo" => "New Demo", _ => "New Song" };
        return entry;
    }
}
