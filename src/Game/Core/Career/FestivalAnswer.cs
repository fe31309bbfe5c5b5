namespace KEL;

/// <summary>A promoter's answer to the player's request for a slot. It holds for its week.</summary>
public sealed class FestivalAnswer
{
    /// <summary>Counted from the career's first one.</summary>
    public int Week { get; set; }

    public int SlotID { get; set; }

    /// <summary>The game year that the offer is for.</summary>
    public int Year { get; set; }

    /// <summary>0 for a no, and for an offer that the player has accepted or declined.</summary>
    public int Amount { get; set; }

    public int OriginalAmount { get; set; }
    public int NegotiationAttempts { get; set; }
}
