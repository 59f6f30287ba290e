/*
 * Joins the words with single spaces for the rooms to announce; without words it throws, and
 * ControlHandler answers with the usage line.
 */
using System;
using Orvex.LocalServer.Chat;

namespace Orvex.LocalServer.Control;

internal sealed class Announce(ChatRooms rooms) : Command
{
    public override string Usage => "announce WORDS - the game itself says it in the chat, to everybody who plays";

    public override string Run(ReadOnlySpan<string> words) =>
        words.IsEmpty ? throw new FormatException() : $"said in {rooms.Announce(string.Join(' ', words.ToArray()))} languages";
}
