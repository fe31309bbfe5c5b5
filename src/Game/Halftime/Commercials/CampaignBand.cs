namespace KEL;

/// <summary>How a commercial goes down: what it is worth, and what is said and written about it.</summary>
/// <param name="From">The lowest score.</param>
/// <param name="Summary">Follows the artist's and the brand's name.</param>
internal sealed record CampaignBand(int From, string Name, float Multiplier, string Tone, string Summary, string Headline, string ShortSummary, string Article, string[] Posts)
{
    public static readonly CampaignBand[] All =
    [
        new(85, "Iconic", 1.5f, "Positive",
            " spot is the commercial of the night. The broadcast cuts back to it, the room quotes it, and the campaign instantly outgrows the game.",
            " Spot Wins The Big Game Ad Night", "A campaign score of [Score]/100 puts the commercial straight into ad-of-the-year conversation.",
            "Brands spend all year fighting for one perfect Big Game moment. [Artist] and [Brand] just had it.\n\nThe spot landed a [Score]/100 campaign read, with replay metrics and brand-recall numbers that look more like a hit single's first week than an ad buy. It gave [Artist] a clean national showcase and gave [Brand] the night's most quoted thirty seconds.\n\nAgency calls should start immediately. This is the kind of campaign that resets an artist's endorsement market.",
            [
                "[Artist] just won the Big Game and they weren't even playing. That [Brand] ad is perfect.",
                "Rewatching the [Brand] spot instead of the game highlights, honestly.",
                "Whoever paired [Artist] with [Brand] deserves a raise.",
            ]),
        new(70, "Hit", 1.2f, "Positive",
            " commercial lands cleanly. Strong reviews, healthy replay numbers, and a brand that is already asking about next year.",
            " Commercial Lands As A Big Game Winner", "The spot scored [Score]/100 with viewers and gave the campaign a strong opening night.",
            "[Artist]'s turn as the face of [Brand]'s Big Game campaign delivered exactly what both sides wanted: visibility without controversy.\n\nThe campaign sits at [Score]/100: not the single loudest ad of the night, but comfortably in the winners' column, with strong recall in [Brand]'s core markets.\n\nThe upside is real: broader name recognition, a warmer brand market, and a relationship [Brand] will want to renew.",
            [
                "Okay the [Artist] [Brand] commercial was actually good??",
                "[Artist] looked like a star in that [Brand] spot.",
                "Big Game ads were mid this year except [Artist]'s. That one worked.",
            ]),
        new(50, "Fine", 1, "Mixed",
            " spot airs without incident. It does its job, the check clears, and the night moves on.",
            " Spot Airs To Quiet Reviews", "The campaign landed at [Score]/100: professional, forgettable, profitable.",
            "[Artist] showed up in [Brand]'s Big Game commercial, and that is roughly the extent of the story.\n\nThe campaign scored [Score]/100. Nothing went wrong; nothing took off. In the brutal economics of Big Game night, an ad that simply does its job is a quiet success: the check cleared, the exposure registered, and nobody is arguing about it.\n\nThe open question is whether a safe spot moves the career needle, or whether the next offer needs more ambition.",
            [
                "[Artist] did a [Brand] ad. It existed. Next.",
                "That [Brand] spot was fine. [Artist] deserved a better script though.",
                "Saw [Artist] in a commercial and went 'oh cool' and that was the whole experience.",
            ]),
        new(30, "Flop", 0.75f, "Mixed",
            " commercial doesn't connect. The concept reads as confused on the broadcast, and the morning-after coverage is not kind.",
            " Commercial Misses The Moment", "The campaign scored [Score]/100, and the morning-after coverage is not generous.",
            "Big Game ads are graded in public, and [Artist]'s [Brand] spot did not pass.\n\nThe campaign landed at [Score]/100. The concept read as confused on the broadcast, the pairing never quite made sense, and the replay numbers fell off fast. It is not a scandal, just an expensive shrug.\n\nThe faster this clip gets buried by the night's bigger stories, the better the next public moment can be.",
            [
                "What was that [Artist] [Brand] ad even trying to say.",
                "[Artist] x [Brand] is a pairing nobody asked for and the ad proved it.",
                "The [Brand] spot felt 90 seconds long and it was 30.",
            ]),
        new(0, "Disaster", 0.5f, "Controversial",
            " spot is voted the misfire of the night. The check still clears, but the clip is circulating for all the wrong reasons.",
            " Spot Is The Night's Most Mocked Ad", "A [Score]/100 campaign read has the commercial circulating for all the wrong reasons.",
            "Somewhere between the brief and the broadcast, [Artist]'s [Brand] commercial became the joke of Big Game night.\n\nThe campaign landed at [Score]/100, and the clip is being shared as a cautionary tale. The mismatch between artist and brand is the headline, and every repost makes it a little harder to reframe.\n\nThe payout is real, but so is the cost: the next brand conversation starts with this clip on the table.",
            [
                "The [Artist] [Brand] ad is the funniest thing to air all night and it was not trying to be.",
                "I have watched the [Artist] [Brand] disaster five times. It gets worse every time. Incredible.",
                "[Brand] paid HOW much for that? [Artist] please fire someone.",
            ]),
    ];

    public string TemplateKey => "stc_review_" + Name.ToLowerInvariant();

    public static CampaignBand Of(int score) => All.First(band => score >= band.From);

    /// <summary>Puts the artist, the brand and the score into one of its texts.</summary>
    public static string Fill(string text, string artist, string brand, int score) => text.Replace("[Artist]", artist).Replace("[Brand]", brand).Replace("[Score]", $"{score}");
}
