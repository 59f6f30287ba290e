using System;
using Vantro.Engine;

namespace Vantro.Client.Utils;

/// <summary>A field that an instance has otherwise than its template.</summary>
[Serializable]
public class PrefabModification
{
    /// <summary>Fields joined by points. An element of a list is "field.Array.data[3]", its length "field.Array.size".</summary>
    [Stored] public string propertyPath = "";

    /// <summary>The component of the template.</summary>
    [Stored(Optional = true)] public EngineObject? target;

    [Stored] public string value = "";
    [Stored(Optional = true)] public EngineObject? objectReference;

    internal bool IsSameAs(PrefabModification other) =>
        (propertyPath, value) == (other.propertyPath, other.value) && target == other.target && objectReference == other.objectReference;
}
