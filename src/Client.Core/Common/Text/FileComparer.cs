using System.Collections;
using System.IO;

namespace Vantro.Client.Utils;

/// <summary>Puts the paths of older files first.</summary>
public class FileComparer : IComparer
{
    public int Compare(object? a, object? b) => File.GetCreationTimeUtc($"{a}").CompareTo(File.GetCreationTimeUtc($"{b}"));
}
