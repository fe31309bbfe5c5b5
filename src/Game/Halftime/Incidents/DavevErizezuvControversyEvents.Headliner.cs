namespace KEL;

public static partial class DavevErizezuvControversyEvents
{
    /// <summary>What goes wrong with the headliner.</summary>
    private static readonly ControversyEventDefinition[] headlinerIncidents =
    [
        new("costume-reveal-misfire", "Finale Costume Misfire", HeadlinerBackground, HeadlinerPostShowIncidentFlag,
            "The halftime finale is built around a fast costume reveal, a close-up camera push, and the kind of dramatic pause that makes producers whisper into headsets like they personally invented television.\n\nThe reveal happens. The clasp does not.\n\nFor one frozen second, nobody in the stadium seems sure whether they witnessed a bold creative choice, a technical mistake, or the beginning of several very expensive phone calls.",
            [
                Option("Keep performing", "Professional control", "Finish the finale like nothing happened and let the show carry the story.", 80, new()
                {
                    happiness = 12, usPop = 15,
                    FollowUpText = "You keep moving through the finale as if nothing happened, which is either professionalism or panic with choreography. The broadcast tries to cut wide, but the clip is already moving through Vediza before the fireworks finish.\n\nBy morning, half the audience is calling it a disaster and the other half is claiming it was the only honest thing on television.",
                    VedizaUserName = "delaybuttondown", VedizaPost = "i know [Artist]'s stylist is somewhere pretending their phone died rn",
                }, new()
                {
                    happiness = -12, usPop = -22,
                    FollowUpText = "You keep performing, but the cameras keep finding the clasp. Every cutaway lands a half-second too late, which on live television is roughly a decade.\n\nThe finale ends on time. The conversation about it does not.",
                    VedizaUserName = "halftimewideshot", VedizaPost = "the wide shot is doing more damage control than [Artist]'s whole team rn",
                }),
                Option("Cut to blackout", "Damage control", "Kill the lights, end the number early, and protect the broadcast.", 90, new()
                {
                    happiness = 10, usPop = -10, live = -15,
                    FollowUpText = "The stage goes dark two bars early and the broadcast cuts to a blimp shot of the stadium, which is television code for \"we will discuss this internally.\"\n\nThe replay value dies in the dark, but the league office sends a message that uses the word \"appreciate\" twice. From them, that is practically flowers.",
                    VedizaUserName = "stadiumnachos", VedizaPost = "they really hit the off switch on the whole halftime show like a fuse blew. live tv is so fragile",
                }, new()
                {
                    live = -25, usPop = -24,
                    FollowUpText = "The blackout reads less like stagecraft and more like a power outage with a publicist. The finale never lands, and the last thing eighty million people see is a confused pyro tech holding an unlit torch.\n\nNobody is angry, exactly. They are just asking what happened, loudly, everywhere, at once.",
                    VedizaUserName = "confettiaudit", VedizaPost = "we waited 20 minutes of football for [Artist] to perform 80% of a show. where is the rest. i paid for nachos",
                }),
                Option("Blame the wardrobe team", "Blame shift", "Put out a statement pinning the misfire on a costume malfunction by staff.", 50, new()
                {
                    happiness = 10, usPop = -12,
                    FollowUpText = "The statement goes out before midnight: a technical garment failure, fully outside the performance's creative intent. It is bloodless enough to work, and most outlets run it without a second paragraph.\n\nYour stylist posts a single gray heart on Vediza and turns off replies. You decide not to think about that for a while.",
                    VedizaUserName = "nplsideline", VedizaPost = "statement says \"garment failure\" like the garment acted alone. ok",
                }, new()
                {
                    usPop = -30, happiness = -20,
                    FollowUpText = "The statement lands wrong. Within an hour, Vediza has decided the real story is a superstar throwing a wardrobe assistant under a parade float on the biggest night in television.\n\nBy morning there is a fan edit of the clasp set to sad piano music, posted in solidarity with \"the team.\" It has more views than your last single.",
                    VedizaUserName = "fortysecondfan", VedizaPost = "not [Artist] blaming the one person backstage who definitely warned them about that clasp",
                }),
                Option("Call it intentional art", "Viral gamble", "Claim the misfire was the point. Commit completely. There is no halfway here.", 35, new()
                {
                    usPop = 35, creativity = 30, happiness = 18,
                    FollowUpText = "You tell the first microphone you see that the reveal was \"about the gap between what we plan and what we are,\" and somehow you say it with a straight face.\n\nIt should not work. It works. Two art critics defend the moment in long essays, a fashion house calls your team, and the clip is reborn as a statement piece. Live television remains undefeated.",
                    VedizaUserName = "bureauofauthenticity", VedizaPost = "i came for halftime and left with a media studies degree. the clasp WAS the performance",
                }, new()
                {
                    usPop = -35, creativity = -10, happiness = -15, pubOpModifier = "Clown",
                    FollowUpText = "You call it intentional. The internet calls it the funniest thing anyone has said all year. A frame-by-frame breakdown of your face at the exact moment of the misfire becomes the most shared image of the week, captioned simply: \"intentional.\"\n\nLate night does four jokes. Your own label does one, internally, in a meeting you were not invited to.",
                    VedizaUserName = "replayloopz", VedizaPost = "\"it was intentional art\" babe we have the audio of someone screaming THE CLASP into a headset",
                }),
            ]),
        new("statement-tableau", "The Tableau", HeadlinerBackground, HeadlinerLiveIncidentFlag,
            "Halfway through the set, the dancers lock into formation around you. The camera pulls high, the lights sharpen, and suddenly the stage picture is not just a stage picture anymore.\n\nIt is a statement.\n\nNobody in the production meeting used that word, at least not where the league could hear it, but everyone watching understands the point at the exact same time.",
            [
                Option("Stand by the message", "Public conviction", "Own the staging in your post-show comments and accept whatever follows.", 50, new()
                {
                    usPop = 25, creativity = 18, happiness = 16,
                    FollowUpText = "You stand by the staging in your post-show comments, calling it part of the performance's meaning rather than a hidden stunt.\n\nThe answer does not calm anyone down, but it does make the conversation feel like it belongs to you instead of to the angriest panel show on the schedule.",
                    VedizaUserName = "midfieldmess", VedizaPost = "people asking music to have no meaning again. very normal. very fun.",
                }, new()
                {
                    usPop = -30, happiness = -18,
                    FollowUpText = "You stand by it, and the backlash arrives with the efficiency of a thing that was already loaded. Sponsors ask careful questions. A morning show books two guests specifically to disagree about you.\n\nYour team keeps saying \"the right people get it.\" The right people, unfortunately, are not the ones calling the league office.",
                    VedizaUserName = "nplsideline", VedizaPost = "the league office is typing with both index fingers rn",
                }),
                Option("Say the art speaks for itself", "Elegant deflection", "Decline to explain. Let the staging carry its own weight.", 80, new()
                {
                    usPop = 15, creativity = 14, happiness = 12,
                    FollowUpText = "\"The work speaks for itself\" turns out to be the rare sentence that satisfies your fans, frustrates your critics, and gives the league nothing to quote in a disciplinary memo. Everyone projects what they need onto it.\n\nThe debate continues for a week, but it stays a debate about the show, not about you. In this business, that is the deluxe outcome.",
                    VedizaUserName = "bureauofauthenticity", VedizaPost = "[Artist] saying nothing and somehow saying it perfectly. study this",
                }, new()
                {
                    usPop = -20, happiness = -10,
                    FollowUpText = "The non-answer reads as a dodge. Supporters wanted conviction, critics wanted a confession, and you handed both of them a shrug in formal wear.\n\nThe story drifts for days because nobody can end it, including you.",
                    VedizaUserName = "fortysecondfan", VedizaPost = "\"the art speaks for itself\" the art is currently being yelled about by four different panel shows. it needs a lawyer not a spokesperson",
                }),
                Option("Let the league explain it", "Institutional cover", "Step back and let the NPL's communications office define what the staging meant.", 75, new()
                {
                    usPop = -10, creativity = -12, happiness = -10,
                    FollowUpText = "The league's statement describes your staging as \"a celebration of unity through movement,\" which is what institutions say when they would like a moment to stop existing. It mostly works. The temperature drops by the weekend.\n\nBut you watch your own performance get explained into oatmeal, and something about that sits wrong on the flight home.",
                    VedizaUserName = "midfieldmess", VedizaPost = "the league really translated [Artist]'s whole statement into corporate and hit send. \"unity through movement\" babe people were crying",
                }, new()
                {
                    usPop = -28, happiness = -20,
                    FollowUpText = "The league's explanation contradicts a thing you said into a live microphone four hours earlier, and now there are two official versions of your own performance, neither of them yours.\n\nFans who loved the moment feel sold out. Fans who hated it are not won over. The only winner is the screenshot industry.",
                    VedizaUserName = "replayloopz", VedizaPost = "[Artist] said one thing, the league said another, and now the quote tweets are doing forensic analysis. couldn't be a worse time to own a phone",
                }),
                Option("Release behind-the-scenes footage", "Reframe the story", "Drop rehearsal footage showing how and why the tableau was built.", 60, new()
                {
                    usPop = 24, creativity = 18,
                    FollowUpText = "The rehearsal footage shows the formation being built over weeks: notebooks, tape marks, an argument about sightlines that ends in laughter. It is impossible to watch and still believe the moment was a cheap stunt.\n\nThe conversation shifts from \"how dare they\" to \"how did they,\" which is the entire job of a second-day story.",
                    VedizaUserName = "stadiumnachos", VedizaPost = "ok the bts footage of the tableau actually ate. they rehearsed that for six weeks and the league found out with the rest of us",
                }, new()
                {
                    usPop = -18, creativity = -10,
                    FollowUpText = "The footage proves the staging was deliberate, which your supporters already believed and your critics now treat as a signed confession. You have essentially released evidence against yourself, in 4K, with a making-of soundtrack.\n\nThe league asks, politely, that you stop helping.",
                    VedizaUserName = "delaybuttondown", VedizaPost = "they released the receipts on THEMSELVES. the broadcast truck could never",
                }),
            ]),
        new("playback-leak", "The Wrong Feed Goes Live", HeadlinerBackground, HeadlinerPostShowIncidentFlag,
            "During the second song, a broadcast audio feed catches something it was absolutely not supposed to catch: a perfectly clean backing track, a very quiet live mic, and one instrument that appears to be contributing mostly by looking expensive under the lights.\n\nThe performance still sounds huge.\n\nUnfortunately, now everyone knows why.",
            [
                Option("Own the production choice", "Professional control", "Acknowledge the playback openly as a deliberate broadcast production decision.", 75, new()
                {
                    happiness = 10, usPop = 18, live = 12,
                    FollowUpText = "You call it a production choice, which is technically true in the same way that a locked door is a \"privacy feature.\" You note that every halftime show in history runs reinforcement, which is also true, and slightly braver to say out loud.\n\nSome fans accept the explanation. Others are already slowing down clips and pointing at cables like they have been deputized by the Bureau of Authenticity.",
                    VedizaUserName = "bureauofauthenticity", VedizaPost = "that guitar was clocked in for the benefits only",
                }, new()
                {
                    usPop = -24, live = -18, happiness = -10,
                    FollowUpText = "The honesty earns respect from exactly the people who were not mad, and nothing from the people who were. \"Production choice\" becomes the quote under every repost of the leaked feed.\n\nIt will pass. Eventually. Probably around the time you next pick up that instrument on camera.",
                    VedizaUserName = "cabletruther", VedizaPost = "\"production choice\" is my new favorite way to say the amp was decorative",
                }),
                Option("Release raw rehearsal audio", "Prove it live", "Drop unprocessed rehearsal audio to show the performance was real where it counted.", 55, new()
                {
                    usPop = 30, live = 25, happiness = 12,
                    FollowUpText = "The raw rehearsal audio goes up at noon: one take, no net, a vocal crack in the bridge that you left in on purpose. It is the single most effective press release your team has ever issued.\n\nThe authenticity police stand down. A few of them even apologize, anonymously, in lowercase.",
                    VedizaUserName = "fortysecondfan", VedizaPost = "the rehearsal audio is RAWER than the broadcast. [Artist] really said here's the proof now go home",
                }, new()
                {
                    usPop = -28, live = -22, happiness = -12, pubOpModifier = "Clown",
                    FollowUpText = "The rehearsal audio was supposed to settle the argument. Instead, sharp-eared listeners find a click track in the left channel, and now the conspiracy has a sequel.\n\nThere are people making waveform diagrams. Of your apology. This is your life now.",
                    VedizaUserName = "cabletruther", VedizaPost = "they released proof and the proof also had a backing track. i can't breathe",
                }),
                Option("Blame the broadcast mix", "Blame shift", "Suggest the network's truck mixed the feeds wrong and let them take the heat.", 45, new()
                {
                    happiness = 10, usPop = -10,
                    FollowUpText = "\"A broadcast routing error\" is vague enough to be unfalsifiable and boring enough to kill the story. The network, which would rather eat glass than discuss its truck workflow in public, declines to comment.\n\nThe story starves. You feel slightly guilty about the truck crew, who absolutely know what you did.",
                    VedizaUserName = "cameratruckleaks", VedizaPost = "not [Artist]'s manager trying to call this \"a broadcast texture\" pls",
                }, new()
                {
                    usPop = -35, live = -20, happiness = -16, pubOpModifier = "Clown",
                    FollowUpText = "The network does not take the hit. A broadcast engineer posts a very calm, very technical thread explaining exactly which feed was which, with timestamps, and ends it with \"hope this helps.\"\n\nIt does not help. The thread wins a journalism award. You are mentioned in the acceptance speech.",
                    VedizaUserName = "cameratruckleaks", VedizaPost = "the audio engineer's thread ended with \"hope this helps\" that's the most violent sentence ever posted",
                }),
                Option("Ignore the nerds", "Opportunistic silence", "Say nothing. People who slow down audio clips were never buying merch anyway.", 70, new()
                {
                    happiness = 10, usPop = 12,
                    FollowUpText = "You post a photo of the crowd from the stage, caption it with one heart, and log off. The playback discourse rages for three days among the same forty accounts, then dies of natural causes.\n\nSometimes the most powerful statement is letting people argue with a wall.",
                    VedizaUserName = "stadiumnachos", VedizaPost = "people acting shocked like live tv has ever been normal",
                }, new()
                {
                    usPop = -22, live = -10, happiness = -12,
                    FollowUpText = "The silence leaves a vacuum, and Vediza abhors a vacuum. By the weekend, the leading theory involves a body double, two backing tracks, and a hologram, and your refusal to comment is treated as confirmation of all three.\n\nThe truth was boring. The version that replaced it is not.",
                    VedizaUserName = "replayloopz", VedizaPost = "day 4 of [Artist] not addressing the feed leak. the theories have theories now",
                }),
            ]),
    ];
}
