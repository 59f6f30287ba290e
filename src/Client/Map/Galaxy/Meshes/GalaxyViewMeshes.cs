using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// What stands still in the galaxy: lanes, small stars, long lanes. It lies in a grid of meshes, so that thousands of lanes cost a
/// few boxes to test and a few calls to draw. From far lanes fade, and the small stars come.
/// </summary>
public class GalaxyViewMeshes : Behaviour, INavigationZoom
{
    const int StarColumns = 2;
    const int PathColumns = 5;

    static readonly Plane[] _planes = new Plane[6];

    [Stored] Transform _pathParent;
    [Stored] SceneObject _minorStarPrefab;
    [Stored] SceneObject _openPathsPrefab;
    [Stored] SceneObject _lockedPathsPrefab;
    [Stored] SceneObject _tolledPathsPrefab;
    [Stored] SceneObject _superHighwayPrefab;
    [Stored] SuperHighwaySettings _superHighwaySettings;
    [Stored] NavigationStarSettings _starSettings;

    readonly List<GalaxyMinorStarObject> _minorStarList = new();
    readonly List<GalaxyPathObject> _pathList = new();
    readonly GalaxySuperHighwayObject _superHighwayObject = new();
    List<INavigationZoom> _childrenZoomComponents = new();
    GalaxyExtents _galaxyExtents;
    bool _showMinorStars;

    /// <summary>What it shows; null before the first and once it was cleared.</summary>
    public OptimisedGalaxy? Galaxy { get; private set; }

    static NavigationTransitionAnimator Animator => NavigationSectionManager.Instance.NavigationTransitionAnimator;

    protected override void OnStarted()
    {
        _childrenZoomComponents = GetComponentsInChildren<INavigationZoom>().Where(listener => listener != (INavigationZoom)this).ToList();
        SystemEvents.ConnectionRequirementsUpdatedEvent += OnConnectionUnlocked;
        NavigationZoom.AddZoomListener(this);
    }

    protected override void OnDestroyed()
    {
        NavigationZoom.RemoveZoomListener(this);
    }

    protected override void OnUpdate()
    {
        var camera = Animator.MainPanCam.SceneCamera;
        GeomUtil.CalculateFrustumPlanes(_planes, camera.ViewProjection);
        foreach (var part in _pathList)
            part.TestVisibility(_planes);
        if (!_showMinorStars)
            return;

        foreach (var part in _minorStarList)
            part.TestVisibility(_planes);
    }

    /// <param name="createSuperHighways">The player has come far enough to see them.</param>
    public void Create(OptimisedGalaxy galaxy, bool createSuperHighways)
    {
        Clear();
        Galaxy = galaxy;
        _galaxyExtents = CalcGalaxyExtents(galaxy);

        foreach (var rect in Cells(StarColumns))
        {
            var stars = new GalaxyMinorStarObject(rect);
            if (stars.AddMinorStarMesh(galaxy, _pathParent, _minorStarPrefab, _starSettings))
                _minorStarList.Add(stars);
        }

        foreach (var rect in Cells(PathColumns))
        {
            var paths = new GalaxyPathObject(rect);
            if (paths.AddPathMeshes(galaxy, _pathParent, _openPathsPrefab, _lockedPathsPrefab, _tolledPathsPrefab))
                _pathList.Add(paths);
        }

        if (createSuperHighways)
            SetSuperHighwayPaths(galaxy);
        OnZoomChanged(Animator.MainZoomCam.CurrentZoomLevel);
    }

    /// <summary>Once the camera shows it: until then it needs the size of what it shows.</summary>
    public void TellCameraSize() => Animator.NavigationCamera.SetGalaxyViewSizeData(_galaxyExtents, NodeDepth.Galaxy);

    public void Clear()
    {
        Galaxy = null;
        _minorStarList.ForEach(static part => part.Clear());
        _minorStarList.Clear();
        GalaxyPathObject.ClearStaticData();
        _pathList.ForEach(static part => part.Clear());
        _pathList.Clear();
        _superHighwayObject.Clear();
    }

    public void PlayMoodSFX(bool play)
    {
        if (play)
            NavigationSoundMusicManager.PlayNavigationMoodSFX(GameEvents.ENVIRONMENT_NEUTRAL, GameEvents.ENVIRONMENT_NEUTRAL);
    }

    public void SuperHighwaysRequiredLevelReached()
    {
        // Inside a system there is no galaxy to add them to; it gets them when it is made again.
        if (Galaxy != null && !_superHighwayObject.Initialised)
            SetSuperHighwayPaths(Galaxy);
    }

    public void OnZoomChanged(ZoomLevels level)
    {
        _showMinorStars = level == ZoomLevels.Far;
        // Which of them are seen, the next look through the camera decides.
        if (!_showMinorStars)
            _minorStarList.ForEach(static part => part.SetActive(false));

        foreach (var listener in _childrenZoomComponents)
            listener.OnZoomChanged(level);
        _superHighwayObject.UpdateZoomLevel(level, _superHighwaySettings);
    }

    static GalaxyExtents CalcGalaxyExtents(OptimisedGalaxy galaxy)
    {
        var extents = new GalaxyExtents();
        if (galaxy.NodesCount > 0)
            extents.Set(galaxy.XCoords.Min(), galaxy.XCoords.Max(), galaxy.YCoords.Min(), galaxy.YCoords.Max());
        return extents;
    }

    /// <summary>The galaxy in a square grid, column by column.</summary>
    IEnumerable<Rect> Cells(int columns)
    {
        var size = new Vector2(_galaxyExtents.LengthX, _galaxyExtents.LengthZ) / columns;
        for (var column = 0; column < columns; column++)
        {
            for (var row = 0; row < columns; row++)
                yield return new Rect(new Vector2(_galaxyExtents.MinX, _galaxyExtents.MinZ) + size * new Vector2(column, row), size);
        }
    }

    void SetSuperHighwayPaths(OptimisedGalaxy galaxy)
    {
        _superHighwayObject.Clear();
        _superHighwayObject.AddSuperHighwayMeshes(galaxy, _pathParent, _superHighwayPrefab, _superHighwaySettings, Animator.MainZoomCam.CurrentZoomLevel);
    }

    void OnConnectionUnlocked()
    {
        foreach (var part in _pathList)
        {
            if (part.ContainsNewUnlockedPath())
                part.RebuildPathMeshes(_pathParent, _openPathsPrefab, _lockedPathsPrefab, _tolledPathsPrefab);
        }

        if (Galaxy != null && _superHighwayObject.ContainsNewUnlockedPath())
            SetSuperHighwayPaths(Galaxy);
    }
}
