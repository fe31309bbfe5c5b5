using Avalonia.Headless;

// Tests of whatever belongs to the running game are AvaloniaFacts: on the window's thread nothing that an earlier test has left to do gets between.
[assembly: AvaloniaTestApplication(typeof(KEL.Desktop.Tests.TestWindow))]
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: KEL.Desktop.Tests.Leaves]
