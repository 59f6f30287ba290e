/*
 * Gathers the stars inside one rectangle that aren't of primary priority into a single mesh, and
 * shows or hides that mesh as a whole. AddMinorStarMesh has to succeed first, as it sets the
 * bounds that TestVisibility checks against the camera's planes.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The small stars of one part of the galaxy.</summary>
public sealed class GalaxyMinorStarObject(Rect rect)
{
    readonly Rect _rect = rect;
    SceneObject? _starGo;
    Bounds _bounds;

    /// <returns>False when the part has no small stars.</returns>
    public bool AddMinorStarMesh(OptimisedGalaxy galaxy, Transform parentGo, SceneObject starPrefab, NavigationStarSettings settings)
    {
        GalaxyMinorStarMesh? mesh = null;
        for (var i = 0; i < galaxy.NodesCount; i++)
        {
            var position = new Vector2(galaxy.XCoords[i], galaxy.YCoords[i]);
            if ((GalaxyNodePriority)galaxy.Priorities[i] == GalaxyNodePriority.Primary || !_rect.Contains(position))
                continue;

            // The object is made at the first fitting star, so a part without any leaves nothing
            // in the scene.
            if (mesh == null)
            {
                _starGo = EngineObject.Instantiate(starPrefab, parentGo, keepWorldPlace: true);
                _starGo.Layer = parentGo.SceneObject.Layer;
                mesh = _starGo.GetComponent<GalaxyMinorStarMesh>()!;
            }

            mesh.AddStar(position, settings.ColorOf(galaxy.AssetIds[i]));
        }

        if (mesh == null || !mesh.PopulateMesh())
            return false;

        // Has to come before the points are cleared, because GetBounds starts from the first
        // point.
        _bounds = mesh.GetBounds();
        mesh.ClearPointsList();
        return true;
    }

    public void Clear()
    {
        EngineObject.Destroy(_starGo);
        _starGo = null;
    }

    public void TestVisibility(ReadOnlySpan<Plane> planes) => SetActive(Frustum.Sees(planes, _bounds));

    public void SetActive(bool visible)
    {
        if (_starGo != null)
            _starGo.SetActive(visible);
    }
}
