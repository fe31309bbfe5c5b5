/*
 * Provides two parameterless entry points whose empty bodies open nothing.
 */
namespace KEL;

public partial class UIMaster
{
    [Later] public static void ShowLabelHub() { }
    [Later] public static void ShowRecordLabels() { }
}
