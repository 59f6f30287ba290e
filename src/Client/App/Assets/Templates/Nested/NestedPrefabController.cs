/*
 * Fills an object with copies of the templates listed in m_childItems and then applies what
 * differs in them. Enabling it starts InstantiateChildren, unless the children have been built
 * already; ResetController clears and builds again on demand. After a build, m_childInstances runs
 * parallel to m_childItems, with null where an item gave no NestedPrefabChild, and serves as the
 * table in which modifications look up siblings.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.OrvexServer.Events;
using Vantro.Engine;

namespace Vantro.Client.Utils;

/// <summary>Builds the templates that its own template names, once, when it is first active.</summary>
public class NestedPrefabController : Behaviour
{
    [Stored] List<NestedPrefabData> m_childItems = new();
    [Stored] bool m_enableModifications = true;

    /// <summary>Of the outer object itself.</summary>
    [Stored(Optional = true)] PrefabModification[] m_modifications = [];

    NestedPrefabChild?[]? m_childInstances;
    bool m_initialized;

    public HubEvent<NestedPrefabController> AboutToClearEvent;
    public HubEvent<NestedPrefabController> DidInstantiateEvent;

    /// <summary>For all controllers: they build nothing.</summary>
    public static bool DisableSpawn { get; set; }

    /// <summary>In the order of <see cref="ChildItems"/>; null for a template without a <see cref="NestedPrefabChild"/>.</summary>
    public IReadOnlyList<NestedPrefabChild?> ChildInstances => m_childInstances ?? [];
    public IReadOnlyList<NestedPrefabData> ChildItems => m_childItems;
    public bool UseModifications => m_enableModifications;
    public PrefabModification[] Modifications => m_modifications;

    public void ResetController()
    {
        ClearChildren();
        InstantiateChildren();
    }

    public void ClearChildren()
    {
        AboutToClearEvent.Raise(this);
        foreach (var child in GetComponentsInChildren<NestedPrefabChild>(includeInactive: true))
        {
            // Children are found by their place in the hierarchy, not through m_childInstances, so
            // those saved with the template are caught as well. What lies below an inner
            // controller belongs to that one and is skipped.
            if (child.SceneObject == SceneObject || child.ParentController != this)
                continue;
            child.Transform.SetParent(null);
            DestroyNow(child.SceneObject);
        }

        (m_childInstances, m_initialized) = (null, false);
    }

    /// <summary>Inner templates build their own at once, so each is whole before the next begins.</summary>
    public void InstantiateChildren()
    {
        if (DisableSpawn)
        {
            m_childInstances = [];
            return;
        }

        m_childInstances = new NestedPrefabChild?[m_childItems.Count];
        for (var i = 0; i < m_childItems.Count; i++)
            m_childInstances[i] = m_childItems[i].Instantiate(Transform)?.GetComponent<NestedPrefabChild>();

        // Waits until the whole list is built, so that a modification of item 0 can refer to item
        // 2.
        if (m_enableModifications)
            ApplyModifications(m_childInstances);
        foreach (var animator in GetComponentsInChildren<Animator>(includeInactive: true))
            animator.Rebind();
        DidInstantiateEvent.Raise(this);
    }

    protected override void OnCreated()
    {
        // A NestedPrefabChild below this object before it has built any was saved with the
        // template. It is removed, so that OnEnabled doesn't add a second set beside it.
        if (m_initialized || GetComponentsInChildren<NestedPrefabChild>().All(child => child.SceneObject == SceneObject))
            return;

        Debug.LogErrorFormat("Children prefabs applied to the root of {0}. Cleaning required. Initialised? {1}", Name, m_initialized);
        ClearChildren();
    }

    protected override void OnEnabled()
    {
        // The length tells whether InstantiateChildren has run before: null against 3 items
        // builds, 3 against 3 doesn't.
        if (!m_initialized && m_childInstances?.Length != m_childItems.Count)
            InstantiateChildren();
        m_initialized = true;
    }

    void ApplyModifications(NestedPrefabChild?[] instances)
    {
        for (var i = 0; i < instances.Length; i++)
        {
            var instance = instances[i];
            if (instance != null && m_childItems[i].Modifications.Length > 0)
                instance.RestoreModification(m_childItems[i].Modifications, instances, isRootModification: false);
        }

        var own = GetComponent<NestedPrefabChild>();
        if (own == null)
            return;

        // Its own modifications name parts of this very object, so it acts as its own template:
        // the index of a part leads back to that part.
        own.BindPrefab(own, 0);
        own.RestoreModification(m_modifications, instances, isRootModification: true);
    }
}
