using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>Which panel shows one kind of thing. It is made when it is first wanted.</summary>
public class ObjectViewerSpawnInfo
{
    [Stored] public ObjectViewerType Type;
    [Stored] public SceneObject ViewerPrefab = null!;

    public ObjectViewerBaseWidget? ObjectViewerBaseWidget { get; set; }
    [MemberNotNullWhen(true, nameof(ObjectViewerBaseWidget))] public bool IsSpawned => ObjectViewerBaseWidget != null;
}
