using System.Collections;
using System.IO;

namespace Vantro.Client.Utils;

/// <summary>Puts the paths of older directories first.</summary>
public class DirectoryComparer : IComparer
{
    public int Compare(object? a, object? b) => Directory.GetCreationTimeUtc($"{a}").CompareTo(Directory.GetCreationTimeUtc($"{b}"));
}
