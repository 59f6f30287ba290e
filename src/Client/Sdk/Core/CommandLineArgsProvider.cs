using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>What the program was started with: options, each with its value or without one.</summary>
public class CommandLineArgsProvider
{
    readonly Dictionary<string, string?> _arguments = ParseCommandLineArguments();

    public static Dictionary<string, string?> ParseCommandLineArguments() => Parse(Environment.GetCommandLineArgs());

    public bool Contains(string key) => _arguments.ContainsKey(key);

    /// <summary>Null for an option that isn't there or has no value.</summary>
    public string? GetArgument(string key) => _arguments.GetValueOrDefault(key);

    public IReadOnlyCollection<string> GetArguments() => _arguments.Keys;

    internal static Dictionary<string, string?> Parse(string[] words)
    {
        var arguments = new Dictionary<string, string?>();
        for (var i = 0; i + 1 < words.Length; i++)
        {
            if (words[i + 1].StartsWith('-'))
                arguments[words[i + 1]] = null;
            else
                arguments[words[i]] = words[i + 1];
        }

        return arguments;
    }
}
