namespace KEL;

/// <summary>What is whispered before the big game, and who posts it.</summary>
internal sealed record RumorCopy(string Signal, string Role, string Headline, string User, string Message, string Body)
{
    public static readonly RumorCopy[] All =
    [
        new("ScoutAttendance", "Attendee", "League Scouts Spotted Around [Artist]", "Halftime Watch",
            "NPL scout types at another [Artist] stop. That's not a coincidence anymore. #DavevErizezuv",
            "It started as a one-off sighting and turned into a pattern: NPL-credentialed scouts keep appearing at [Artist]'s shows and industry stops. Nobody is confirming anything, but league people don't spend evenings out by accident, especially [When].\n\nThe usual read is simple - somebody upstairs is building a file. Whether that file says 'invite them to the building' or 'keep watching' is the part no one will say out loud."),
        new("SponsorWatch", "Attendee", "Broadcast Sponsors Quietly Tracking [Artist]", "League Insider",
            "Hearing [Artist] is on a sponsor research short list for the Derid Odudazer cycle. Spreadsheet fame is still fame.",
            "Sponsor research teams have a short list of artists they model before every Zezev Ivezozev Izurided Irar cycle, and word is [Artist] is on it this year. The metrics they care about are unglamorous - sentiment stability, brand safety, reach curves - but landing in that spreadsheet is how attendee credentials and suite seats start happening.\n\nNothing about this guarantees an invite. It does mean the commercial side of the league knows the name."),
        new("VedizaSentiment", "GuestPerformer", "Vediza Wants [Artist] In The Halftime Conversation", "The Chat",
            "The halftime guest threads keep coming back to [Artist] and honestly... it makes sense. #DavevErizezuv",
            "Halftime speculation season is open on Vediza, and [Artist]'s name keeps surfacing in the guest-slot threads. Producers insist they don't book off social noise, but every veteran of this process says the same thing: the shortlist meetings always start with what the timeline is already saying.\n\n[Artist]'s camp has not commented, which is exactly what a camp that wants the call would do."),
        new("GuestCircling", "GuestPerformer", "[Artist] Linked To [Headliner]'s Halftime Plans", "League Insider",
            "Hearing [Artist] has come up in [Headliner]'s halftime planning conversations. Floated isn't booked. But floated is something.",
            "Halftime headliners build their guest lists early and quietly, and the quiet part is leaking: people around [Headliner]'s camp have floated [Artist] as a name in the room. Guest slots at this scale are equal parts chemistry, genre math, and politics, so a floated name is a long way from a booked cameo.\n\nStill - names that get floated are names that got discussed."),
        new("ProducerShortlist", "Headliner", "[Artist] Reportedly On Halftime Producers' Shortlist", "Halftime Watch",
            "Producer shortlist talk now includes [Artist]. That list gets very short, very fast. #DavevErizezuv",
            "The halftime show's production team runs a living shortlist all year, and sources say [Artist] is on the current version of it. The criteria are brutal: catalog depth, broadcast trust, league relationship, and whether a stadium full of football fans will stay in their seats.\n\nShortlists shrink fast [When]. The next few weeks of [Artist]'s public profile will decide whether the name stays on the page or gets the call."),
        new("BroadcastBuzz", "Headliner", "Broadcast Side Warming To A [Artist] Halftime", "League Insider",
            "Broadcast planners have run the [Artist] halftime scenario more than once, I'm told. The machine is thinking about it.",
            "Before any halftime offer goes out, the broadcast side runs the numbers: demo reach, replay value, sponsor fit. Word is [Artist] has come up in those modeling sessions more than once this cycle.\n\nBroadcast enthusiasm doesn't book the slot - the league relationship does. But when the people who sell the airtime start rehearsing your highlight package, the building is paying attention."),
    ];
}
