/*
 * Opens the popup that VedizaBanUI fills, through the shell.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowVedizaBan() => Shell.Open<VedizaBanUI>();
}
