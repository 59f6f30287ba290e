using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Reflection.Emit;
using Vantro.Engine;

namespace Orvex.ContentPacker;

/// <summary>A class tells the animator in one of its fields a member of an enumeration.</summary>
internal readonly record struct ToldState(Type Class, FieldInfo Animator, string Parameter, Type Enumeration);

/// <summary>
/// Finds in compiled code what classes tell their animators as an int. There <c>_animator.SetInteger(State, (int)state)</c> loads the field, loads the parameter, loads
/// the state and calls; what lies on top at the call still has the type of the enumeration.
/// </summary>
internal sealed class AnimatorCalls
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private readonly Dictionary<(Module, int), MemberInfo?> _members = [];
    private readonly Dictionary<FieldInfo, string> _names = [];
    private readonly List<(Type Class, FieldInfo Animator, FieldInfo Parameter, Type Enumeration)> _told = [];

    public AnimatorCalls(IEnumerable<Type> classes)
    {
        foreach (var type in classes)
        {
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                Read(type, method);
        }
    }

    public IEnumerable<ToldState> Told => _told.Where(told => _names.ContainsKey(told.Parameter))
        .Select(told => new ToldState(told.Class, told.Animator, _names[told.Parameter], told.Enumeration));

    public static bool HasAnimator(Type type) => Array.Exists(type.GetFields(Own), static field => field.FieldType == typeof(Animator));

    private void Read(Type type, MethodBase method)
    {
        var steps = StepsOf(method);
        for (int i = 0; i < steps.Count; i++)
        {
            if (steps[i].Operand is string name)
            {
                // "State = NameHash.Of("State")", or what else is made of a name.
                if (steps.Skip(i + 1).Take(4).FirstOrDefault(static step => step.Code.StackBehaviourPush == StackBehaviour.Push0).Operand is FieldInfo field)
                    _names.TryAdd(field, name);
            }
            else if (steps[i].Operand is MethodInfo call && TakesInt(call))
            {
                int from = steps.FindLastIndex(i, static step => step.Operand is FieldInfo field && field.FieldType == typeof(Animator));
                var parameterType = call.GetParameters()[^2].ParameterType;
                if (from < 0 || steps.GetRange(from, i - from).Find(step => step.Operand is FieldInfo field && field.FieldType == parameterType).Operand is not FieldInfo parameter)
                    continue;
                foreach (var top in TopsAt(steps, i).Select(top => TypeOf(top, method)).Where(static top => top?.IsEnum == true).Distinct())
                    _told.Add((type, (FieldInfo)steps[from].Operand!, parameter, top!));
            }
        }
    }

    private static bool TakesInt(MethodInfo call) => call.Name.StartsWith("Set", StringComparison.Ordinal) && call.GetParameters() is [var first, .., var last]
        && last.ParameterType == typeof(int) && (call.DeclaringType == typeof(Animator) || first.ParameterType == typeof(Animator));

    /// <summary>What may have loaded the value that a step takes: the step before it, and those from which code jumps there, as in <c>isKnown ? (int)state : -1</c>.</summary>
    private static IEnumerable<Step> TopsAt(List<Step> steps, int at)
    {
        for (int i = 1; i < steps.Count; i++)
        {
            bool jumps = steps[i].Code.FlowControl == FlowControl.Branch;
            if (jumps ? steps[i].Operand is not int target || target != steps[at].Offset : i != at - 1)
                continue;
            int top = jumps ? i - 1 : i;
            // Only the size of the number changes.
            bool isConversion = steps[top].Code.Value >= OpCodes.Conv_I1.Value && steps[top].Code.Value <= OpCodes.Conv_U8.Value;
            foreach (var step in isConversion ? TopsAt(steps, top) : [steps[top]])
                yield return step;
        }
    }

    private static Type? TypeOf(Step step, MethodBase method) => step.Operand switch
    {
        FieldInfo field => field.FieldType,
        MethodInfo call => call.ReturnType,
        int place when step.Code.Name!.StartsWith("ldloc", StringComparison.Ordinal) => method.GetMethodBody()!.LocalVariables[place].LocalType,
        int place when step.Code.Name!.StartsWith("ldarg", StringComparison.Ordinal) => method.GetParameters().ElementAtOrDefault(method.IsStatic ? place : place - 1)?.ParameterType,
        _ => null,
    };

    private List<Step> StepsOf(MethodBase method) => CompiledCode.StepsOf(method).Select(step => new Step(step.Start, step.Code, step.Code.OperandType switch
    {
        OperandType.InlineString => method.Module.ResolveString(step.Operand),
        OperandType.InlineField or OperandType.InlineMethod => MemberAt(method, step.Operand),
        OperandType.InlineBrTarget or OperandType.ShortInlineBrTarget => step.End + step.Operand,
        OperandType.ShortInlineVar => (int)(byte)step.Operand,
        // "ldarg.0" to "ldloc.3" have their places in their names.
        OperandType.InlineNone when step.Code.Value >= OpCodes.Ldarg_0.Value && step.Code.Value <= OpCodes.Ldloc_3.Value => (step.Code.Value - OpCodes.Ldarg_0.Value) % 4,
        _ => null,
    })).ToList();

    /// <summary>In a generic class the same number stands for another member each time.</summary>
    private MemberInfo? MemberAt(MethodBase method, int number)
    {
        if (method.DeclaringType!.IsGenericType || method.IsGenericMethod)
            return method.Module.ResolveMember(number, method.DeclaringType.GetGenericArguments(), method.IsGenericMethod ? method.GetGenericArguments() : []);
        if (!_members.TryGetValue((method.Module, number), out var member))
            _members.Add((method.Module, number), member = method.Module.ResolveMember(number));
        return member;
    }

    private readonly record struct Step(int Offset, OpCode Code, object? Operand);
}
