using System.Diagnostics.CodeAnalysis;

namespace Vantro.Engine;

/// <summary>The life test for things held through an interface, where the <c>==</c> of engine objects does not help.</summary>
public static class Alive
{
    public static bool IsAlive([NotNullWhen(true)] object? o) => o is EngineObject e ? !e.IsDestroyed : o is not null;

    /// <summary>Null for a destroyed object, so that <c>?.</c> and <c>??</c> may follow.</summary>
    public static T? OrNull<T>(this T? o) where T : EngineObject => o == null ? null : o;
}
