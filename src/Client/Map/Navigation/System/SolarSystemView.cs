using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>What stands still in the system on view: its planets, and how far a ship has to go to warp.</summary>
public class SolarSystemView : Behaviour
{
    /// <summary>How much lighter the dark sides of its bodies are, and how much denser their air.</summary>
    [Stored] float _ambientAdd;
    [Stored] float _atmosphereAdd;
    [Stored] SceneObject _warpCirclePrefab;
    [Stored] PlanetViewUtils _planetViewUtil;
    [Stored] CaptureObjectViewUtils _captureObjectUtil;

    readonly List<SceneObject> _newObjects = new();

    public float AmbientAdd => _ambientAdd;
    public float AtmosphereAdd => _atmosphereAdd;

    /// <summary>Null before the first.</summary>
    public NodeSystem? CurrentNodeData { get; private set; }

    public bool IsBackdropEnabled
    {
        get => _planetViewUtil.IsBackdropEnabled;
        set => _planetViewUtil.IsBackdropEnabled = value;
    }

    /// <summary>Takes the place of what was shown.</summary>
    public void Populate(NodeSystem system, long nodeId, NodeDepth depth)
    {
        if (system == null)
        {
            Debug.LogError("Missing NodeSystem data to populate SolarSystem.");
            return;
        }

        if (CurrentNodeData != null)
            Clear();
        CurrentNodeData = system;
        AddCircle(_warpCirclePrefab, system.Radius);
        _planetViewUtil.Populate(system, nodeId, depth);
        _captureObjectUtil.Populate(system);
    }

    public void Clear()
    {
        _newObjects.ForEach(Destroy);
        _newObjects.Clear();
        CurrentNodeData = null;
    }

    public void PlayMoodSFX(bool play) => _planetViewUtil.PlayMoodSFX(play);

    static void Destroy(SceneObject made) => EngineObject.Destroy(made);

    void AddCircle(SceneObject prefab, float radius)
    {
        var circle = Instantiate(prefab, Transform);
        _newObjects.Add(circle);
        circle.GetComponentInChildren<UICircleRenderer>(includeInactive: true)!.Radius = radius;
    }
}
