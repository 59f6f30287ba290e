using System;
using System.Text.RegularExpressions;

namespace Orvex.Build.Messages;

/// <summary>
/// Generated code under change. Every change says how often it must apply: when a new compiler version
/// writes something else, the build stops instead of losing a hook.
/// </summary>
sealed partial class SourceText(string name, string text)
{
    public string Name { get; } = name;
    public string Text { get; private set; } = text;

    public void Replace(string old, string replacement, int times = 1)
    {
        Check(old, times, Text.Split(old).Length - 1);
        Text = Text.Replace(old, replacement);
    }

    public void Replace(Regex pattern, MatchEvaluator replacement, int times)
    {
        Check(pattern.ToString(), times, pattern.Count(Text));
        Text = pattern.Replace(Text, replacement);
    }

    public void Rename(Regex pattern, string replacement) => Text = pattern.Replace(Text, replacement);

    public Match Find(Regex pattern)
    {
        Check(pattern.ToString(), 1, pattern.Count(Text));
        return pattern.Match(Text);
    }

    public void Set(string text) => Text = text;

    public void InsertAfter(string anchor, string addition) => Replace(anchor, anchor + addition);

    /// <summary>The text from an anchor to the end of the member or statement that it opens, braces included.</summary>
    public string BlockAt(string anchor)
    {
        Check(anchor, 1, Text.Split(anchor).Length - 1);
        int start = Text.IndexOf(anchor, StringComparison.Ordinal);
        int indent = start - (Text.LastIndexOf('\n', start) + 1);
        string end = "\n" + new string(' ', indent) + "}\n";
        return Text[start..(Text.IndexOf(end, start, StringComparison.Ordinal) + end.Length)];
    }

    /// <summary>Two attributes on every member, which tell tools that nobody uses here that the code is generated: a seventh of the compiler's time.</summary>
    public void DropRemarks() => Rename(Remarks(), "");

    [GeneratedRegex(@"^ *\[global::System\.(?:Diagnostics\.DebuggerNonUserCodeAttribute|CodeDom\.Compiler\.GeneratedCode\(""protoc"", null\))\]\n", RegexOptions.Multiline)]
    private static partial Regex Remarks();

    void Check(string what, int expected, int found)
    {
        if (expected != found)
            throw new SchemaException($"{Name}: error MSG1: expected {expected} times, found {found} times: {what}");
    }
}
