using System;
using System.Linq;
using System.Reflection;
using Vantro.Client.Core;
using Xunit;
using Xunit.Abstractions;

namespace Vantro.Client.Tests.Core;

public class NotBuiltTests(ITestOutputHelper output)
{
    // Enough to hand out one constant or field; a branch or a call with arguments needs more.
    const int BytesOfAnAnswer = 16;

    const BindingFlags OwnMembers =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>Prints what is still to be built. What does more than answer "none" has lost its right to the mark.</summary>
    [Fact]
    public void WhatIsMarkedAsNotBuiltOnlyAnswersNone()
    {
        var marked = ClientCode.Types.SelectMany(type => type.GetMembers(OwnMembers).Append(type))
            .Where(member => member.IsDefined(typeof(NotBuiltAttribute)))
            .ToList();
        foreach (var member in marked)
            output.WriteLine(member is Type ? member.ToString() : $"{member.DeclaringType}.{member.Name}");

        var working = marked.SelectMany(OperationsOf)
            .Where(operation => operation.GetMethodBody()?.GetILAsByteArray().Length > BytesOfAnAnswer)
            .Select(operation => $"{operation.DeclaringType}.{operation.Name}");
        Assert.True(!working.Any(), $"These do more than answer \"none\", so take their mark off: {string.Join(", ", working)}");
    }

    static MethodInfo[] OperationsOf(MemberInfo member) => member switch
    {
        Type type => type.GetMethods(OwnMembers),
        PropertyInfo property => property.GetAccessors(true),
        MethodInfo method => [method],
        _ => []
    };
}
