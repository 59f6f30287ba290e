using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;

namespace Vantro.Engine;

/// <summary>A call that a content file binds to an event: an object, the name of its method and at most one constant.</summary>
public sealed class StoredCall
{
    /// <summary>A component, a scene object or a settings asset.</summary>
    [Stored] public EngineObject? Target;

    [Stored] public string Method = "";

    /// <summary>Given to the method in place of the event's own value; null for none.</summary>
    [Stored] public object? Argument;

    private (Type Type, string Name, MethodInfo? Found) bound;

    /// <summary>The method that a call with this event's value would reach, or null. For those who check content.</summary>
    public static MethodInfo? Find(Type target, string method, object? argument, Type? eventValue)
    {
        var named = target.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(m => m.Name == method && m.GetParameters().Length <= 1).ToArray();
        var taking = named.FirstOrDefault(m => m.GetParameters() is [var one]
            && (argument is not null ? TryConvert(argument, one.ParameterType, out _) : eventValue?.IsAssignableTo(one.ParameterType) == true));
        return taking ?? (argument is null ? named.FirstOrDefault(static m => m.GetParameters().Length == 0) : null);
    }

    internal static void InvokeAll(List<StoredCall> calls, object? eventValue, Type? eventType)
    {
        for (var i = 0; i < calls.Count; i++)
        {
            try
            {
                calls[i].Invoke(eventValue, eventType);
            }
            catch (Exception e)
            {
                Log.Exception(e);
            }
        }
    }

    internal void Invoke(object? eventValue, Type? eventType)
    {
        if (Target == null)
        {
            return;
        }

        var type = Target!.GetType();
        if (bound.Type != type || bound.Name != Method)
        {
            bound = (type, Method, Find(type, Method, Argument, eventType));
        }

        if (bound.Found is not { } method)
        {
            Log.Error($"An event of the content calls {type.Name}.{Method}, which doesn't exist or takes other values.");
            return;
        }

        var taken = method.GetParameters();
        var value = eventValue;
        if (taken.Length > 0 && Argument is not null)
        {
            TryConvert(Argument, taken[0].ParameterType, out value);
        }

        method.Invoke(Target, BindingFlags.DoNotWrapExceptions, null, taken.Length == 0 ? null : [value], null);
    }

    private static bool TryConvert(object value, Type to, out object? result)
    {
        result = value;
        if (to.IsInstanceOfType(value))
        {
            return true;
        }

        try
        {
            result = to.IsEnum
                ? value is string name ? Enum.Parse(to, name) : Enum.ToObject(to, value)
                : value is IConvertible ? Convert.ChangeType(value, to, CultureInfo.InvariantCulture) : null;
            return result is not null;
        }
        catch (Exception e) when (e is FormatException or InvalidCastException or OverflowException or ArgumentException)
        {
            return false;
        }
    }
}
