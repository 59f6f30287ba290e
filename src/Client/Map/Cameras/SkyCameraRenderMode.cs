namespace Vantro.Client.CameraController;

public enum SkyCameraRenderMode
{
    /// <summary>The camera of the sky draws stars and planets behind the scene.</summary>
    Normal,

    /// <summary>Only the sky that is painted lies behind the scene.</summary>
    Skybox,
}
