using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Switches the map between the galaxy and one system. Each has a root of its own in the scene and a layer of its own; the
/// camera goes from one root to the other. Whoever asks for a switch says with <see cref="DataReceived"/> when the target is ready.
/// </summary>
public partial class NavigationTransitionAnimator : Behaviour
{
    static readonly int _galaxyLayer = Layers.IndexOf("GalaxyView");
    static readonly int _solarSystemLayer = Layers.IndexOf("SolarSystemView");

    /// <summary>What only the map's own cameras may see, as the map can lie where another scene stands.</summary>
    public static readonly int MapLayers = 1 << _galaxyLayer | 1 << _solarSystemLayer | 1 << MapSky.Layer;

    [Stored] NavigationZoom _mainZoomCam;
    [Stored] NavigationPan _mainPanCam;
    [Stored] NavigationCamera _navigationCamera;
    [Stored] Camera _normalCamera;

    /// <summary>The map's sky and light, which would also change the picture of other scenes.</summary>
    [Stored] SceneObject _surroundings;

    /// <summary>Marks the place that the camera dives into.</summary>
    [Stored] Transform _zoomInMarker;

    /// <summary>Names of the layers that are always seen.</summary>
    [Stored] string[] _alwaysSeen = ["Default", BuildingBlock.UniverseBodyLayer];

    /// <summary>The galaxy's, then the system's.</summary>
    readonly Transform[] _nodePositions = new Transform[2];
    readonly Vector3[] _zoomInPositions = new Vector3[2];
    NavigationManager Map => Beside(ref field);
    bool _dataReceived;

    public bool ViewTransitioning { get; set; }

    /// <summary>0 before the first switch.</summary>
    public NodeDepth CurrentDepth { get; private set; }

    public int CurrentLayer { get; private set; }
    public Camera NormalCamera => _normalCamera;

    /// <summary>The map has the window. Until it does, the player sees the place they come from.</summary>
    public bool IsInSight
    {
        get => _normalCamera.Enabled;
        set
        {
            _normalCamera.Enabled = value;
            _surroundings.SetActive(value);
        }
    }

    public NavigationZoom MainZoomCam => _mainZoomCam;
    public NavigationPan MainPanCam => _mainPanCam;
    public NavigationCamera NavigationCamera => _navigationCamera;

    /// <summary>What the camera looks at, in the coordinates of the depth on view.</summary>
    public Vector3 CurrentPosition => _mainPanCam.CurrentPosition;

    /// <summary>The root of the depth on view; null before the first switch.</summary>
    public Transform? CurrentDepthTransform => RootOf(CurrentDepth);

    public bool AllowedToGoDown => !ViewTransitioning && CurrentDepth != NodeDepth.SolarSystem;
    public bool AllowedToGoUp => !ViewTransitioning && CurrentDepth != NodeDepth.Galaxy;

    /// <summary>A switch that ends with the map must not hold the next one.</summary>
    protected override void OnDisabled()
    {
        StopAllRoutines();
        Release();
    }

    public Vector3 WorldToDepth(Vector3 worldPosition) => WorldToDepth(worldPosition, CurrentDepth);

    /// <summary>The depths that have no root keep the scene's coordinates.</summary>
    public Vector3 WorldToDepth(Vector3 worldPosition, NodeDepth depth) => worldPosition - OriginOf(depth);

    public Vector3 DepthToWorldPosition(Vector3 depthPosition, NodeDepth depth) => depthPosition + OriginOf(depth);

    public void InitViewTransforms(Transform galaxy, Transform system) => (_nodePositions[0], _nodePositions[1]) = (galaxy, system);

    public void SetZoomPositionAtDepth(Vector3 pos, NodeDepth depth)
    {
        if (IndexOf(depth) is not (>= 0 and var index))
            return;

        _zoomInPositions[index] = pos;
        _zoomInMarker.Position = OriginOf(depth) + pos;
    }

    /// <summary>Leads into a system.</summary>
    /// <param name="pos">Its place in the galaxy.</param>
    public void TransitionDown(Vector3 pos)
    {
        if (!MayStart(AllowedToGoDown))
            return;

        _zoomInMarker.Position = pos;
        _dataReceived = false;
        StartRoutine(TriggerZoomIn());
    }

    /// <summary>Leads back into the galaxy.</summary>
    public void TransitionUp()
    {
        if (MayStart(AllowedToGoUp))
            StartRoutine(TriggerZoomOut());
    }

    /// <summary>Goes there without a flight.</summary>
    public void SnapToDepth(NodeDepth depth, bool resetCamlocalPosition)
    {
        if (!MayStart(!ViewTransitioning))
            return;

        _dataReceived = false;
        StartRoutine(TriggerSnapToDepth(depth, resetCamlocalPosition));
    }

    /// <summary>The target of the switch can be shown now.</summary>
    public void DataReceived() => _dataReceived = true;

    public void SetLayer(NodeDepth depth)
    {
        SetLayer(LayerOf(depth));
        Map.DepthChanged();
    }

    public void SetLayer(int layer)
    {
        CurrentLayer = layer;
        _normalCamera.CullingMask = Layers.Mask(_alwaysSeen) | 1 << layer;
    }

    public static int LayerOf(NodeDepth depth) => depth switch
    {
        NodeDepth.SolarSystem => _solarSystemLayer,
        NodeDepth.Galaxy => _galaxyLayer,
        _ => 0
    };

    static bool MayStart(bool isAllowed) => isAllowed && !NavigationZoom.IgnoreIO;

    static int IndexOf(NodeDepth depth) => depth switch
    {
        NodeDepth.Galaxy => 0,
        NodeDepth.SolarSystem => 1,
        _ => -1
    };

    Transform? RootOf(NodeDepth depth) => IndexOf(depth) is >= 0 and var index && _nodePositions[index] != null ? _nodePositions[index] : null;

    Vector3 OriginOf(NodeDepth depth) => RootOf(depth)?.Position ?? Vector3.Zero;

    void Hold(bool isHeld) => NavigationPan.BlockPan = NavigationZoom.IgnoreIO = isHeld;

    void Release()
    {
        Hold(false);
        ViewTransitioning = false;
    }
}
