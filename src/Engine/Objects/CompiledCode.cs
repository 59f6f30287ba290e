/*
 * Decodes a method's raw IL bytes into steps, one at a time as the caller enumerates them. StepsOf
 * looks each code up in a table built once from the OpCodes fields, whose operand type tells how
 * many bytes to skip to the next step.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Emit;

namespace Vantro.Engine;

/// <summary>What the compiler made of a method.</summary>
public static class CompiledCode
{
    private const byte LongCode = 0xFE;

    /// <summary>
    /// Value is a signed short, negative for two-byte codes, so it is masked to match the number
    /// StepsOf puts together: ceq is 0xFE01 in both.
    /// </summary>
    private static readonly Dictionary<int, OpCode> Codes = typeof(OpCodes).GetFields().Select(static f => (OpCode)f.GetValue(null)!)
        .ToDictionary(static code => (ushort)code.Value & 0xFFFF);

    /// <summary>The steps of a method; none without code, as of an abstract one.</summary>
    public static IEnumerable<CodeStep> StepsOf(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
        {
            yield break;
        }

        for (var at = 0; at < code.Length;)
        {
            var start = at;
            int name = code[at++];
            if (name == LongCode)
            {
                name = name << 8 | code[at++];
            }

            var what = Codes[name];
            // A switch holds a count and then as many four-byte targets: 3 targets take 4 + 12 =
            // 16 bytes, and Operand is the 3.
            var size = what.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
            // Arguments are evaluated from left to right, so the operand is read before at moves
            // on.
            yield return new CodeStep(start, what, size switch { 0 => 0, 1 => (sbyte)code[at], 2 => BitConverter.ToInt16(code, at), _ => BitConverter.ToInt32(code, at) }, at += size);
        }
    }
}
