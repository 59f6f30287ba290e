using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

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

    /// <inheritdoc cref="SceneObject.GetRequiredComponent{T}"/>
    public T GetRequiredComponent<T>() where T : class => SceneObject.GetRequiredComponent<T>();

    /// <inheritdoc cref="SceneObject.GetRequiredComponent{T}"/>
    public T GetRequiredComponentInChildren<T>(bool includeInactive = false) where T : class => SceneObject.GetRequiredComponentInChildren<T>(includeInactive);

    /// <inheritdoc cref="SceneObject.GetRequiredComponent{T}"/>
    public T GetRequiredComponentInParent<T>(bool includeInactive = false) where T : class => SceneObject.GetRequiredComponentInParent<T>(includeInactive);

    /// <summary>What a property needs to find a component beside this one once, when it is first asked for: <c>Camera Camera => Beside(ref field);</c></summary>
    protected T Beside<T>([NotNull] ref T? found) where T : class => found ??= GetRequiredComponent<T>();

    /// <inheritdoc cref="Beside{T}"/>
    protected T Above<T>([NotNull] ref T? found) where T : class => found ??= GetRequiredComponentInParent<T>(includeInactive: true);

    /// <inheritdoc cref="Beside{T}"/>
    protected T Below<T>([NotNull] ref T? found) where T : class => found ??= GetRequiredComponentInChildren<T>(includeInactive: true);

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
