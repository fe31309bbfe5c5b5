namespace KEL.Engine;

/// <summary>Draws a camera's view into a surface. Without one, surfaces keep what they hold.</summary>
public interface IStage
{
    void Render(Camera camera, Surface target);
}
