namespace KEL;

public partial class UIMaster
{
    [Later] public static void ShowContractOffers() { }
}
