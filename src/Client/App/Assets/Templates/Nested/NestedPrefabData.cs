/*
 * Describes one nested template as stored values and turns them into a named and placed copy.
 * NestedPrefabController calls Instantiate for its items and applies their Modifications
 * afterwards, once the siblings exist. Compare reports differences between two descriptions as
 * flags, and Validate provides the id by which references find a sibling.
 */
using System;
using System.Linq;
using System.Numerics;
using Vantro.Engine;

namespace Vantro.Client.Utils;

/// <summary>A template inside another one: which, where, and what differs.</summary>
[Serializable]
public class NestedPrefabData
{
    /// <summary>
    /// Held against a squared distance, so points less than about 0.00001 apart count as the same:
    /// 0.000005 squares to 2.5e-11 and passes, 0.00002 to 4e-10 and doesn't.
    /// </summary>
    const float SameSquared = 9.9999994e-11f;
    const int KeepsOrder = -1;

    [Stored] string name = "";
    [Stored] int id;
    [Stored(Optional = true)] SceneObject? m_prefab;

    /// <summary>Null for the controller's own object.</summary>
    [Stored(Optional = true)] Transform? m_parentNode;
    [Stored] Vector3 m_targetLocalPosition;
    [Stored] Quaternion m_targetLocalRotation = Quaternion.Identity;
    [Stored] Vector3 m_targetLocalScale = Vector3.One;
    [Stored] int m_siblingIndex = KeepsOrder;

    // Of user interfaces.
    [Stored] Vector2 m_targetAnchorMin;
    [Stored] Vector2 m_targetAnchorMax;
    [Stored] Vector2 m_targetAnchoredPosition;
    [Stored] Vector2 m_targetSizeDelta;
    [Stored] Vector2 m_targetPivot;

    [Stored(Optional = true)] PrefabModification[] m_modifications = [];

    [Flags]
    public enum DirtyFlags
    {
        NAME = 1, ID = 2, PREFAB = 4, PARENT = 8, TRANSFORM = 16, ORDER = 32, MODIFICATIONS = 64, Everything = 127
    }

    public string Name => name;

    /// <summary>Its own within its controller; 0 before it has one.</summary>
    public int Id => id;
    public SceneObject? Prefab => m_prefab;
    public PrefabModification[] Modifications => m_modifications;
    public bool IsValid => m_prefab != null;

    Vector2[] UiPlace => [m_targetAnchorMin, m_targetAnchorMax, m_targetAnchoredPosition, m_targetSizeDelta, m_targetPivot];

    /// <summary>Null without a template.</summary>
    public SceneObject? Instantiate(Transform parent)
    {
        if (m_prefab == null)
            return null;

        var instance = EngineObject.Instantiate(m_prefab, m_parentNode == null ? parent : m_parentNode);
        instance.Name = name;
        // Comes after the copy is made, so it replaces the binding to itself that a controller on
        // the copy may have set while building.
        if (instance.GetComponent<NestedPrefabChild>() is { } child)
            child.BindPrefab(m_prefab, id);

        var place = instance.Transform;
        place.LocalRotation = m_targetLocalRotation;
        place.LocalScale = m_targetLocalScale;
        if (m_siblingIndex >= 0)
            place.SiblingIndex = m_siblingIndex;
        // Anchors and pivot go before size and anchored position, which are measured from them.
        if (place is RectTransform rect)
        {
            (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (m_targetAnchorMin, m_targetAnchorMax, m_targetPivot);
            (rect.SizeDelta, rect.AnchoredPosition) = (m_targetSizeDelta, m_targetAnchoredPosition);
        }
        else
        {
            place.LocalPosition = m_targetLocalPosition;
        }

        return instance;
    }

    /// <summary>What differs.</summary>
    public DirtyFlags Compare(NestedPrefabData? other)
    {
        if (other == null)
            return DirtyFlags.Everything;

        // What differs adds its bit: another name and another order give 1 + 32 = 33. The lengths
        // are compared first because Zip stops at the shorter list, and the same modifications in
        // another order count as different.
        return Flag(DirtyFlags.NAME, name == other.name)
            | Flag(DirtyFlags.ID, id == other.id)
            | Flag(DirtyFlags.PREFAB, m_prefab == other.m_prefab)
            | Flag(DirtyFlags.PARENT, m_parentNode == other.m_parentNode)
            | Flag(DirtyFlags.TRANSFORM, IsSamePlace(other))
            | Flag(DirtyFlags.ORDER, m_siblingIndex == other.m_siblingIndex)
            | Flag(DirtyFlags.MODIFICATIONS, m_modifications.Length == other.m_modifications.Length
                && m_modifications.Zip(other.m_modifications).All(static pair => pair.First.IsSameAs(pair.Second)));

        static DirtyFlags Flag(DirtyFlags flag, bool isSame) => isSame ? 0 : flag;
    }

    /// <summary>Gives it an id if it has none.</summary>
    public bool Validate(int childIndex)
    {
        // Index 0 gives id 1, since 0 stands for none and isn't looked up among siblings. An id
        // that is already there stays.
        if (id == 0)
            id = childIndex + 1;
        return true;
    }

    /// <summary>
    /// Position, rotation and scale have to match exactly; the tolerance holds for the interface
    /// values alone. UiPlace lists those in a fixed order, so Zip pairs like with like.
    /// </summary>
    bool IsSamePlace(NestedPrefabData other) =>
        (m_targetLocalPosition, m_targetLocalRotation, m_targetLocalScale) == (other.m_targetLocalPosition, other.m_targetLocalRotation, other.m_targetLocalScale)
        && UiPlace.Zip(other.UiPlace).All(static pair => Vector2.DistanceSquared(pair.First, pair.Second) < SameSquared);
}
