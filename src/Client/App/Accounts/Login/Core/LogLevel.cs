/*
 * Grades log messages by severity, rising from -10 to 15 with Info at zero.
 */
namespace Vantro.Engine.Login.Core;

public enum LogLevel
{
    Verbose = -10, Debug = -5, Info = 0, Warning = 5, Error = 10, Fatal = 15
}
