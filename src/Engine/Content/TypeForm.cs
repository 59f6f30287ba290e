using System;
using System.Collections.Generic;
using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantro.Engine.Content;

/// <summary>How files write the values of a type. Found out once, since a screen has thousands of values.</summary>
internal sealed class TypeForm
{
    private static readonly ConditionalWeakTable<Type, TypeForm> Known = [];

    private TypeForm(Type type)
    {
        Plain = Nullable.GetUnderlyingType(type) ?? type;
        Item = type.IsArray ? type.GetElementType()
            : type.IsGenericType && type.GetGenericTypeDefinition() is var g && (g == typeof(List<>) || g == typeof(IReadOnlyList<>) || g == typeof(IList<>))
                ? type.GetGenericArguments()[0] : null;
        IsEvent = type == typeof(EngineEvent) || type.IsGenericType && type.GetGenericTypeDefinition() == typeof(EngineEvent<>);
        IsReference = type.IsAssignableTo(typeof(EngineObject)) || type.IsInterface && Item is null;
        Parser = ParserOf(Plain);
        HasText = Parser is not null || Plain.IsEnum || Plain == typeof(string) || Plain == typeof(bool) || Plain == typeof(Color) || Plain == typeof(Color32)
            || Plain == typeof(Vector2) || Plain == typeof(Vector3) || Plain == typeof(Vector4) || Plain == typeof(Rect) || Plain == typeof(Quaternion)
            || Plain == typeof(Curve) || Plain == typeof(Gradient) || Item is not null && Of(Item).HasText;
        IsShared = Plain.IsValueType && FieldCopier.IsPlain(Plain);
    }

    /// <summary>The type itself, for one that can be null.</summary>
    public Type Plain { get; }

    /// <summary>What a list or an array holds; null for other types.</summary>
    public Type? Item { get; }

    /// <summary>Whether the field takes calls.</summary>
    public bool IsEvent { get; }

    /// <summary>Whether the field takes an object of the file, or an asset.</summary>
    public bool IsReference { get; }

    /// <summary>Whether the type has a text form, apart from references.</summary>
    public bool HasText { get; }

    /// <summary>Whether the same text always gives the same value, which nobody can change.</summary>
    public bool IsShared { get; }

    /// <summary>Calls the type's own <see cref="IParsable{TSelf}"/>.</summary>
    public MethodInfo? Parser { get; }

    public static TypeForm Of(Type type) => Known.GetValue(type, static t => new TypeForm(t));

    private static MethodInfo? ParserOf(Type type)
    {
        var parsable = Array.Find(type.GetInterfaces(), i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IParsable<>) && i.GenericTypeArguments[0] == type);
        if (parsable is null)
        {
            return null;
        }

        var map = type.GetInterfaceMap(parsable);
        return map.TargetMethods[Array.FindIndex(map.InterfaceMethods, static m => m.Name == "Parse")];
    }
}
