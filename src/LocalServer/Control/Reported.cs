using System;
using System.Linq;
using Orvex.LocalServer.Sinks;

namespace Orvex.LocalServer.Control;

internal sealed class Reported(Reports reports) : Command
{
    public override string Usage => "reported [NAME] - what the game has told about itself lately: analytics and traces";

    public override string Run(ReadOnlySpan<string> words)
    {
        var name = words.IsEmpty ? "" : words[0];
        return string.Join('\n', reports.Latest.Where(report => report.Name.Contains(name, StringComparison.Ordinal)));
    }
}
