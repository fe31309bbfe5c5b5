using Avalonia.Headless;

[assembly: AvaloniaTestApplication(typeof(KEL.Desktop.Tests.TestWindow))]
[assembly: CollectionBehavior(DisableTestParallelization = true)]
