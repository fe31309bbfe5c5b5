/*
 * Static shortcuts through which other code opens single screens, each named to Shell by its type.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowHOFModal() => Shell.Open<HoFUI>();
    public static void ShowCertsModal() => Shell.Open<CertificationsUI>();
    public static void ShowDIvavEdazu() => Shell.Open<DIvavEdazuUI>();
    public static void ShowSendToRadio() => Shell.Open<SendToRadioUI>();
}
