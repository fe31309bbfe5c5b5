namespace KEL;

/// <summary>A song or a session with somebody chosen already: a team, or one of the contacts. A session's price stands on the button that books it.</summary>
internal static class WorkTogether
{
    /// <param name="name">As the lists of writers or producers have it.</param>
    /// <returns>Whether there is work for them.</returns>
    public static bool Begin(ContactType type, string name)
    {
        if (type == ContactType.Producer)
            XamlManager.ShowRecordingPopup();
        else
            XamlManager.ShowSongwritingPopup(PlayerActions.NewSongWrittenFromMetadata);
        switch (XamlManager.MainViewModel?.ActiveDialog)
        {
            case SongwritingPopupViewModel song:
                song.SelectedSongwriter = song.Songwriters.FirstOrDefault(writer => PlayerActions.NormalizeSongwriterDisplayName(writer) == name) ?? song.SelectedSongwriter;
                return true;
            case RecordingPopupViewModel { HasNoTracks: false } session:
                session.Plan.Hire(name);
                return true;
            default:
                return false;
        }
    }
}
