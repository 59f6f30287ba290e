namespace Halvane.Tessaro;

public sealed class HierarchyPathNode
{
    [Stored] public string name = "";

    /// <summary>How many siblings before it have the same name.</summary>
    [Stored] public int nameSiblingIndex;

    public override string ToString() => $"{name}:{nameSiblingIndex}";
}
