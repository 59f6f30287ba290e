/*
 * Chooses the game's or the platform's sockets by the first word and cuts those of the named
 * player, or all when the name is null.
 */
using System;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

internal sealed class Cut(GamePush game, PlatformPush platform) : Command
{
    public override string Usage => "cut game|platform [PLAYER] - breaks the push sockets of one player, or of all";

    public override string Run(ReadOnlySpan<string> words)
    {
        Listeners listeners = words[0] == "game" ? game : words[0] == "platform" ? platform : throw new FormatException();
        return $"{listeners.Cut(words.Length > 1 ? words[1] : null)} sockets cut";
    }
}
