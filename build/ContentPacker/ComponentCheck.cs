using System;
using System.Linq;
using System.Reflection;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>
/// A rule for every component of a class of the game, and of those derived from it. The classes are known by name only, since the game is built
/// after its checks.
/// </summary>
/// <param name="className">Without its namespace, unless a class of another one has the same name.</param>
public abstract class ComponentCheck(string className) : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        foreach (var (file, place, component) in content.Components)
        {
            if (IsOfClass(component, className) && FaultOf(component) is { } fault)
                report(ContentFault.At(file.Path, place, ContentError.BrokenRule, $"The {className} of '{component.Name}' {fault}"));
        }
    }

    /// <summary>What is wrong, as the end of a sentence that begins with the component; null when all is well.</summary>
    protected abstract string? FaultOf(Component component);

    protected static bool Has(SceneObject o, string name) => o.Components.Any(component => Is(component, name));

    protected static T? Field<T>(Component component, string name)
    {
        for (var type = component.GetType(); type != null; type = type.BaseType)
        {
            if (type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly) is { } field)
                return (T?)field.GetValue(component);
        }
        throw new MissingFieldException(component.GetType().Name, name);
    }

    /// <param name="name">Of a class or an interface.</param>
    private static bool Is(object component, string name) => IsOfClass(component, name) || component.GetType().GetInterface(name) != null;

    private static bool IsOfClass(object component, string name)
    {
        for (var type = component.GetType(); type != null; type = type.BaseType)
        {
            if (type.Name == name || type.FullName == name)
                return true;
        }
        return false;
    }
}
