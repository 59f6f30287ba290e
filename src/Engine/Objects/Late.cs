using System;
using System.Runtime.CompilerServices;

namespace Vantro.Engine;

/// <summary>For properties whose values come after the constructor: whoever asks too early is told what isn't there yet.</summary>
public static class Late
{
    public static T Of<T>(T? value, [CallerMemberName] string name = "") where T : class => value ?? throw new InvalidOperationException($"{name} isn't there yet.");
}
