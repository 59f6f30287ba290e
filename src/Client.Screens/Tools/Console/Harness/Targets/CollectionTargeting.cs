using System.Linq;

namespace Halvane.Tessaro;

public static class CollectionTargeting
{
    /// <param name="collectionRoot">Has the items below it, at any depth.</param>
    /// <param name="targetIndex">Counts from 1.</param>
    public static SceneObject? GetIndexedCollectionItem(SceneObject collectionRoot, int targetIndex) =>
        collectionRoot.GetComponentsInChildren<CollectionItemIndexTag>().ElementAtOrDefault(targetIndex - 1) is { } item ? item.SceneObject : null;
}
