namespace KEL.LabelMode;

/// <summary>What the label has said to a song of one of its acts.</summary>
public enum ProposalStatus { Pending, Approved, Rejected }
