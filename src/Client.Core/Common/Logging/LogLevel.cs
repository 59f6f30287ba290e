/*
 * Severities as separate bits, so that several fit in one mask: Warning | Error is 6.
 */
using System;

namespace Vantro.Log;

[Flags]
public enum LogLevel
{
    Debug = 1, Warning = 2, Error = 4, Exception = 8
}
