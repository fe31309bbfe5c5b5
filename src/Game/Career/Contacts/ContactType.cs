namespace KEL;

/// <summary>What somebody does for whom the player knows. Songwriters and producers form teams.</summary>
public enum ContactType { Manager, Producer, Songwriter, Artist }
