namespace Vantro.Orvex.Universe;

/// <summary>Sits on the camera that draws stars and planets behind the scene.</summary>
public class SkyCamera : Behaviour
{
    /// <summary>How far the camera moves along its way when the scene is seen from nearest.</summary>
    [Stored] public float zoomFactor = 0.2f;

    public Camera? Camera => GetComponent<Camera>();
}
