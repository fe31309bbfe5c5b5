using Avalonia.Controls.Primitives;

namespace KEL.Desktop;

/// <summary>Something is being waited for.</summary>
public class Spinner : TemplatedControl;
