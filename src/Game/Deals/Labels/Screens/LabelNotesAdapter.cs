/*
 * Reads the recent notes from the career database, takes the wording that belongs to each from the
 * catalogue and offers the result as a list of strings.
 */
namespace KEL;

/// <summary>What the label has had to say in the last five weeks.</summary>
public sealed class LabelNotesAdapter(SceneObject screen) : UiElement(nameof(LabelNotesAdapter), screen)
{
    private const int WeeksShown = 5;

    public IReadOnlyList<string> Data { get; private set => Change(ref field, value); } = [];

    public void RetrieveDataAndUpdate()
    {
        // In week 20 this takes notes whose VisibleTimeLeft is above 15. A note without a feedback
        // row is dropped, but one without text stays as an empty line.
        Data =
        [
            .. from note in Db.Query<AssignedLabelNote>("SELECT * FROM AssignedLabelNotes WHERE VisibleTimeLeft > ? ORDER BY NoteID DESC",
                GameManager.weekTotal - WeeksShown)
               let feedback = Catalogue.QueryFirstRecord<LabelFeedback>("SELECT * FROM labelfeedback WHERE FeedbackID = ?", note.FeedbackID)
               where feedback is not null
               select (feedback.IsDynamicText ? note.Note : feedback.Feedback) ?? ""
        ];
        if (Data.Count == 0)
            Data = ["No Notes Assigned"];
    }
}
