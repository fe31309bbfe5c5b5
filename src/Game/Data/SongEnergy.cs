namespace KEL;

public enum EnergyLevel { Chill, Lowkey, Balanced, Hype, Rage }

/// <summary>A song's energy is a number from 10 to 100, and has one name wherever the song is met.</summary>
public static class SongEnergy
{
    public static EnergyLevel LevelOf(int energy) =>
        energy switch { < 30 => EnergyLevel.Chill, < 50 => EnergyLevel.Lowkey, < 70 => EnergyLevel.Balanced, < 85 => EnergyLevel.Hype, _ => EnergyLevel.Rage };

    /// <summary>What a song may come to that is written so.</summary>
    public static (int From, int To) RangeOf(EnergyLevel level) => level switch
    {
        EnergyLevel.Chill => (10, 29),
        EnergyLevel.Lowkey => (30, 49),
        EnergyLevel.Balanced => (50, 69),
        EnergyLevel.Hype => (70, 84),
        EnergyLevel.Rage => (85, 100),
        _ => (50, 50)
    };
}
