using System;

namespace Vantro.Orvex.Navigation;

/// <summary>Puts an outline around the markers of a fleet.</summary>
public class PipOutline : Behaviour
{
    SceneObject?[] _pipHighlights = [];
    bool _outlineEnabled;

    public bool OutlineEnabled
    {
        get => _outlineEnabled;
        set
        {
            if (_outlineEnabled == value)
                return;

            _outlineEnabled = value;
            foreach (var highlight in _pipHighlights)
                highlight.SetActiveWithNullCheck(value);
        }
    }

    public void Initialise(FleetMeshSelector.FleetMesh[] pipMeshes, SceneObject? template) =>
        _pipHighlights = Array.ConvertAll(pipMeshes, pip => CheckSpawnPipOutline(pip, template));

    public void CleanupHostileHighlight()
    {
        Array.ForEach(_pipHighlights, static highlight => Destroy(highlight));
        _pipHighlights = [];
    }

    /// <summary>Null for a marker that has one already; several may share it.</summary>
    static SceneObject? CheckSpawnPipOutline(FleetMeshSelector.FleetMesh pip, SceneObject? template)
    {
        if (pip?.Object == null || template == null || pip.Object.Transform.Children.Count > 0)
            return null;

        var outline = Instantiate(template, pip.Object.Transform);
        if (outline.GetComponent<MeshRenderer>() is { } copy && pip.Object.GetComponent<MeshRenderer>() is { } original)
            copy.Mesh = original.Mesh;
        outline.SetActive(false);
        GameObjectUtils.SetLayerRecursive(outline, pip.Object.Layer);
        return outline;
    }
}
