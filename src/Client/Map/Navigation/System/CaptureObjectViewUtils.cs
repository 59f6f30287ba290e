using System.Collections.Generic;

namespace Vantro.Orvex.Navigation;

/// <summary>Marks what can be captured in a system, and where hostiles come from.</summary>
public class CaptureObjectViewUtils : Behaviour
{
    const int CaptureObject = 0;
    const int MarauderSpawnPoint = 1;

    /// <summary>The objects stand in the order of the two numbers above.</summary>
    [Stored] List<SceneObject> _captureObjectPrefabs = new();

    readonly List<SceneObject> _newObjects = new();

    public void Populate(NodeSystem system)
    {
        Clear();
        foreach (var node in system.CaptureObjects.Values)
            AddCaptureObject(node, CaptureObject);
        foreach (var node in system.MarauderSpawnPoints.Values)
            AddCaptureObject(node, MarauderSpawnPoint);
    }

    public void AddCaptureObject(NodeSystem node, int index)
    {
        var marker = Instantiate(_captureObjectPrefabs[index], Transform);
        marker.Transform.LocalPosition = node.NodeData.Coords.ToVec3XZ();
        _newObjects.Add(marker);
    }

    public void Clear()
    {
        foreach (var marker in _newObjects)
            Destroy(marker);
        _newObjects.Clear();
    }
}
