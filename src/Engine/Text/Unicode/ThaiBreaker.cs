using System;

namespace Vantro.Engine.Text;

internal static class ThaiBreaker
{
    public static void Find(ReadOnlySpan<char> text, Span<LineBreak> breaks)
    {
    }
}
