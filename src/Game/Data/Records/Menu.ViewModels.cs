/*
 * Carries a menu choice's career permissions, sort place and page flag as bare values.
 */
namespace KEL.ViewModels;

public partial class menulevels
{
    /// <summary>
    /// Null differs from false in these three: null means nothing was said.
    /// </summary>
    public bool? allowArtist { get; set; }
    public bool? allowSongwriter { get; set; }
    public bool? allowProducer { get; set; }
    public int sortID { get; set; }
    public bool opensXaml { get; set; }
}
