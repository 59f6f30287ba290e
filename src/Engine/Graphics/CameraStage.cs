namespace Vantro.Engine;

/// <summary>Points in a camera's drawing where full-screen passes can run.</summary>
public enum CameraStage
{
    BeforeTransparent,
    AfterTransparent,
    AfterAll,
}
