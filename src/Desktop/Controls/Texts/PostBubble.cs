/*
 * Shows the post at one place of a list as a bubble with a face and a sign. While the control is
 * in the visual tree it listens to the list, and each change leads to Show, which builds a new
 * child only when the post at its place is another. Leaving the tree ends the listening, so the
 * list holds no reference to a removed bubble.
 */
using System.Collections.Specialized;
using Avalonia;
using Avalonia.Controls;

namespace KEL.Desktop;

/// <summary>One of a list's newest posts as it hangs in the air: who it is, and a sign. There is nothing without one.</summary>
public sealed class PostBubble : Decorator
{
    public static readonly StyledProperty<IReadOnlyList<VedizaPostViewModel>?> PostsProperty =
        AvaloniaProperty.Register<PostBubble, IReadOnlyList<VedizaPostViewModel>?>(nameof(Posts));

    /// <summary>
    /// Taken by Index modulo 4, so even places get a heart and place 5 a comment.
    /// </summary>
    private static readonly (string Glyph, string Hue)[] signs = [("heart", "Rose"), ("comment", "Info"), ("heart", "Rose"), ("retweet", "Happiness")];

    private VedizaPostViewModel? shown;

    public IReadOnlyList<VedizaPostViewModel>? Posts { get => GetValue(PostsProperty); set => SetValue(PostsProperty, value); }

    /// <summary>Its place in the list.</summary>
    public int Index { get; set; }

    protected override void OnAttachedToVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnAttachedToVisualTree(e);
        Follow(Posts, true);
        Show();
    }

    protected override void OnDetachedFromVisualTree(VisualTreeAttachmentEventArgs e)
    {
        base.OnDetachedFromVisualTree(e);
        Follow(Posts, false);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // Outside the tree nothing is followed yet; OnAttachedToVisualTree takes up whatever list
        // is set by then.
        if (change.Property != PostsProperty || VisualRoot is null)
            return;
        Follow(change.OldValue, false);
        Follow(change.NewValue, true);
        Show();
    }

    private void Follow(object? posts, bool isOn)
    {
        if (posts is not INotifyCollectionChanged list)
            return;
        // Removing first, which does nothing if the handler is not there, keeps it from being on
        // the list twice.
        list.CollectionChanged -= Change;
        if (isOn)
            list.CollectionChanged += Change;
    }

    private void Change(object? sender, NotifyCollectionChangedEventArgs e) => Show();

    /// <summary>
    /// Setting Index does not call this, so it should be set before the control is attached. A
    /// place past the end, or no list, clears the bubble.
    /// </summary>
    private void Show()
    {
        var post = Posts is { } posts && Index < posts.Count ? posts[Index] : null;
        if (post == shown)
            return;
        shown = post;
        var (glyph, hue) = signs[Index % signs.Length];
        Child = post is null ? null : new Border
        {
            Classes = { "bubble" },
            Child = new StackPanel { Children = { Face(post), new Icon { Text = glyph, Foreground = Look.Brush(hue) } } },
        };
    }

    /// <summary>
    /// The player's own post comes first, then a sign; only a post with neither gets a portrait by
    /// name.
    /// </summary>
    private static Control Face(VedizaPostViewModel post) =>
        post.IsPlayerPosted ? new PlayerFace() : post.Sign is { } sign ? new Tile { Glyph = sign } : new PortraitView { Act = post.DisplayName };
}
