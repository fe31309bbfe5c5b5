using System.Collections;

namespace KEL;

/// <summary>A check that plays a part of the running career, and compares what came of it with what should have.</summary>
public abstract class CustomTestBase
{
    public virtual IEnumerator Setup()
    {
        yield break;
    }

    public abstract IEnumerator RunTest();

    public virtual IEnumerator Teardown()
    {
        yield break;
    }

    protected static void AssertEqual<T>(T expected, T actual, string message)
    {
        if (!Equals(expected, actual))
            throw new InvalidOperationException("Assertion failed: " + message);
    }
}

/// <summary>Plays the steps of a check in their order. One that fails ends it; what it changed stays.</summary>
public sealed class CustomTestRunner
{
    public IEnumerator RunTest(CustomTestBase test)
    {
        Log.Info("Starting Test Setup");
        yield return test.Setup();
        Log.Info("Running Test");
        yield return test.RunTest();
        Log.Info("Starting Test Teardown");
        yield return test.Teardown();
    }
}
