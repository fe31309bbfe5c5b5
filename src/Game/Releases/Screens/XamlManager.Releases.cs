namespace KEL;

public partial class XamlManager
{
    /// <summary>One release on the charts, week by week.</summary>
    public static void NavigateToPlayerChartHistory(int discId) => Shell.Open(main => new PlayerChartHistoryViewModel(main, discId));

    /// <summary>The release wizard, with a single to begin with.</summary>
    public static void ShowReleaseWizardPopup() => ShowReleaseWizardFor("Single", Songs.NextSingle is { } song ? [song.SongID] : []);

    /// <summary>With an EP of the newest songs, as many as it needs.</summary>
    internal static void ShowReleaseWizardForEP() => ShowReleaseWizard("EP", tracks => tracks.Take(Songs.LeastForEP));

    internal static void ShowReleaseWizardForAlbum() => ShowReleaseWizard("Album", tracks => tracks.Take(Songs.LeastForAlbum));

    /// <summary>For an album that there is already, with more songs.</summary>
    internal static void ShowReleaseWizardForDeluxe() => ShowReleaseWizard("Album", _ => [], isDeluxe: true);

    /// <summary>With these songs chosen already.</summary>
    public static void ShowReleaseWizardFor(string format, IEnumerable<int> songIds)
    {
        var chosen = songIds.ToHashSet();
        ShowReleaseWizard(format, tracks => tracks.Where(track => chosen.Contains(track.SongID)));
    }

    private static void ShowReleaseWizard(string format, Func<IEnumerable<ReleaseTrack>, IEnumerable<ReleaseTrack>> choose, bool isDeluxe = false) => Shell.Open(main =>
    {
        var wizard = new ReleaseWizardPopupViewModel(main);
        wizard.SelectFormatCommand.Execute(format);
        if (isDeluxe)
            wizard.SelectAlbumVariantCommand.Execute("Deluxe");
        foreach (var track in choose(wizard.AvailableTracks.Where(track => track.IsSelectable)).ToList())
            track.IsSelected = true;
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
