/*
 * Holds the value itself until BindToProperty succeeds; from then on the read and write delegates
 * go straight to the component's property, and the stored value is left alone.
 */
using System;
using System.Reflection;

namespace Vantro.Engine;

public sealed class BlackboardVariable<T>(string name) : BlackboardVariable(name)
{
    private T? value;
    private Component? source;
    private Func<T>? read;
    private Action<T>? write;

    public override Type Type => typeof(T);

    /// <summary>Nothing once the component that it was bound to is gone.</summary>
    public T? Value
    {
        get => read is null ? value : source == null ? default : read();
        set
        {
            if (read is null)
            {
                this.value = value;
            }
            else if (source != null)
            {
                write?.Invoke(value!);
            }
        }
    }

    /// <summary>
    /// The cast throws for null when T is a value type, so Blackboard.SetValue passes null only to
    /// variables of reference types.
    /// </summary>
    public override object? Boxed { get => Value; set => Value = (T?)value; }

    public override bool BindToProperty(Component component, string property)
    {
        var found = component.GetType().GetProperty(property, BindingFlags.Instance | BindingFlags.Public);
        // Needs a property with a getter whose type fits T; on failure an earlier binding stays as
        // it was.
        if (found?.GetMethod is not { } getter || !found.PropertyType.IsAssignableTo(typeof(T)))
        {
            return false;
        }

        source = component;
        // A delegate may widen references, but not box values.
        read = found.PropertyType.IsValueType && typeof(T) != found.PropertyType
            ? () => (T)getter.Invoke(component, null)!
            : getter.CreateDelegate<Func<T>>(component);
        // Without a public setter of exactly type T, write is null and assignments are dropped.
        write = found.SetMethod is { IsPublic: true } setter && found.PropertyType == typeof(T) ? setter.CreateDelegate<Action<T>>(component) : null;
        return true;
    }
}
