using System.Collections;

namespace KEL;

/// <summary>Friday: the rivals' releases first, then the player's.</summary>
public partial class Item
{
    private IEnumerator FridayReleases()
    {
        tempRecordLabel = Attributes.recordLabel;
        if (!IsGuardFree("IntegrityCheck3")) yield break;
        SetGuard("IntegrityCheck3", 1);
        yield return null;
    }
}
