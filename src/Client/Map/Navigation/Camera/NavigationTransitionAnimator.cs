using System.Collections;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

[NotBuilt]
public class NavigationTransitionAnimator : Behaviour
{
    public bool ViewTransitioning { get; set; }
    public NodeDepth CurrentDepth => default;
    public int CurrentLayer => 0;
    public Camera NormalCamera => null;
    public NavigationZoom MainZoomCam => null;
    public NavigationPan MainPanCam => null;
    public NavigationCamera NavigationCamera => null;
    public Vector3 CurrentPosition => default;
    public Transform CurrentDepthTransform => null;
    public bool AllowedToGoDown => false;
    public bool AllowedToGoUp => false;

    public Vector3 WorldToDepth(Vector3 worldPosition) => worldPosition;
    public Vector3 WorldToDepth(Vector3 worldPosition, NodeDepth depth) => worldPosition;
    public Vector3 DepthToWorldPosition(Vector3 depthPosition, NodeDepth depth) => depthPosition;

    public void InitViewTransforms(Transform galaxy, Transform system)
    {
    }

    public void SetZoomPositionAtDepth(Vector3 pos, NodeDepth depth)
    {
    }

    public void TransitionDown(Vector3 pos)
    {
    }

    public void TransitionUp()
    {
    }

    public void SnapToDepth(NodeDepth depth, bool resetCamlocalPosition)
    {
    }

    public void DataReceived()
    {
    }

    public IEnumerator DoBlur() => null;
    public IEnumerator ClearBlur() => null;

    public void SetLayer(NodeDepth depth)
    {
    }

    public void SetLayer(int layer)
    {
    }
}
