/*
 * What Debug hands its messages to: texts come with a level and format values, exceptions with
 * neither.
 */
using System;

namespace Vantro.Log;

public interface ILogger
{
    void Log(string message, int logGroup, LogLevel logLevel, object? context, object?[] args);
    void Log(Exception exception, int logGroup, object? context);
}
