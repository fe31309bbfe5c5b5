/*
 * Holds one post in the form that the two popups' lists work with. The adapters fill these
 * objects, turning missing texts into empty ones and the date into a text. The first kind is found
 * again by a numeric row id, the second by a text id, and the second also carries a picture and
 * its age in minutes.
 */
namespace KEL;

/// <summary>A post in the list of the popup "VedizaUI".</summary>
public sealed class VedizaItemModel
{
    public string vedizaMessage { get; set; } = "";
    public string vedizaUser { get; set; } = "";
    public string DislpayName { get; set; } = "";
    public string vedizaType { get; set; } = "";
    public bool vedizaPinned { get; set; }
    public int vedizaRowId { get; set; }
    public string vedizaTime { get; set; } = "";
    public bool playerPosted { get; set; }
    public bool playerShared { get; set; }
    public bool isFan { get; set; }
    public int Likes { get; set; }
    public int Shares { get; set; }
    public int Comments { get; set; }
}

/// <summary>A post in the lists of the popup "Vedizav2".</summary>
public sealed class VedizaItemModelv2
{
    public string vedizaMessage { get; set; } = "";
    public string vedizaUser { get; set; } = "";
    public string DisplayName { get; set; } = "";
    public string vedizaType { get; set; } = "";
    public bool vedizaPinned { get; set; }
    public string vedizaId { get; set; } = "";
    public string vedizaTime { get; set; } = "";
    public bool playerPosted { get; set; }
    public bool playerShared { get; set; }
    public bool isFan { get; set; }
    public string? ImageFile { get; set; }
    public bool HasImage { get; set; }
    public int Likes { get; set; }
    public int Shares { get; set; }
    /// <summary>
    /// Raised by one in VedizaReplies.CloseButton after an answer was sent, so the item must stay
    /// changeable.
    /// </summary>
    public int Comments { get; set; }
    public int timePassed { get; set; }
}
