/*
 * Carries one writer's skill levels. Of builds a record from a band member's row and maps only the
 * eight skill values, so SongwriterID stays 0 and both names stay null; take the identity of a
 * member from the BandMembers row, not from here.
 */
namespace KEL;

/// <summary>The skills a songwriter brings to a song.</summary>
public class SongwriterDetailsQuery
{
    public int SongwriterID { get; set; }
    public string? FirstName { get; set; }
    public string? LastName { get; set; }
    public int LyricsSkill { get; set; }
    public int MelodySkill { get; set; }
    public int SongwritingSkill { get; set; }
    public int skillChill { get; set; }
    public int skillLowkey { get; set; }
    public int skillBalanced { get; set; }
    public int skillHype { get; set; }
    public int skillRage { get; set; }

    public static SongwriterDetailsQuery Of(BandMembers member) => new()
    {
        LyricsSkill = member.lyrics, MelodySkill = member.melody, SongwritingSkill = member.songwriting,
        skillChill = member.skillChill, skillLowkey = member.skillLowkey,
        skillBalanced = member.skillBalanced, skillHype = member.skillHype, skillRage = member.skillRage
    };
}
