using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Objects;

public sealed class CalledCodeTests
{
    /// <summary>Every length of operand stands between the calls: one that is misread would lose all behind it.</summary>
    [Fact]
    public void All_that_a_method_calls_is_found_with_its_types()
    {
        var method = typeof(CalledCodeTests).GetMethod(nameof(Sample), BindingFlags.NonPublic | BindingFlags.Static)!.MakeGenericMethod(typeof(DateTime));
        var called = CalledCode.Of(method).ToList();
        Assert.Contains(called, static m => m is ConstructorInfo && m.DeclaringType == typeof(List<DateTime>));
        Assert.Contains(called, static m => m.Name == nameof(List<int>.Add) && m.DeclaringType == typeof(List<DateTime>));
        Assert.Contains(called, static m => m.Name.Contains("Sample", StringComparison.Ordinal) && m.DeclaringType!.IsNested);
        Assert.Equal(nameof(Math.Round), called[^1].Name);
    }

    private static double Sample<T>(T one, int way, long far)
    {
        var list = new List<T> { one };
        Func<int> later = () => way + 1;
        var turn = way switch { 0 => 3, 1 => 70_000, 2 => 4, 3 => later(), _ => list.Count };
        return Math.Round(turn * 2.5 + (far ^ 0x1234_5678_9ABC));
    }
}
