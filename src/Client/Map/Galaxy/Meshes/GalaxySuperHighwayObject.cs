/*
 * Sorts the galaxy's long lanes into an open and a locked mesh, which are made only when a lane
 * needs them. AddSuperHighwayMeshes adds all ribbons first and then fills the meshes;
 * UpdateZoomLevel later changes their look in place. Clear has to come before lanes are added
 * again, since new ribbons would otherwise join the old ones in the same mesh.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>The galaxy's long lanes: one mesh for the open ones, one for those still locked.</summary>
public sealed class GalaxySuperHighwayObject
{
    readonly List<GalaxyNodeConnection> _lockedConnections = new();
    GalaxySuperHighwayMesh? _lockedPathMesh;
    GalaxySuperHighwayMesh? _unlockedPathMesh;

    /// <summary>True also when there turned out to be none.</summary>
    public bool Initialised { get; private set; }

    public void AddSuperHighwayMeshes(OptimisedGalaxy galaxy, Transform parent, SceneObject superHighwayPrefab, SuperHighwaySettings settings, ZoomLevels zoomLevel)
    {
        // Set before the loop, so a galaxy without long lanes counts as done and isn't tried
        // again.
        Initialised = true;
        var drawn = new HashSet<(long, long)>();
        foreach (var index in galaxy.SuperHighwaysIndices)
        {
            var connection = new GalaxyNodeConnection(index);
            var (source, destination) = (connection.SourceNodeId, connection.DestinationNodeId);
            // Ends are compared smaller id first, so 9 to 4 and 4 to 9 are both (4, 9) and the
            // second is skipped.
            if (!drawn.Add(source < destination ? (source, destination) : (destination, source)))
                continue;

            var isOpen = connection.Unlocked;
            if (!isOpen)
                _lockedConnections.Add(connection);
            // A ref to the field itself, so the mesh made below is kept there for the next lane of
            // its kind.
            ref var mesh = ref isOpen ? ref _unlockedPathMesh : ref _lockedPathMesh;
            if (mesh == null)
            {
                mesh = EngineObject.Instantiate(superHighwayPrefab, parent).GetComponent<GalaxySuperHighwayMesh>()!;
                mesh.SceneObject.Layer = parent.SceneObject.Layer;
            }

            mesh.AddConnectionMesh(connection, settings, zoomLevel);
        }

        if (_lockedPathMesh != null)
            _lockedPathMesh.FillMesh();
        if (_unlockedPathMesh != null)
            _unlockedPathMesh.FillMesh();
    }

    public void Clear()
    {
        Initialised = false;
        Drop(ref _unlockedPathMesh);
        Drop(ref _lockedPathMesh);
        _lockedConnections.Clear();
    }

    public bool ContainsNewUnlockedPath() => _lockedConnections.Exists(static connection => connection.Unlocked);

    public void UpdateZoomLevel(ZoomLevels zoomLevel, SuperHighwaySettings settings)
    {
        if (_unlockedPathMesh == null && _lockedPathMesh == null)
            return;

        var look = settings.GetSettingsForZoomLevel(zoomLevel);
        if (_unlockedPathMesh != null)
            _unlockedPathMesh.UpdateZoomSettings(look);
        if (_lockedPathMesh != null)
            _lockedPathMesh.UpdateZoomSettings(look);
    }

    /// <summary>
    /// Destroys the whole scene object, not just the mesh component, and empties the field so that
    /// the next lane gets a new one.
    /// </summary>
    static void Drop(ref GalaxySuperHighwayMesh? mesh)
    {
        if (mesh != null)
            EngineObject.Destroy(mesh.SceneObject);
        mesh = null;
    }
}
