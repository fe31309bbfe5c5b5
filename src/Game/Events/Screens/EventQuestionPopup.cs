namespace KEL;

/// <summary>The question of a running turn's event, which the game itself answers.</summary>
[PopupTemplate("PopupTwoButtons")]
public sealed class EventQuestionPopup : QuestionPopup
{
    protected override void Created()
    {
        base.Created();
        IsLoss = GameManager.parentTag == "Cancel Tour";
        IsUnasked = !IsLoss;
        Yes.Clicked.Add(() => GameManager.YesDialogAnswer(TurnNews.Current?.Values.GetValueOrDefault("Payload")));
        No.Clicked.Add(GameManager.NoDialogAnswer);
    }
}
