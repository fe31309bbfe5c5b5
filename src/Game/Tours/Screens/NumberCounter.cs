using System.Collections;

namespace KEL;

/// <summary>Counts the visitors of a show as they come in; the hall fills with them, and the artist plays on.</summary>
public sealed class NumberCounter : SceneComponent
{
    private const float Afterglow = 1.5f;

    private static readonly float[] stages = [0, 0.33f, 0.66f, 0.98f];

    private int shown;

    public UiText Text { get; private set; } = null!;

    /// <summary>Steps a second, and the seconds that a whole count takes.</summary>
    public int CountFPS { get; set; } = 30;
    public float Duration { get; set; } = 2.5f;

    public int Capacity { get; set; } = 10_000;

    /// <summary>The picture of the hall: its kind, and how full it is, from 1 to 4. No hall between shows.</summary>
    public string Venue { get; private set; } = "";
    public int Stage { get; private set; } = 1;

    /// <summary>The part of the coming visitors who are in, from 0 to 1.</summary>
    public float Part { get; private set; }

    /// <summary>The count goes to its end at once.</summary>
    public bool IsHurried { get; set; }

    public int value => shown;

    /// <summary>Something of it has moved on.</summary>
    public UiEvent Moved { get; } = new();

    /// <param name="message">What is told of the evening when most of them are in.</param>
    /// <param name="venueType">The size of the hall, as the halls' table has it.</param>
    public IEnumerator CountText(int newValue, string message, string venueType)
    {
        Venue = TourNames.Sizes.Contains(venueType) ? venueType : "Medium Halls";
        (Stage, Part, IsHurried) = (1, 0, false);
        var (from, poses) = (shown, 0);
        var step = (newValue - from) / (Duration * CountFPS);
        var stride = (int)(step < 0 ? MathF.Floor(step) : MathF.Ceiling(step));
        while (shown != newValue)
        {
            shown = IsHurried ? newValue : stride > 0 ? Math.Min(shown + stride, newValue) : Math.Max(shown + stride, newValue);
            var fill = shown / (float)Math.Max(Capacity, 1);
            Stage = Math.Max(Stage, StageOf(fill));
            Part = newValue == 0 ? 1 : shown / (float)newValue;
            if (poses < 3 && Part >= (poses + 1) * 0.25f)
            {
                GetPose(shown);
                if (++poses == 3)
                    Say(message);
            }
            Text.Text = $"{shown:n0}{(newValue > from ? " " : "")}({fill * 100:n0}%)";
            Moved.Raise();
            if (shown != newValue)
                yield return Wait.Seconds(1f / CountFPS);
        }
        if (poses < 3)
            Say(message);
        Part = 1;
        Moved.Raise();
        yield return Wait.Until(Item.IsFinishedPrinting);
        if (!IsHurried)
            yield return Wait.Seconds(Afterglow);
        ResetVenues();
        PlayerActions.getNextTour(1);
    }

    /// <summary>The picture of a hall that is so full, from 1 to 4.</summary>
    public static int StageOf(float fill) => Array.FindLastIndex(stages, least => fill >= least) + 1;

    /// <summary>The artist takes another pose, one that suits what they play in their band or hold; the hall lends a microphone to those who have nothing. It takes none of the career's random numbers.</summary>
    public static void GetPose(int luck)
    {
        if (HomeScreen.instance is not { } home || Figures.Plan is not { } plan)
            return;
        var poses = Bandmate.PlayersInstrument == "" && SaveCharacter.OfPlayer is { StageGear: { Length: > 0 } gear }
            ? plan.Lists[gear + "Poses"] : Bandmate.PlayersPoses;
        var next = Array.IndexOf(poses, home.GameView.Pose) + 1 + luck % Math.Max(poses.Length - 1, 1);
        home.GameView.Pose = poses[next % poses.Length];
    }

    public void ResetVenues()
    {
        (Venue, Stage, shown, IsHurried) = ("", 1, 0, false);
        Scenery.RestoreHomeBreathingPose();
        Moved.Raise();
    }

    protected override void Created() => Text = new UiText(nameof(Text), Object);

    private static void Say(string message)
    {
        if (message != "" && HomeScreen.instance is { } home)
            home.GameView.Tour.Story.ChangeText(message);
    }
}
