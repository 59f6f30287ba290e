using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Client.Core;

public static partial class CameraUtility
{
    /// <summary>The one that shows the scene. Whoever changes the view sets it.</summary>
    [AllowNull] public static Camera CurrentPrimaryCamera { get; set; }

    /// <summary>The one that draws stars and planets behind the scene; null where none does.</summary>
    public static Camera? CurrentSkyCamera => Rig.Initialized && Rig.Instance.SkyCamera != null
        ? Rig.Instance.SkyCamera.Camera : Camera.All.FirstOrDefault(static camera => camera.SceneObject.Tag == "SkyCamera");
}
