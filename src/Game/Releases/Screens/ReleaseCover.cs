namespace KEL;

/// <summary>The cover of a release, wherever its screen shows it.</summary>
public sealed class ReleaseCover(SceneObject screen) : UiImage("CoverImage_Main", screen)
{
    /// <summary>What the cover belongs to. While the player has chosen no picture, it is drawn from this.</summary>
    public Discs Disc { get; private set => Change(ref field, value); } = new();

    public int Year { get; private set => Change(ref field, value); }

    public void setCoverImage(Discs disc) => (Disc, Year) = (disc, GameCalendar.RealYear(disc.yearRelease));
}
