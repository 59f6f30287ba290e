using System;
using System.Collections.Generic;
using System.Text.RegularExpressions;

namespace Vantro.Client.Tools;

/// <summary>The errors and exceptions since the start, each once. They come from any thread.</summary>
public sealed partial class ErrorLog : IDisposable
{
    /// <summary>More than anybody reads.</summary>
    const int Most = 200;

    readonly OrderedDictionary<string, LoggedError> _errors = [];

    public ErrorLog() => Engine.Log.Received += Receive;

    public event Action? Changed;

    public IReadOnlyList<LoggedError> Errors => _errors.Values;

    public void Dispose() => Engine.Log.Received -= Receive;

    /// <summary>Counts exceptions: one place is one error, whatever it says.</summary>
    public void AddExceptionsToDictionary(string logString, string stackTrace)
    {
        var key = stackTrace == "" ? TimeOfDay().Replace(logString, "") : stackTrace;
        if (_errors.TryGetValue(key, out var known))
            known.Count++;
        else if (_errors.Count < Most)
            _errors.Add(key, new LoggedError(logString, stackTrace));
        Changed?.Raise();
    }

    public void Clear()
    {
        _errors.Clear();
        Changed?.Raise();
    }

    void Receive(LogKind kind, string text, Exception? exception)
    {
        if (kind is LogKind.Error or LogKind.Exception)
            MainThread.Post(() => AddExceptionsToDictionary(ToolSecrets.Hide("", WithoutStack(text)), exception?.StackTrace ?? ""));
    }

    /// <summary>The log writes it before each error, so that no two would be the same.</summary>
    [GeneratedRegex(@"^\[[\d:.]+\] ")]
    private static partial Regex TimeOfDay();

    /// <summary>Some texts have the stack in them already.</summary>
    internal static string WithoutStack(string text) => text.Split("\n   at ")[0].TrimEnd();
}
