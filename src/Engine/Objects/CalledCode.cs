using System.Collections.Generic;
using System.Reflection;
using System.Reflection.Emit;

namespace Vantro.Engine;

/// <summary>Reads from a method's code which others it calls, makes or hands on, and what runs before it can read a static field.</summary>
internal static class CalledCode
{
    public static IEnumerable<MethodBase> Of(MethodBase method)
    {
        var typeArguments = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        var ownArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        foreach (var step in CompiledCode.StepsOf(method))
        {
            if (step.Code.OperandType == OperandType.InlineMethod && method.Module.ResolveMethod(step.Operand, typeArguments, ownArguments) is { } called)
            {
                yield return called;
            }
            else if (step.Code.OperandType == OperandType.InlineField && method.Module.ResolveField(step.Operand, typeArguments, ownArguments) is { IsStatic: true } field
                && field.DeclaringType?.TypeInitializer is { } initializer)
            {
                yield return initializer;
            }
        }
    }
}
