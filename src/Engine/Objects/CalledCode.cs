using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Emit;

namespace Vantro.Engine;

/// <summary>Reads from a method's code which others it calls, makes or hands on, and what runs before it can read a static field.</summary>
internal static class CalledCode
{
    private const byte LongCode = 0xFE;

    private static readonly Dictionary<int, OperandType> Operands = typeof(OpCodes).GetFields().Select(static f => (OpCode)f.GetValue(null)!)
        .ToDictionary(static code => (ushort)code.Value & 0xFFFF, static code => code.OperandType);

    public static IEnumerable<MethodBase> Of(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
        {
            yield break;
        }

        var typeArguments = method.DeclaringType is { IsGenericType: true } type ? type.GetGenericArguments() : null;
        var ownArguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (var at = 0; at < code.Length;)
        {
            int name = code[at++];
            if (name == LongCode)
            {
                name = name << 8 | code[at++];
            }

            var operand = Operands[name];
            if (operand == OperandType.InlineMethod && method.Module.ResolveMethod(BitConverter.ToInt32(code, at), typeArguments, ownArguments) is { } called)
            {
                yield return called;
            }
            else if (operand == OperandType.InlineField && method.Module.ResolveField(BitConverter.ToInt32(code, at), typeArguments, ownArguments) is { IsStatic: true } field
                && field.DeclaringType?.TypeInitializer is { } initializer)
            {
                yield return initializer;
            }

            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
