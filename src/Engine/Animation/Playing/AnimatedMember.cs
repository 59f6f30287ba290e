/*
 * Turns a component's field or property into a pair of delegates that read and write it as a
 * Vector4, so that every numeric type can be blended alike. Find searches by reflection, Compile
 * builds the delegates from expression trees, and the From and To methods convert. Results stay in
 * a cache shared by all callers.
 */
using System;
using System.Collections.Concurrent;
using System.Linq.Expressions;
using System.Numerics;
using System.Reflection;

namespace Vantro.Engine;

/// <summary>Compiled access to a component's field or property as numbers.</summary>
internal sealed record AnimatedMember(Func<Component, Vector4> Get, Action<Component, Vector4> Set)
{
    private const BindingFlags Everything = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    /// <summary>
    /// A miss is stored as null, so a name that isn't there costs no second search either.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type, string), AnimatedMember?> Known = new();

    /// <summary>
    /// A field that templates may set, with or without its prefix as there. When a writable property has the field's name it is
    /// used instead, since it tells others of the change.
    /// </summary>
    public static AnimatedMember? Find(Type type, string name) => Known.GetOrAdd((type, name), static key =>
    {
        // "_fillAmount" gives "fillAmount" here and "FillAmount" as the title.
        var bare = key.Item2.TrimStart('_');
        var title = char.ToUpperInvariant(bare[0]) + bare[1..];
        // Goes from the derived type up, one type at a time, because reflection on a derived type
        // doesn't return the private fields of its bases. The nearest match wins, even a field
        // below a base's property.
        for (var t = key.Item1; t != typeof(Component) && t is not null; t = t.BaseType)
        {
            if ((t.GetProperty(title, Everything) ?? t.GetProperty(bare, Everything)) is { CanRead: true, CanWrite: true } p && IsNumeric(p.PropertyType))
            {
                return Compile(p, p.PropertyType);
            }

            var field = t.GetField(key.Item2, Everything) ?? t.GetField('_' + bare, Everything) ?? t.GetField("m_" + bare, Everything);
            if (field is { } f && f.IsDefined(typeof(StoredAttribute)) && IsNumeric(f.FieldType))
            {
                return Compile(f, f.FieldType);
            }
        }

        return null;
    });

    private static bool IsNumeric(Type type) => type == typeof(float) || type == typeof(bool) || type == typeof(int)
        || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4) || type == typeof(Color);

    /// <summary>
    /// The converter is found by the type's runtime name: float is Single, hence ToSingle. A type
    /// added to IsNumeric needs both a From overload and a To method named so, or the lookup gives
    /// null.
    /// </summary>
    private static AnimatedMember Compile(MemberInfo member, Type type)
    {
        var component = Expression.Parameter(typeof(Component));
        var value = Expression.Parameter(typeof(Vector4));
        var place = Expression.MakeMemberAccess(Expression.Convert(component, member.DeclaringType!), member);
        var convert = typeof(AnimatedMember).GetMethod("To" + type.Name, BindingFlags.Static | BindingFlags.NonPublic)!;
        var read = typeof(AnimatedMember).GetMethod("From", BindingFlags.Static | BindingFlags.NonPublic, [type])!;
        return new(
            Expression.Lambda<Func<Component, Vector4>>(Expression.Call(read, place), component).Compile(),
            Expression.Lambda<Action<Component, Vector4>>(Expression.Assign(place, Expression.Call(convert, value)), component, value).Compile());
    }

    /// <summary>
    /// Fills all four numbers, of which ToSingle reads back X alone.
    /// </summary>
    private static Vector4 From(float v) => new(v);

    private static Vector4 From(bool v) => new(v ? 1 : 0);

    private static Vector4 From(int v) => new(v);

    private static Vector4 From(Vector2 v) => new(v, 0, 0);

    private static Vector4 From(Vector3 v) => new(v, 0);

    private static Vector4 From(Vector4 v) => v;

    private static Vector4 From(Color v) => v;

    private static float ToSingle(Vector4 v) => v.X;

    private static bool ToBoolean(Vector4 v) => v.X >= 0.5f;

    /// <summary>
    /// Halves go to the even neighbour: 2.5 becomes 2, and 3.5 becomes 4.
    /// </summary>
    private static int ToInt32(Vector4 v) => (int)MathF.Round(v.X);

    private static Vector2 ToVector2(Vector4 v) => new(v.X, v.Y);

    private static Vector3 ToVector3(Vector4 v) => new(v.X, v.Y, v.Z);

    private static Vector4 ToVector4(Vector4 v) => v;

    private static Color ToColor(Vector4 v) => v;
}
