using System;
using System.Collections.Generic;
using System.Reflection;

namespace Orvex.Game.Tests.Client;

/// <summary>Answers as told, and otherwise with nothing.</summary>
public class Fake : DispatchProxy
{
    private Dictionary<string, Func<object?[], object?>> _answers = [];

    public static T Of<T>(Dictionary<string, Func<object?[], object?>> answers) where T : class
    {
        var fake = Create<T, Fake>();
        ((Fake)(object)fake)._answers = answers;
        return fake;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? arguments) =>
        _answers.TryGetValue(method!.Name, out var answer) ? answer(arguments!)
        : method.ReturnType == typeof(string) ? ""
        : method.ReturnType.IsValueType && method.ReturnType != typeof(void) ? Activator.CreateInstance(method.ReturnType) : null;
}
