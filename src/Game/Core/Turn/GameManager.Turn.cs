namespace KEL;

/// <summary>What others ask of the running activity.</summary>
public partial class GameManager
{
    /// <summary>The day of the activity that brings its result; 0 for none.</summary>
    public static int finalEventDay
    {
        get => Career.activity?.FinalDay ?? 0;
        set
        {
            if (Career.activity is { } activity)
                activity.FinalDay = value;
        }
    }

    /// <summary>How far a song idea has come, from 0 to 100.</summary>
    public static float writingTrigger
    {
        get => Career.activity?.Idea ?? 0;
        set
        {
            if (Career.activity is { } activity)
                activity.Idea = value;
        }
    }
}
