using System.Reflection;
using Xunit.v3;

namespace KEL.Desktop.Tests;

/// <summary>Ends each test on the window's thread, where its windows are closed.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class LeavesAttribute : BeforeAfterTestAttribute
{
    public override void After(MethodInfo method, IXunitTest test) => TestWindow.Leave();
}
