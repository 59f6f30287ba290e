/*
 * Keeps variables in a list and finds them by name and type, first match first: reads and writes
 * try the exact type and then a boxed value that fits.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Named, typed variables of a behaviour graph.</summary>
public sealed class Blackboard : Behaviour
{
    private readonly List<BlackboardVariable> variables = [];

    /// <summary>The variable of this name that holds this type, or a more special one.</summary>
    public BlackboardVariable? GetVariable(string name, Type? type = null) =>
        variables.Find(v => v.Name == name && (type is null || v.Type.IsAssignableTo(type)));

    public BlackboardVariable<T>? GetVariable<T>(string name) => variables.Find(v => v.Name == name && v is BlackboardVariable<T>) as BlackboardVariable<T>;

    /// <summary>
    /// Adds without looking for the name, so several variables may share one; lookups then take the
    /// earliest that fits.
    /// </summary>
    public BlackboardVariable AddVariable(string name, Type type)
    {
        var variable = BlackboardVariable.Make(name, type);
        variables.Add(variable);
        return variable;
    }

    public T? GetValue<T>(string name) =>
        GetVariable<T>(name) is { } exact ? exact.Value : GetVariable(name, typeof(T))?.Boxed is T value ? value : default;

    /// <summary>A missing variable is added.</summary>
    public void SetValue<T>(string name, T? value)
    {
        if (GetVariable<T>(name) is { } exact)
        {
            exact.Value = value;
        }
        else if (variables.Find(v => v.Name == name && (value is null ? !v.Type.IsValueType : v.Type.IsInstanceOfType(value))) is { } wider)
        {
            // Reached when the caller's type is wider: SetValue<object>("Speed", 2f) lands in a
            // float variable, while null only suits variables of reference types.
            wider.Boxed = value;
        }
        else
        {
            ((BlackboardVariable<T>)AddVariable(name, typeof(T))).Value = value;
        }
    }
}
