namespace Vantro.Client.CameraController;

/// <summary>A view of the scene that knows how near it is: 0 for the nearest, 1 for the farthest.</summary>
public interface INormalizedLODValue
{
    float NormalizedLOD { get; }
}
