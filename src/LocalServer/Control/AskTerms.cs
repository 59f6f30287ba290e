/*
 * Sets whether terms are asked for: only the exact word "on" turns that on, and the word is
 * echoed.
 */
using System;
using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Control;

internal sealed class AskTerms(Terms terms) : Command
{
    public override string Usage => "terms on|off - whether players have to accept terms";

    public override string Run(ReadOnlySpan<string> words)
    {
        terms.Asked = words[0] == "on";
        return words[0];
    }
}
