using System;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Http;

namespace Orvex.LocalServer.Control;

/// <summary>A way in which requests can fail. Its first word is a piece of their paths; "heal" ends it.</summary>
internal abstract class FaultCommand(Faults faults) : Command
{
    public sealed override string Run(ReadOnlySpan<string> words)
    {
        faults.Add(words[0], Effect(words[1..]));
        return $"{Name}: {words[0]}";
    }

    protected abstract Func<HttpContext, Task<bool>> Effect(ReadOnlySpan<string> words);
}
