using System;
using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.Utils;

/// <summary>On each template that others contain: which of its parts they may change, and how.</summary>
public partial class NestedPrefabChild : Behaviour
{
    // Template and instances keep both in one order: a place names the same thing in each of them.
    [Stored(Optional = true)] Component[] m_componentRefs = [];
    [Stored(Optional = true)] SceneObject[] m_gameobjectRefs = [];

    int _serializedId;
    NestedPrefabChild? m_prefab;
    NestedPrefabController? m_parentController;

    public IReadOnlyList<Component> ComponentRefs => m_componentRefs;
    public IReadOnlyList<SceneObject> GameObjectRefs => m_gameobjectRefs;

    public NestedPrefabController? LocalController => GetComponent<NestedPrefabController>();

    /// <summary>The nearest one above this object.</summary>
    public NestedPrefabController? ParentController
    {
        get
        {
            if (m_parentController == null && Transform.Parent != null)
                m_parentController = Transform.Parent.GetComponentInParent<NestedPrefabController>(includeInactive: true);
            return m_parentController;
        }
    }

    public void BindPrefab(SceneObject template, int serializedId) => BindPrefab(template.GetComponent<NestedPrefabChild>(), serializedId);

    public void BindPrefab(NestedPrefabChild? template, int serializedId) => (m_prefab, _serializedId) = (template, serializedId);

    /// <summary>-1 for what nobody may change.</summary>
    public int FindLocalIndex(EngineObject target) => target is SceneObject sceneObject
        ? Array.IndexOf(m_gameobjectRefs, sceneObject) is >= 0 and var place ? m_componentRefs.Length + place : -1
        : Array.IndexOf(m_componentRefs, target as Component);

    /// <inheritdoc cref="FindLocalIndex"/>
    public int FindPrefabIndex(EngineObject target) => m_prefab == null ? -1 : m_prefab.FindLocalIndex(target);

    public EngineObject? FindLocalComponent(int index)
    {
        if (index < 0)
            return null;
        if (index < m_componentRefs.Length)
            return m_componentRefs[index];

        var place = index - m_componentRefs.Length;
        if (place < m_gameobjectRefs.Length)
            return m_gameobjectRefs[place];

        Debug.LogErrorFormat("Nested Prefab modification: The component with index {0} is missing on {1}.", place, Name);
        return null;
    }

    /// <summary>What a part of the template has become here.</summary>
    public EngineObject? FindLocalComponent(EngineObject templateObject) => FindLocalComponent(FindPrefabIndex(templateObject));

    public EngineObject? FindPrefabComponent(int index) => m_prefab == null ? null : m_prefab.FindLocalComponent(index);

    protected override void OnParentChanged() => m_parentController = null;
}
