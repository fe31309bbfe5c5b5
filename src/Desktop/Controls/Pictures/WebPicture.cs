namespace KEL.Desktop;

/// <summary>A picture that only the web has. Until it has come, what lies below is seen.</summary>
public sealed class WebPicture : SquarePictureView
{
    protected override Subject? GetSubject() => Fetched();
}
