namespace KEL;

public partial class FestivalLineupSlot
{
    /// <summary>What a set there brings beside its fee; nothing where the career does without these figures.</summary>
    internal (int Public, int Industry, int Hype) Fame =>
        GameManagerAdvancedSettings.IsPrestigeHypeEnabled ? (publicPrestigeBonus, industryPrestigeBonus, artistHypeBonus) : default;
}
