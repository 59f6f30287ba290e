using System;

namespace Orvex.LocalServer.Control;

/// <summary>Something that a developer or a test can do to the running server. Found by its type.</summary>
internal abstract class Command
{
    /// <summary>The command's name, its words and what it does, as the list of commands shows them.</summary>
    public abstract string Usage { get; }

    public string Name => Usage.Split(' ')[0];

    /// <summary>Runs inside a transaction. Returns what to print; too few words end in the usage line.</summary>
    public abstract string Run(ReadOnlySpan<string> words);
}
