using Vantro.Engine;

namespace Vantro.Client.Core;

public static partial class CameraUtility
{
    /// <summary>The one that shows the scene. Whoever changes the view sets it.</summary>
    public static Camera CurrentPrimaryCamera { get; set; }
}
