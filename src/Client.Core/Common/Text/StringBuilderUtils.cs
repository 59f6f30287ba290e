using System.Text;

namespace Vantro.Client.Core;

public static class StringBuilderUtils
{
    /// <summary>A builder that never grows. Clearing touches its whole storage once, before it is needed.</summary>
    public static StringBuilder StringBuilderWithCapacity(int bufferSize, bool clearInitialBuffer)
    {
        var builder = new StringBuilder(bufferSize, bufferSize);
        return clearInitialBuffer ? builder.Append(' ', bufferSize).Clear() : builder;
    }
}
