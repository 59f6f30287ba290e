using System.IO;

namespace Halvane;

public static class PathExtensions
{
    /// <summary>Joins the pieces as they are: nothing is trimmed, and an empty one leaves two separators.</summary>
    public static string Combine(params string[]? parts) => string.Join(Path.DirectorySeparatorChar, parts ?? []);
}
