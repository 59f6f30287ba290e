using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Places an object of the scene once, at a point of the view: shares of its size, and the distance.</summary>
public class AnchorToScreen : Behaviour
{
    [Stored] Vector3 ndcPosition;

    bool done;

    protected override void OnLateUpdate()
    {
        var camera = CameraUtility.CurrentPrimaryCamera;
        if (done || camera == null)
            return;

        Transform.Position = camera.ViewportToWorld(ndcPosition);
        done = true;
    }
}
