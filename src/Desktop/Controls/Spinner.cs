namespace KEL.Desktop;

using Avalonia.Controls.Primitives;

/// <summary>Something is being waited for.</summary>
public class Spinner : TemplatedControl;
