namespace Halvane.Tessaro;

/// <summary>An item of a <see cref="TessaroCollection"/>.</summary>
public sealed class CollectionItemIndexTag : Behaviour
{
    /// <summary>Counts from 1; -1 for an item of another collection.</summary>
    public int ComputeIndex(SceneObject? collection)
    {
        for (var at = Transform; collection != null && at.Parent != null; at = at.Parent)
        {
            if (ReferenceEquals(at.Parent, collection.Transform))
                return at.SiblingIndex + 1;
        }

        return -1;
    }
}
