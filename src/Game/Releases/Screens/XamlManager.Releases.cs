namespace KEL;

public partial class XamlManager
{
    /// <summary>One release on the charts, week by week.</summary>
    public static void NavigateToPlayerChartHistory(int discId) => Shell.Open(main => new PlayerChartHistoryViewModel(main, discId));

    public static void ShowReleaseWizardPopup() => ShowReleaseWizard("Single");

    /// <summary>The newest songs are chosen already, as many as the format needs, but for those that are known to be shy as singles.</summary>
    internal static void ShowReleaseWizard(string format) => Shell.Open(main =>
    {
        var wizard = new ReleaseWizardPopupViewModel(main) { SelectedFormat = format };
        var isSingle = wizard.IsSingleFormat;
        foreach (var track in wizard.AvailableTracks.OrderBy(track => isSingle && DecayModel.KnownAsSingle(track.SongID) < 1).Take(wizard.Formats.First(each => each.IsSelected).MinTracks).ToList())
            track.IsSelected = true;
        return wizard;
    });

    /// <summary>The release wizard, with these songs chosen already.</summary>
    public static void ShowReleaseWizardFor(string format, IEnumerable<int> songIds) => Shell.Open(main =>
    {
        var wizard = new ReleaseWizardPopupViewModel(main);
        wizard.SelectFormatCommand.Execute(format);
        var chosen = songIds.ToHashSet();
        foreach (var track in wizard.AvailableTracks)
            track.IsSelected = chosen.Contains(track.SongID);
        return wizard;
    });

    public static void ShowCalendarPopup(Action<DateTime>? onDateSelected, DayOfWeek? filterDay, Action? onCancel) => Shell.Open(_ =>
    {
        var calendar = new CalendarPopupViewModel();
        calendar.Show(date => GiveBack(() => onDateSelected?.Invoke(date)), filterDay, () => GiveBack(onCancel));
        return calendar;

        void GiveBack(Action? answer)
        {
            Shell.Leave(calendar);
            answer?.Invoke();
        }
    });
}
