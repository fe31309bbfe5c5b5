namespace KEL;

/// <summary>A song or a session with somebody chosen already: a team, or one of the contacts. A session's price stands on the button that books it.</summary>
internal static class WorkTogether
{
    /// <returns>Whether there is work for them.</returns>
    public static bool Begin(ContactType type, Maker who)
    {
        if (type == ContactType.Producer)
            XamlManager.ShowRecordingPopup();
        else
            UIMaster.AddNewSong();
        switch (XamlManager.MainViewModel?.ActiveDialog)
        {
            case SongwritingPopupViewModel song:
                song.SelectedSongwriter = song.Songwriters.Find(writer => writer.Who.Is(who)) ?? song.SelectedSongwriter;
                return true;
            case RecordingPopupViewModel { HasNoTracks: false } session:
                session.Plan.Hire(who);
                return true;
            default:
                return false;
        }
    }
}
