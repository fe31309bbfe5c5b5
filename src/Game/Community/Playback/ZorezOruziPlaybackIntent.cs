namespace KEL;

/// <summary>Where the player wants to be in a track, and whether it shall play, while the track is checked again.</summary>
/// <param name="validate">Runs what it is given once the track can be heard.</param>
/// <param name="apply">Gets the position, when there is a new one, and whether to play.</param>
public sealed class ZorezOruziPlaybackIntent(Func<bool> current, Action<Action> validate, Action pause, Action<double?, bool> apply)
{
    private int generation;
    private double? position;

    public bool Pending { get; private set; }
    public bool WantsToPlay { get; private set; }

    public void Seek(double seconds, bool playing)
    {
        if (!current() || !double.IsFinite(seconds))
            return;
        position = seconds;
        if (!Pending)
            Begin(playing);
    }

    public void Resume()
    {
        if (!current())
            return;
        if (Pending)
        {
            WantsToPlay = true;
            return;
        }
        position = null;
        Begin(true);
    }

    public void Toggle()
    {
        if (Pending && current())
            WantsToPlay = !WantsToPlay;
    }

    public void Cancel()
    {
        (position, Pending, WantsToPlay) = (null, false, false);
        generation++;
    }

    private void Begin(bool playing)
    {
        (Pending, WantsToPlay) = (true, playing);
        var own = ++generation;
        pause();
        validate(() =>
        {
            if (!Pending || generation != own || !current())
                return;
            var target = position;
            (position, Pending) = (null, false);
            apply(target, WantsToPlay);
        });
    }
}
