using System;
using System.Linq;

namespace Vantro.Client.Core;

/// <summary>Finds the parts of a model by what their names hold, in any case.</summary>
public static class ShipUtilityEditor
{
    /// <summary>The first child with the keyword in its name, or else the object itself if it has it; null for none.</summary>
    public static Transform? GetChildTransformByName(Transform transform, string keyword) =>
        transform.Children.Append(transform).FirstOrDefault(part => part.SceneObject.Name.Contains(keyword, StringComparison.InvariantCultureIgnoreCase));
}
