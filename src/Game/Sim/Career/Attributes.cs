/*
 * Offers the calls through which other code reads or changes the artist's money, meters,
 * popularity and reputation. The methods that add have empty bodies or return 0, and the reads
 * give constants, so nothing here touches the values that the class stores. A caller that needs a
 * stored value takes the lowercase property, such as localPop.
 */
namespace KEL;

/// <summary>Money, meters, popularity and reputation.</summary>
public static partial class Attributes
{
    [Later] public static void AddToMoney(float value, bool RequiresRecoupmentCheck = false, string? RecoupmentType = null, string? FinanceLabel = null, bool IsExpense = false, bool isShopPurchase = false) { }
    [Later] public static void AddToHealth(float value) { }
    [Later] public static void AddToCreativity(float value) { }
    [Later] public static void AddToHappiness(float value) { }
    /// <summary>
    /// Text, while the stored age is a number; the result is "0" whatever that number is.
    /// </summary>
    [Later] public static string GetAge() => "0";
    [Later] public static string GetCareerType() => "Artist";
    /// <summary>
    /// 1 is neutral in a product, where 0 would wipe it out.
    /// </summary>
    [Later] public static float BandChemistry() => 1;
    [Later] public static bool hasManager() => false;
    [Later] public static bool hasTask(string FilterParamter) => false;

    [Later] public static float LocalPop => 0;
    [Later] public static float UsaPop => 0;
    [Later] public static float UkPop => 0;
    [Later] public static float EuPop => 0;
    [Later] public static float CAPop => 0;
    [Later] public static float OCPop => 0;
    [Later] public static float SKPop => 0;
    [Later] public static float JPPop => 0;
    [Later] public static float AFPop => 0;
    [Later] public static long Followers => 0;
    /// <summary>
    /// MarketMood.Values asks once for each region code and binds the answers after its eight
    /// factors. Null is accepted and gives 0 as well.
    /// </summary>
    [Later] public static float GetPopularityForRegion(string? region) => 0;
    [Later] public static float GetTotalPopularity() => 0;
    [Later] public static void AddToLocalPop(float value) { }
    [Later] public static void AddToUSAPop(float value) { }
    [Later] public static void AddToUkPop(float value) { }
    [Later] public static void AddToEuPop(float value) { }
    [Later] public static void AddToCAPop(float value) { }
    [Later] public static void AddToOCPop(float value) { }
    [Later] public static void AddToSKPop(float value) { }
    [Later] public static void AddToJPPop(float value) { }
    [Later] public static void AddToAFPop(float value) { }
    [Later] public static void AddToPopularity(string region, float value) { }
    [Later] public static int GetArtistHype(string? region = null) => 0;
    [Later] public static int AddArtistHype(string region, int amount) => 0;
    [Later] public static int GetPublicPrestige() => 0;
    [Later] public static int GetIndustryPrestige() => 0;
    [Later] public static void AddPublicPrestige(int amount) { }
    [Later] public static void AddIndustryPrestige(int amount) { }
}
