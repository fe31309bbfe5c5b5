namespace KEL.Tests;

public sealed class OpinionTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void Silence_is_noticed_only_where_others_post()
    {
        PublicOpinionsManager.opinions.Clear();
        GameManager.weekTotal = 53;
        PublicOpinionsManager.MonthlyRecluseOpinionCheck();
        Assert.False(PublicOpinionsManager.IsOpinionActive<RecluseOpinion>());

        TestCareer.Save.Execute("INSERT INTO VedizaEvents (vedizaMessage, Player) VALUES ('Hello', false)");
        PublicOpinionsManager.MonthlyRecluseOpinionCheck();
        Assert.True(PublicOpinionsManager.IsOpinionActive<RecluseOpinion>());
    }
}
