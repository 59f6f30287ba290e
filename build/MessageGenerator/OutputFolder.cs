/*
 * Makes a folder match the output of one run: Write notes each full path, and RemoveOthers, which
 * must follow the last Write, deletes the .cs files that weren't noted.
 */
using System.Collections.Generic;
using System.IO;

namespace Orvex.Build.Messages;

/// <summary>The generated files. Equal ones keep their time stamp, old ones go.</summary>
sealed class OutputFolder(string path)
{
    readonly string _path = Path.GetFullPath(path);
    readonly HashSet<string> _written = [];

    public void Write(string name, string text)
    {
        string file = Path.Combine(_path, name);
        // Noted before the early return, or RemoveOthers would delete a file that is merely
        // unchanged.
        _written.Add(file);
        if (File.Exists(file) && File.ReadAllText(file) == text)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public void RemoveOthers()
    {
        foreach (string file in Directory.GetFiles(_path, "*.cs", SearchOption.AllDirectories))
            if (!_written.Contains(file))
                File.Delete(file);
    }
}
