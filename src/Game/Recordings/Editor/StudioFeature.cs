/*
 * Connects the song studio to the game through the overrides of Feature. Join adds the home screen
 * entry and the rule that silences the music, Configure passes settings on to static properties,
 * and the career overrides tell StudioSongMetadata about loads and saves.
 */
namespace KEL;

/// <summary>How a song's studio joins the game.</summary>
internal sealed class StudioFeature : Feature
{
    /// <summary>After the looks of a loaded career's members.</summary>
    protected override int Order => 2;

    public override void Join()
    {
        HomeScreen.Add(Tab.Profile, 12, "Publish a song", "Let other players hear what you recorded", "podcast",
            UIMaster.PublishSong, group: HomeScreen.Records, isThere: () => CloudAuthManager.CanSignIn);
        // The pattern is false while there is no service instance, so the question can be asked at
        // any time.
        KELSoundManager.BeQuietWhile(() => SongRecordingService.Instance is { HoldsMusic: true });
    }

    public override void Configure(ConfigData config)
    {
        (OpenAIBioGenerator.ApiKey, OpenAIBioGenerator.Address) = (config.textApiKey, config.textUrl);
        SongRecordingService.SongCreditEnvironment = config.songCreditEnvironment;
    }

    public override void CareerOpened(bool isNew)
    {
        // A new career skips the tidying of covers; its newest song is first noted when it saves.
        if (!isNew)
            StudioSongMetadata.Begin();
    }

    /// <summary>
    /// IsKept compares songs with the number noted here, so a newly written song counts as kept
    /// only after a save.
    /// </summary>
    public override void CareerSaving() => StudioSongMetadata.NoteSave();
}
