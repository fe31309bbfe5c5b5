namespace KEL.Engine;

/// <summary>What draws 3D scenes into surfaces.</summary>
public interface IStage
{
}
