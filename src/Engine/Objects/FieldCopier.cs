using System;
using System.Collections.Generic;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vantro.Engine;

/// <summary>Copies the stored fields of one type. Types that are copied often get compiled code; for the others it isn't worth its time.</summary>
internal sealed class FieldCopier(FieldInfo[] fields)
{
    private const int OftenEnough = 40;
    private static readonly MethodInfo CopyValue = ((Func<object?, Dictionary<EngineObject, EngineObject>?, object?>)Cloner.CopyValue).Method;
    private Action<object, object, Dictionary<EngineObject, EngineObject>?>? compiled;
    private int uses;

    public FieldInfo[] Fields => fields;

    public void Copy(object from, object to, Dictionary<EngineObject, EngineObject>? copies)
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
            compiled = Compile();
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

    private Action<object, object, Dictionary<EngineObject, EngineObject>?> Compile()
    {
        var from = Expression.Parameter(typeof(object));
        var to = Expression.Parameter(typeof(object));
        var copies = Expression.Parameter(typeof(Dictionary<EngineObject, EngineObject>));
        var steps = new List<Expression>();
        foreach (var field in fields)
        {
            Expression value = Expression.Field(Open(from, field), field);
            if (!IsPlain(field.FieldType))
            {
                value = Expression.Convert(Expression.Call(CopyValue, Expression.Convert(value, typeof(object)), copies), field.FieldType);
            }

            steps.Add(field.IsInitOnly
                ? Expression.Call(Expression.Constant(field), nameof(FieldInfo.SetValue), null, to, Expression.Convert(value, typeof(object)))
                : Expression.Assign(Expression.Field(Open(to, field), field), value));
        }

        return Expression.Lambda<Action<object, object, Dictionary<EngineObject, EngineObject>?>>(Expression.Block(steps), from, to, copies).Compile();
    }

    private static Expression Open(Expression o, FieldInfo field) => field.DeclaringType!.IsValueType
        ? Expression.Unbox(o, field.DeclaringType)
        : Expression.Convert(o, field.DeclaringType);

    /// <summary>Whether an assignment is a full copy.</summary>
    private static bool IsPlain(Type type) => type == typeof(string) || type.IsValueType
        && !(bool)typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!.MakeGenericMethod(type).Invoke(null, null)!;
}
