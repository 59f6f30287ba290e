namespace Vantro.Client.Core;

public class SceneTransition
{
    /// <summary>Puts itself here when its scene has been loaded.</summary>
    public SceneTransitionManager Manager { get => Late.Of(field); set; }
}
