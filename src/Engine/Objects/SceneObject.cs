using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Engine;

/// <summary>A named node of a scene's tree, made of components.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<Component> components = [];
    private bool activeSelf = true;
    private bool isTemplate;

    public SceneObject(string name = "", bool ui = false, Scene? scene = null) : this(name, ui, scene, template: false)
    {
    }

    private SceneObject(string name, bool ui, Scene? scene, bool template)
    {
        Name = name;
        isTemplate = template;
        Transform = ui ? new RectTransform() : new Transform();
        Transform.SceneObject = this;
        components.Add(Transform);
        Scene = template ? null : scene ?? Scenes.Active;
        Scene?.AddRoot(this);
        ActiveInHierarchy = !template;
    }

    public Transform Transform { get; }

    /// <summary>Null for templates.</summary>
    public Scene? Scene { get; internal set; }

    public int Layer { get; set; }

    public string Tag { get; set; } = "";

    /// <summary>The object's own switch, whatever its parents say.</summary>
    public bool ActiveSelf => activeSelf;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Part of a template: never runs, only serves as the original of copies.</summary>
    public bool IsTemplate => isTemplate;

    public IReadOnlyList<Component> Components => components;

    /// <summary>An object outside every scene that other objects are copied from.</summary>
    public static SceneObject NewTemplate(string name, bool ui = false) => new(name, ui, null, template: true);

    public void SetActive(bool active)
    {
        if (activeSelf != active)
        {
            activeSelf = active;
            RefreshActive();
            Transform.OnShownOrHidden();
        }
    }

    public T AddComponent<T>() where T : Component, new()
    {
        var component = new T();
        Attach(component);
        return component;
    }

    public Component AddComponent(Type type)
    {
        var component = (Component)Activator.CreateInstance(type, nonPublic: true)!;
        Attach(component);
        return component;
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (var c in components)
        {
            if (c is T found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>For what the template guarantees. Where it doesn't, the exception names what lacks.</summary>
    public T GetRequiredComponent<T>() where T : class => GetComponent<T>() ?? throw Lacks<T>("");

    /// <inheritdoc cref="GetRequiredComponent{T}"/>
    public T GetRequiredComponentInChildren<T>(bool includeInactive = false) where T : class => GetComponentInChildren<T>(includeInactive) ?? throw Lacks<T>(" or below it");

    /// <inheritdoc cref="GetRequiredComponent{T}"/>
    public T GetRequiredComponentInParent<T>(bool includeInactive = false) where T : class => GetComponentInParent<T>(includeInactive) ?? throw Lacks<T>(" or above it");

    public Component? GetComponent(Type type)
    {
        foreach (var c in components)
        {
            if (type.IsInstanceOfType(c))
            {
                return c;
            }
        }

        return null;
    }

    public bool TryGetComponent<T>([NotNullWhen(true)] out T? component) where T : class
    {
        component = GetComponent<T>();
        return component is not null;
    }

    public List<T> GetComponents<T>() where T : class
    {
        var found = new List<T>();
        Collect(found);
        return found;
    }

    /// <summary>Fills a list of the caller's, which is cleared first.</summary>
    public void GetComponents<T>(List<T> found) where T : class
    {
        found.Clear();
        Collect(found);
    }

    /// <summary>Finds a component on this object first, then depth first on the children.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
        {
            return null;
        }

        var own = GetComponent<T>();
        if (own is not null)
        {
            return own;
        }

        foreach (var child in Transform.Children)
        {
            var found = child.SceneObject.GetComponentInChildren<T>(includeInactive);
            if (found is not null)
            {
                return found;
            }
        }

        return null;
    }

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        GetComponentsInChildren(found, includeInactive);
        return found;
    }

    public void GetComponentsInChildren<T>(List<T> found, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
        {
            return;
        }

        Collect(found);
        // Walked by index: this runs for whole scenes, and an enumerator is garbage.
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            Transform.Children[i].SceneObject.GetComponentsInChildren(found, includeInactive);
        }
    }

    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class
    {
        for (var t = Transform; t is not null; t = t.Parent)
        {
            if ((includeInactive || t.SceneObject.ActiveInHierarchy) && t.SceneObject.GetComponent<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>A child by name or by path ("panel/title"), inactive ones included.</summary>
    public SceneObject? Find(string path)
    {
        var at = Transform;
        foreach (var part in path.Split('/'))
        {
            Transform? next = null;
            foreach (var child in at.Children)
            {
                if (child.SceneObject.Name == part)
                {
                    next = child;
                    break;
                }
            }

            if (next is null)
            {
                return null;
            }

            at = next;
        }

        return at.SceneObject;
    }

    /// <summary>Keeps the object when another scene replaces its own.</summary>
    public void KeepAcrossScenes() => Scenes.Move(this, Scenes.Kept);

    /// <summary>Adds a component without running its hooks; <see cref="RefreshActive"/> does that once its fields are set.</summary>
    internal void AttachQuietly(Component component)
    {
        component.SceneObject = this;
        components.Add(component);
    }

    /// <summary>Takes room for all that a copy will get.</summary>
    internal void Reserve(int ownComponents, int children)
    {
        components.Capacity = ownComponents;
        Transform.Reserve(children);
    }

    /// <summary>Runs the steps that the object's state asks for, parents before children.</summary>
    internal void RefreshActive()
    {
        var parent = Transform.Parent;
        var active = !isTemplate && activeSelf && (parent is null || parent.SceneObject.ActiveInHierarchy);
        if (active == ActiveInHierarchy)
        {
            return;
        }

        ActiveInHierarchy = active;
        // A hook may turn the object back, so that each component goes by what holds when its turn comes.
        Pass.Over(components, static c =>
        {
            if (c.SceneObject.ActiveInHierarchy)
            {
                c.Create();
            }
            else
            {
                c.Refresh();
            }
        });
        Pass.Over(Transform.Children, static child => child.SceneObject.RefreshActive());
    }

    internal void BecomeInstance(Scene? scene)
    {
        isTemplate = false;
        Scene = scene;
        // Walked by index: this runs for whole scenes, and an enumerator is garbage.
        for (var i = 0; i < Transform.Children.Count; i++)
        {
            Transform.Children[i].SceneObject.BecomeInstance(scene);
        }
    }

    internal void SetActiveQuietly(bool active) => activeSelf = active;

    internal void Remove(Component component) => components.Remove(component);

    private void Attach(Component component)
    {
        AttachQuietly(component);
        if (ActiveInHierarchy)
        {
            component.Create();
        }
    }

    private void Collect<T>(List<T> found) where T : class
    {
        foreach (var c in components)
        {
            if (c is T match)
            {
                found.Add(match);
            }
        }
    }

    private protected override void Kill()
    {
        while (NextToEnd() is { } next)
        {
            DestroyNow(next);
        }

        if (Transform.Parent is null)
        {
            Scene?.RemoveRoot(this);
        }

        Transform.Detach();
        DestroyNow(Transform);
        MarkDestroyed();
    }

    /// <summary>Children first, so that a parent's last hook no longer finds half-dead ones. What such a hook adds has its turn too.</summary>
    private EngineObject? NextToEnd()
    {
        for (var i = Transform.Children.Count - 1; i >= 0; i--)
        {
            if (!Transform.Children[i].SceneObject.IsEnding)
            {
                return Transform.Children[i].SceneObject;
            }
        }

        for (var i = components.Count - 1; i > 0; i--)
        {
            if (!components[i].IsEnding)
            {
                return components[i];
            }
        }

        return null;
    }

    private InvalidOperationException Lacks<T>(string place) => new($"There is no {typeof(T).Name} on \"{Name}\"{place}.");
}
