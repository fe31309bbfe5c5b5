namespace KEL;

public partial class MainViewModel
{
    /// <summary>Shows an invitation as soon as the dialogs before it have closed.</summary>
    /// <param name="claim">Whether it can still be shown then.</param>
    /// <param name="fallback">Shows something else.</param>
    public void ShowTastemakerEventQueued(ZorezOruziTastemakerViewModel card, Func<bool> claim, Action fallback, Action shown) => ShowDialogQueued(() =>
    {
        if (!claim())
        {
            fallback();
            return;
        }
        Shell.Open(card);
        card.PresentPrepared();
        shown();
    }, "Tastemaker");
}
