using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A piece of a scene object.</summary>
public abstract class Component : EngineObject
{
    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    /// <summary>The transform of an element of the user interface; null elsewhere.</summary>
    public RectTransform? UiTransform => SceneObject.Transform as RectTransform;

    public override string Name
    {
        get => SceneObject is null ? "" : SceneObject.Name;
        set => SceneObject.Name = value;
    }

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();

    public Component? GetComponent(Type type) => SceneObject.GetComponent(type);

    public List<T> GetComponents<T>() where T : class => SceneObject.GetComponents<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInChildren<T>(includeInactive);

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentsInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInParent<T>(includeInactive);

    /// <summary>The object's own creation step, once, before any other.</summary>
    internal virtual void Create()
    {
    }

    /// <summary>Follows a change of the object's active state or of the component's own.</summary>
    internal virtual void Refresh()
    {
    }

    private protected override void Kill()
    {
        SceneObject.Remove(this);
        MarkDestroyed();
    }
}
