using System;

namespace Vantro.Log;

[Flags]
public enum LoggerOutput
{
    Console = 1,

    /// <summary>The engine's log, which the program writes to its file.</summary>
    Kestra = 4
}
