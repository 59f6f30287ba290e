using System;

namespace Orvex.LocalServer.Control;

internal sealed class Heal(Faults faults) : Command
{
    public override string Usage => "heal [PATH] - ends the faults of the path, or all";

    public override string Run(ReadOnlySpan<string> words) => $"{faults.Clear(words.IsEmpty ? "" : words[0])} faults ended";
}
