namespace KEL;

public static partial class DavevErizezuvControversyEvents
{
    /// <summary>What goes wrong with a guest.</summary>
    private static readonly ControversyEventDefinition[] guestIncidents =
    [
        new("guest-camera-gesture", "The Guest Finds The Camera", GuestBackground, GuestLiveIncidentFlag,
            "[GuestArtist] is only supposed to enter for eight bars, hit the chorus, wave to the stadium, and leave before anyone in the broadcast truck has time to get nervous.\n\nInstead, they find the main camera, grin like they have been waiting all week, and make a gesture that sends three producers lunging toward the delay button.\n\nThe delay button loses.",
            [
                Option("Laugh it off on stage", "Roll with it", "Keep the energy up, keep the song moving, and treat it as part of the show.", 75, new()
                {
                    happiness = 10, usPop = 18,
                    FollowUpText = "You laugh through the next line and keep the song moving. It is probably the right performance choice, though the league office does not look entertained in the replay.\n\nBy the time the set ends, the guest's gesture has more edits than your closing number.",
                    VedizaUserName = "delaybuttondown", VedizaPost = "that guest spot was eight bars and a federal incident",
                }, new()
                {
                    usPop = -22, happiness = -10,
                    FollowUpText = "You laugh, the crowd laughs, and the screenshot of you laughing becomes Exhibit A in the case that you endorsed the whole thing. Context is a luxury live television does not sell.\n\nThe league's post-show email contains the phrase \"shared standards.\" Twice.",
                    VedizaUserName = "nplsideline", VedizaPost = "[Artist] laughing at it on camera is going to age like the milk in the broadcast truck fridge",
                }),
                Option("Distance yourself after the show", "Clean separation", "State plainly that the gesture was not planned and not yours to defend.", 70, new()
                {
                    usPop = 15, happiness = 10,
                    FollowUpText = "Your statement is short, calm, and surgical: the moment was unplanned, the show was bigger than it, you wish them well. The league reads it as accountability. The press reads it as a wrap on the story.\n\nSomewhere, [GuestArtist] reads it too. Their next post is just a salute emoji. You elect not to interpret it.",
                    VedizaUserName = "midfieldmess", VedizaPost = "not [GuestArtist] speedrunning a league apology during [Artist]'s biggest night",
                }, new()
                {
                    happiness = -15, usPop = -18,
                    FollowUpText = "The distancing reads colder than you wrote it. Fans of the guest decide you fed a friend to the league to save a sponsorship, and they are not quiet people.\n\nThe gesture is forgotten in a week. The statement is not.",
                    VedizaUserName = "fortysecondfan", VedizaPost = "the gesture was wild but [Artist]'s statement said \"i have never met this person\" energy and they shared a STAGE",
                }),
                Option("Defend the guest", "Public defiance", "Back them completely. Live TV is alive, and that was the point of inviting them.", 45, new()
                {
                    usPop = 30, happiness = 18,
                    FollowUpText = "\"I booked them because they are alive on camera. That is what alive looks like.\" The quote travels further than the gesture did. The league hates it. The fans frame it.\n\nLoyalty, it turns out, is a brand strategy that cannot be purchased after the fact.",
                    VedizaUserName = "bureauofauthenticity", VedizaPost = "[Artist] defending [GuestArtist] with their whole chest. the loyalty leaderboard has a new number one",
                }, new()
                {
                    usPop = -32, happiness = -12,
                    FollowUpText = "The defense binds you to the gesture permanently. Every follow-up story now uses your name in the headline and the guest's in the third paragraph, which is exactly backwards from a liability standpoint.\n\nSponsors begin asking your manager hypothetical questions that are not hypothetical.",
                    VedizaUserName = "nplsideline", VedizaPost = "the league office is typing with both index fingers rn",
                }),
                Option("Pretend you did not see it", "Plausible deniability", "You were mid-choreography. You saw nothing. You continue to have seen nothing.", 85, new()
                {
                    usPop = 12, happiness = 10,
                    FollowUpText = "\"I was on my mark for the key change\" is, conveniently, completely true. Every camera angle confirms you were facing the other way, and your publicist makes sure every editor knows it.\n\nThe story stays the guest's story. You appear in it only as scenery, which on this particular night is the best possible billing.",
                    VedizaUserName = "halftimewideshot", VedizaPost = "[Artist] really was just vibing on the other side of the stage while history happened behind them",
                }, new()
                {
                    usPop = -20, happiness = -10,
                    FollowUpText = "A fan camera surfaces showing you looking directly at the gesture, in focus, for a full second and a half. The clip is titled \"they saw it.\" It has subtitles in nine languages.\n\nSeeing something is not a crime. Saying you did not is funnier, and the internet prefers funny.",
                    VedizaUserName = "replayloopz", VedizaPost = "\"i didn't see it\" the fancam says otherwise bestie. the fancam ALWAYS says otherwise",
                }),
            ]),
        new("cameo-too-loud", "The Cameo Gets Too Loud", GuestBackground, GuestLiveIncidentFlag,
            "The guest entrance works. Maybe too well.\n\nThe stadium jumps before your next line, the broadcast cuts to crowd shots like it has found the real story, and by the time you return to center stage, the halftime show feels less like your set and more like a very expensive introduction for [GuestArtist].\n\nYou have about four bars to decide whose night this is.",
            [
                Option("Lean into the duet", "Share the moment", "Give them the spotlight and turn the closing number into a genuine two-hander.", 80, new()
                {
                    usPop = 24, happiness = 10,
                    FollowUpText = "You lean into the duet and let the crowd have the moment. It means sharing the headline, but it also keeps the performance from turning into a tug-of-war on live television.\n\nZerorizi is already calling it less of a solo triumph and more of a very useful co-sign.",
                    VedizaUserName = "fortysecondfan", VedizaPost = "[GuestArtist] came out for 42 seconds and changed the weather in that stadium",
                }, new()
                {
                    happiness = -14, usPop = -10,
                    FollowUpText = "You share the stage gracefully, and the broadcast repays you by ending the show on a close-up of the guest. The recap headlines lead with their name. Yours appears after the word \"with.\"\n\nIt was the right call. That is a separate question from whether it feels good.",
                    VedizaUserName = "midfieldmess", VedizaPost = "calling it now, the halftime headliner was technically [Artist] but spiritually it was [GuestArtist]",
                }),
                Option("Take the spotlight back", "Reclaim the stage", "Cut the runway short and remind eighty million people whose name is on the show.", 45, new()
                {
                    usPop = 30, live = 15, happiness = 18,
                    FollowUpText = "You step downstage, take the high note you usually save for tour finales, and the stadium flips back to you like a switch was thrown. It is the kind of moment that gets called \"a reminder\" by people who write about music for a living.\n\nThe guest grins and gives you the stage. Replay clips show both things, in that order, which is everything.",
                    VedizaUserName = "stadiumnachos", VedizaPost = "[GuestArtist] tried to take the wheel and [Artist] said this is MY car. that note was a restraining order",
                }, new()
                {
                    usPop = -32, live = -14, happiness = -18,
                    FollowUpText = "The note does not land clean, the cutoff reads petty, and the broadcast catches a flicker of confusion on the guest's face that becomes the night's defining image.\n\nNow the story is not \"great cameo\" or \"great show.\" It is \"what happened between them,\" and that story writes itself for weeks without your input.",
                    VedizaUserName = "replayloopz", VedizaPost = "the camera caught [GuestArtist]'s face when their mic dipped and i will be studying this footage like film school",
                }),
                Option("Cut their second cue", "Quiet control", "Signal the booth to drop the guest's planned return in the encore.", 60, new()
                {
                    happiness = 10, usPop = 12,
                    FollowUpText = "The booth kills the second cue and the encore stays yours. The broadcast reads it as pacing. The guest's team reads it correctly, but quietly, because there is nothing concrete to point at.\n\nThe show ends with your name in the sky in fireworks, the way the contract intended.",
                    VedizaUserName = "halftimewideshot", VedizaPost = "kinda thought [GuestArtist] was coming back for the encore but the fireworks budget said otherwise",
                }, new()
                {
                    usPop = -30, happiness = -18,
                    FollowUpText = "A production sheet with the guest's crossed-out second cue leaks within the hour, because everything leaks, always, forever. The word \"insecure\" starts appearing in posts with alarming agreement.\n\nThe guest says nothing publicly, which somehow says the most.",
                    VedizaUserName = "cameratruckleaks", VedizaPost = "the leaked run sheet has [GuestArtist]'s encore cue crossed out in pen. PEN. someone was mad mad",
                }),
                Option("Praise them after the show", "Gracious headline", "Let the night breathe, then publicly celebrate the guest as your invited moment.", 90, new()
                {
                    happiness = 10, usPop = 18,
                    FollowUpText = "Your post goes up before the stadium empties: their photo, your caption, full credit for the loudest forty seconds of the night. Choosing to share the win retroactively makes it look planned, which makes it look generous, which makes it look like power.\n\nZerorizi frames the show as a masterclass in booking. You will take it.",
                    VedizaUserName = "bureauofauthenticity", VedizaPost = "[Artist] posting [GuestArtist]'s highlight from their own halftime show is the most secure behavior ever displayed on this app",
                }, new()
                {
                    live = -16, usPop = -10, happiness = -10,
                    FollowUpText = "The post is gracious, well-written, and completely drowned out by the guest's own victory lap, which includes a vlog, a merch drop, and an acoustic version of your chorus.\n\nNothing bad happens. That is the problem. Nothing happens at all, and the night quietly files itself under their name.",
                    VedizaUserName = "fortysecondfan", VedizaPost = "[GuestArtist] dropped halftime merch before [Artist]'s post even loaded. the speed of an upstager is unmatched",
                }),
            ]),
    ];
}
