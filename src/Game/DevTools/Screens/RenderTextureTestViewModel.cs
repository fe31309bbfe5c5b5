namespace KEL;

/// <summary>The player's character as it is drawn right now.</summary>
public sealed class RenderTextureTestViewModel : ViewModelBase, IDialog
{
    public RenderTextureTestViewModel() => CloseCommand = new DelegateCommand(() => Shell.Leave(this));

    public ImageSource? Viewport { get; } = ResourceImageConverter.Convert("render_textures/character");
    public DelegateCommand CloseCommand { get; }
}
