using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>
/// What the templates of buttons and rows are made of. Every look that a view can give to a border or panel by its class is tried on
/// each plain one, and goes on listening to it; nobody speaks of these, and a page has hundreds of them.
/// </summary>
public sealed class BareBorder : Border;

/// <inheritdoc cref="BareBorder"/>
public sealed class BarePanel : Panel;

/// <inheritdoc cref="BareBorder"/>
public sealed class BareDock : DockPanel;

/// <inheritdoc cref="BareBorder"/>
public sealed class BareStack : StackPanel;
