/*
 * Draws the lanes that start from stars inside one rectangle, sorted by look into up to three
 * meshes. AddPathMeshes collects the lanes, claims those that no earlier part has taken and builds
 * the meshes; RebuildPathMeshes builds again from the claimed lanes alone. The claims are static
 * and shared by all parts, so the order in which parts are filled decides who owns a lane across a
 * border. ClearStaticData has to run before a galaxy is laid out anew, or its lanes would still
 * count as taken.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// The lanes of one part of the galaxy: one mesh for open ones, one for locked ones, one for those that take a toll. They are
/// shown and hidden together. A lane that leads out of the part belongs to the first part that has one of its ends.
/// </summary>
public sealed class GalaxyPathObject(Rect rect)
{
    /// <summary>Every lane that some part has.</summary>
    static readonly HashSet<(long, long)> _drawnConnections = new();
    static readonly List<GalaxyNodeConnection> _connectionList = new();
    /// <summary>
    /// A buffer that GetConnections fills for one star after another; it is kept between parts and
    /// made anew only when the galaxy's largest connection count differs.
    /// </summary>
    static GalaxyNodeConnection[]? _connectionsNodes;

    readonly Rect _rect = rect;
    readonly List<GalaxyNodeConnection> _ownConnections = new();
    /// <summary>
    /// The lanes that were locked at the last build. One of them that reports itself unlocked now
    /// shows that the meshes are out of date.
    /// </summary>
    readonly List<GalaxyNodeConnection> _lockedConnections = new();

    SceneObject? _openPathGo;
    SceneObject? _lockedPathGo;
    SceneObject? _tolledPathGo;
    Bounds? _bounds;

    public static void ClearStaticData()
    {
        _connectionsNodes = null;
        _connectionList.Clear();
        _drawnConnections.Clear();
    }

    /// <summary>Locked lanes come first, since a lane counts as locked when one of its directions is; then those with a toll.</summary>
    public static int CompareConnections(GalaxyNodeConnection a, GalaxyNodeConnection b)
    {
        // False sorts before true, so the locked lane comes first; for the toll the two sides are
        // swapped, which puts true first. The unique code settles ties, since List.Sort doesn't
        // keep the order of equal items.
        var order = a.Unlocked.CompareTo(b.Unlocked);
        order = order != 0 ? order : b.HasToll.CompareTo(a.HasToll);
        return order != 0 ? order : a.GetUniqueCode().CompareTo(b.GetUniqueCode());
    }

    /// <returns>False when the part has no lanes of its own.</returns>
    public bool AddPathMeshes(OptimisedGalaxy galaxy, Transform parentGo, SceneObject openPathPrefab, SceneObject lockedPathPrefab, SceneObject tolledPathPrefab)
    {
        CollectConnections(galaxy);
        foreach (var connection in _connectionList)
        {
            // Both directions of a lane have the same ends, so only the first in the sorted list
            // gets in. If 3 to 7 is open and 7 to 3 is locked, and both were collected here, the
            // locked one comes first and the lane is drawn as locked.
            if (_drawnConnections.Add(EndsOf(connection)))
                _ownConnections.Add(connection);
        }

        _connectionList.Clear();
        return BuildMeshes(parentGo, openPathPrefab, lockedPathPrefab, tolledPathPrefab);
    }

    /// <summary>Has to be called when a lane has opened.</summary>
    public bool RebuildPathMeshes(Transform parentGo, SceneObject openPathPrefab, SceneObject lockedPathPrefab, SceneObject tolledPathPrefab)
    {
        // The old objects have to go first: Take would hand them back, and PopulateMesh refuses a
        // mesh that is already made, which would leave the part without bounds.
        ClearObjects();
        return BuildMeshes(parentGo, openPathPrefab, lockedPathPrefab, tolledPathPrefab);
    }

    public bool ContainsNewUnlockedPath() => _lockedConnections.Exists(static connection => connection.Unlocked);

    /// <summary>
    /// Doesn't give back the part's claims in the shared set; that takes ClearStaticData.
    /// </summary>
    public void Clear()
    {
        ClearObjects();
        _ownConnections.Clear();
        _lockedConnections.Clear();
    }

    /// <summary>
    /// Without bounds there is nothing to see, so the part is hidden without a test.
    /// </summary>
    public void TestVisibility(ReadOnlySpan<Plane> planes) => SetActive(_bounds is { } bounds && Frustum.Sees(planes, bounds));

    public void SetActive(bool visible)
    {
        Show(_openPathGo, visible);
        Show(_lockedPathGo, visible);
        Show(_tolledPathGo, visible);
    }

    static void Show(SceneObject? path, bool visible)
    {
        if (path != null)
            path.SetActive(visible);
    }

    /// <summary>
    /// Puts the smaller id first, so that 7 to 3 and 3 to 7 both give (3, 7).
    /// </summary>
    static (long, long) EndsOf(GalaxyNodeConnection connection)
    {
        var (source, destination) = (connection.SourceNodeId, connection.DestinationNodeId);
        return source < destination ? (source, destination) : (destination, source);
    }

    /// <summary>
    /// Makes the object on first use and stores it through the ref, so a look that no lane has
    /// costs no object.
    /// </summary>
    static GalaxyPathMesh Take(SceneObject prefab, Transform parentGo, ref SceneObject? path)
    {
        if (path != null)
            return path.GetComponent<GalaxyPathMesh>()!;

        path = EngineObject.Instantiate(prefab, parentGo, keepWorldPlace: true);
        path.Layer = parentGo.SceneObject.Layer;
        return path.GetComponent<GalaxyPathMesh>()!;
    }

    void CollectConnections(OptimisedGalaxy galaxy)
    {
        if (_connectionsNodes?.Length != galaxy.MaxConnectionCount)
            _connectionsNodes = new GalaxyNodeConnection[galaxy.MaxConnectionCount];

        _connectionList.Clear();
        for (var i = 0; i < galaxy.NodesCount; i++)
        {
            if (!_rect.Contains(new Vector2(galaxy.XCoords[i], galaxy.YCoords[i])))
                continue;

            var count = new GalaxyNode(i).GetConnections(ref _connectionsNodes);
            // Only the first count entries belong to this star; those behind them may be left from
            // another one.
            for (var k = 0; k < count; k++)
            {
                if (!_connectionsNodes[k].IsSuperHighway())
                    _connectionList.Add(_connectionsNodes[k]);
            }
        }

        _connectionList.Sort(CompareConnections);
    }

    bool BuildMeshes(Transform parentGo, SceneObject openPathPrefab, SceneObject lockedPathPrefab, SceneObject tolledPathPrefab)
    {
        // Filled again below from the present state, so a lane that has opened since is no longer
        // reported as new.
        _lockedConnections.Clear();
        foreach (var connection in _ownConnections)
        {
            var (source, destination) = (connection.SourceNode.GalaxyPosition, connection.DestinationNode.GalaxyPosition);
            var mesh = !connection.Unlocked ? Take(lockedPathPrefab, parentGo, ref _lockedPathGo)
                : connection.HasToll ? Take(tolledPathPrefab, parentGo, ref _tolledPathGo)
                : Take(openPathPrefab, parentGo, ref _openPathGo);
            mesh.AddPath(new Vector2(source.X, source.Z), new Vector2(destination.X, destination.Z));
            if (!connection.Unlocked)
                _lockedConnections.Add(connection);
        }

        _bounds = null;
        foreach (var path in (ReadOnlySpan<SceneObject?>)[_openPathGo, _tolledPathGo, _lockedPathGo])
        {
            if (path == null || path.GetComponent<GalaxyPathMesh>() is not { } mesh || !mesh.PopulateMesh())
                continue;

            var bounds = mesh.GetBounds();
            // The first mesh sets the bounds and later ones widen them, so that one test covers
            // all three.
            _bounds = _bounds is { } others ? others.Including(bounds) : bounds;
            mesh.ClearPointsList();
        }

        return _bounds != null;
    }

    void ClearObjects()
    {
        EngineObject.Destroy(_openPathGo);
        EngineObject.Destroy(_lockedPathGo);
        EngineObject.Destroy(_tolledPathGo);
        (_openPathGo, _lockedPathGo, _tolledPathGo, _bounds) = (null, null, null, null);
    }
}
