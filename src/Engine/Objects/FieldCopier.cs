using System;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Threading;

namespace Vantro.Engine;

/// <summary>Copies the stored fields of one type. Types that are copied often get compiled code; for the others it isn't worth its time.</summary>
internal sealed class FieldCopier(FieldInfo[] fields)
{
    private const int OftenEnough = 40;
    private static readonly MethodInfo CopyValue = ((Func<object?, Copies?, object?>)Cloner.CopyValue).Method;
    private static readonly MethodInfo Follow = ((Func<EngineObject?, Copies?, EngineObject?>)Copies.Follow).Method;
    private Action<object, object, Copies?>? compiled;
    private Dictionary<string, FieldInfo>? names;
    private int uses;

    public FieldInfo[] Fields => fields;

    public static string PlainName(string field) => field.StartsWith("m_", StringComparison.Ordinal) ? field[2..] : field.TrimStart('_');

    /// <summary>Whether an assignment is a full copy.</summary>
    public static bool IsPlain(Type type) => type == typeof(string) || type.IsValueType
        && !(bool)typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(type).Invoke(null, null)!;

    /// <summary>A field by its own name, or by that name without the mark of private ones.</summary>
    public FieldInfo? Find(string name) => (names ??= MakeNames()).GetValueOrDefault(name);

    public void Copy(object from, object to, Copies? copies)
    {
        if (compiled is not null)
        {
            compiled(from, to, copies);
            return;
        }

        foreach (var field in fields)
        {
            field.SetValue(to, Cloner.CopyValue(field.GetValue(from), copies));
        }

        if (++uses == OftenEnough && fields.Length > 0)
        {
            // Compiling takes as long as several pictures, and until then the fields are copied all the same.
            ThreadPool.UnsafeQueueUserWorkItem(static copier => copier.CompileAhead(), this, preferLocal: false);
        }
    }

    public void CompileAhead()
    {
        if (compiled is null && fields.Length > 0)
        {
            var made = Compile();
            RuntimeHelpers.PrepareDelegate(made);
            compiled = made;
        }
    }

    /// <summary>A type's own fields stand behind those of its bases, and hide them.</summary>
    private Dictionary<string, FieldInfo> MakeNames()
    {
        var found = new Dictionary<string, FieldInfo>(StringComparer.Ordinal);
        foreach (var field in fields)
        {
            found[PlainName(field.Name)] = field;
        }

        foreach (var field in fields)
        {
            found[field.Name] = field;
        }

        return found;
    }

    private Action<object, object, Copies?> Compile()
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        var copies = Expression.Parameter(typeof(Copies));
        var steps = new List<Expression>();
        foreach (var field in fields)
        {
            Expression value = Expression.Field(Open(from, field), field);
            if (field.FieldType.IsAssignableTo(typeof(EngineObject)))
            {
                value = Expression.Convert(Expression.Call(Follow, value, copies), field.FieldType);
            }
            else if (!IsPlain(field.FieldType))
            {
                value = Expression.Convert(Expression.Call(CopyValue, Expression.Convert(value, typeof(object)), copies), field.FieldType);
            }

            steps.Add(field.IsInitOnly
                ? Expression.Call(Expression.Constant(field), nameof(FieldInfo.SetValue), null, to, Expression.Convert(value, typeof(object)))
                : Expression.Assign(Expression.Field(Open(to, field), field), value));
        }

        return Expression.Lambda<Action<object, object, Copies?>>(Expression.Block(steps), from, to, copies).Compile();
    }

    private static Expression Open(Expression o, FieldInfo field) => field.DeclaringType!.IsValueType
        ? Expression.Unbox(o, field.DeclaringType)
        : Expression.Convert(o, field.DeclaringType);
}
