/*
 * Covers the public opinions of a career: when silence makes a recluse, when the turn asks for it,
 * and whether opinions survive being saved. PublicOpinionsManager keeps them in a static list, so
 * each test empties it first and then works on the career that the fixture has set up.
 */
using System.Text.Json;

namespace KEL.Tests;

public sealed class OpinionTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_year_without_a_post_makes_a_recluse()
    {
        PublicOpinionsManager.opinions.Clear();
        // The limit lies between these two values: 52 weeks without a post are still forgiven, 53
        // are not.
        GameManager.weekTotal = 52;
        PublicOpinionsManager.MonthlyRecluseOpinionCheck();
        Assert.False(PublicOpinionsManager.IsOpinionActive<RecluseOpinion>());

        GameManager.weekTotal = 53;
        PublicOpinionsManager.MonthlyRecluseOpinionCheck();
        Assert.True(PublicOpinionsManager.IsOpinionActive<RecluseOpinion>());
        PublicOpinionsManager.MonthlyRecluseOpinionCheck();
        Assert.Contains("-2% popularity", TurnNews.List[^1].Text);
        for (var post = 0; post < 11; post++)
            VedizaMessages.newPlayerPost("Player", null, true, "Hello");
        PublicOpinionsManager.MonthlyRecluseOpinionCheck();
        Assert.False(PublicOpinionsManager.IsOpinionActive<RecluseOpinion>());
    }

    [Fact]
    public void Every_fourth_week_asks_who_has_fallen_silent()
    {
        // With 54 weeks gone the silence is already long enough, so the calendar alone holds the
        // opinion back. Starting from week 2, the first seven days bring nothing and the next
        // seven bring the check.
        PublicOpinionsManager.opinions.Clear();
        (GameManager.week, GameManager.weekTotal, GameManager.year) = (2, 54, 2);
        TurnTests.Play("Relax", 7);
        Assert.False(PublicOpinionsManager.IsOpinionActive<RecluseOpinion>());
        TurnTests.Play("Relax", 7);
        Assert.True(PublicOpinionsManager.IsOpinionActive<RecluseOpinion>());
    }

    [Fact]
    public void Opinions_keep_what_they_do_across_a_save()
    {
        PublicOpinionsManager.opinions.Clear();
        PublicOpinionsManager.AddOpinion(new CheaterOpinion());
        PublicOpinionsManager.TriggerDavevErizezuvHalftimeOpinion(90, false, 5, 1.2f, false);
        PublicOpinionsManager.TriggerDavevErizezuvHalftimeOpinion(50, true, 7, 1.5f, true);
        // The list is replaced by what comes back from JSON, so the checks below fail if an
        // opinion loses its concrete type or its figures on the way.
        PublicOpinionsManager.opinions = JsonSerializer.Deserialize<Save>(JsonSerializer.Serialize(GameManager.Career))!.publicOpinions;
        var show = PublicOpinionsManager.GetActiveOpinion<DavevErizezuvHalftimeOpinion>()!;
        // Three opinions were added but two remain: the cheater and a single halftime show, since
        // the second show doesn't stand beside the first.
        Assert.Equal((2, 0.5f), (PublicOpinionsManager.opinions.Count, PublicOpinionsManager.FollowerGain()));
        Assert.Equal(("Halftime Controversy", "+35% sales/streams for 4 weeks", true),
            (show.Title, show.BuildResultCardEffectSummary(), show.RadioResistanceActive));
    }
}
