using System;
using System.Collections.Generic;
using Vantro.Log;

namespace Vantro.Client.Tests.Core;

/// <summary>Takes the place of the log while a test runs and keeps what it was told.</summary>
sealed class RecordedLog : ILogger, IDisposable
{
    public RecordedLog() => Debug.Current = this;

    public List<string> Lines { get; } = new();

    public void Log(string message, int logGroup, LogLevel logLevel, object? context, object?[] args) =>
        Lines.Add(args.Length == 0 ? message : string.Format(message, args));

    public void Log(Exception exception, int logGroup, object? context) => Lines.Add(exception.Message);

    public void Dispose()
    {
    }
}
