namespace KEL.Desktop;

internal static class Program
{
    [STAThread]
    public static int Main() => 0;
}
