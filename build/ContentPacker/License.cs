using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Orvex.ContentPacker;

/// <summary>The terms under which the game contains something made by others; they are shipped with it.</summary>
public sealed record License(string Work, string Text)
{
    public static string Page(IEnumerable<License> licenses) => string.Join("\n\n", licenses.Select(static license => $"== {license.Work} ==\n\n{license.Text.Trim()}\n"));

    /// <summary>Terms that many works share, which name no maker.</summary>
    /// <param name="name">Such as "Mit".</param>
    public static string Terms(string name)
    {
        using var reader = new StreamReader(typeof(License).Assembly.GetManifestResourceStream($"{name}Terms.txt")!);
        return reader.ReadToEnd();
    }
}
