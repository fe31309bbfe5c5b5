namespace KEL;

/// <summary>What a colour tells the player. A colour that only says which of many a thing is stands with that thing.</summary>
public static class Tone
{
    /// <summary>Helps, has worked, can be had.</summary>
    public const string Good = "#10B981";

    /// <summary>Between good and bad.</summary>
    public const string Fair = "#FBBF24";

    /// <summary>Isn't settled, needs a look.</summary>
    public const string Waiting = "#F59E0B";

    /// <summary>Nearly bad.</summary>
    public const string Poor = "#F97316";

    /// <summary>Harms, has failed, is missing.</summary>
    public const string Bad = "#EF4444";

    /// <summary>The answer that can't be taken back; its button warns.</summary>
    public const string Danger = "#DC2626";

    /// <summary>Tells without judging.</summary>
    public const string Plain = "#3B82F6";

    /// <summary>Says nothing beyond its words.</summary>
    public const string Text = "#F5F2FA";

    /// <summary>Over, off, of no moment.</summary>
    public const string Quiet = "#9CA3AF";

    /// <summary>Out of the ordinary.</summary>
    public const string Special = "#A855F7";

    /// <summary>The very top, a favourite.</summary>
    public const string Gold = "#FFD700";

    /// <summary>A name in a text.</summary>
    public const string Name = "#0F8CFD";

    /// <summary>What a text wants to be seen first.</summary>
    public const string Marked = "#4361EE";

    /// <summary>Experience that has been earned.</summary>
    public const string Experience = "#F5BA00";
}
