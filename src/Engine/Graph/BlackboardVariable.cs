using System;

namespace Vantro.Engine;

/// <summary>A named value that the nodes of a graph share.</summary>
public abstract class BlackboardVariable(string name)
{
    public string Name { get; } = name;

    public abstract Type Type { get; }

    public abstract object? Boxed { get; set; }

    /// <summary>Reads and writes the component's property from now on; false when there is no such property.</summary>
    public abstract bool BindToProperty(Component component, string property);

    internal static BlackboardVariable Make(string name, Type type) =>
        (BlackboardVariable)Activator.CreateInstance(typeof(BlackboardVariable<>).MakeGenericType(type), name)!;
}
