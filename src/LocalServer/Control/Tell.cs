/*
 * Sends one push with a given key and JSON body to all players in the account book. The JSON is
 * parsed before the first send, so malformed text reaches nobody.
 */
using System;
using System.Text.Json;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

internal sealed class Tell(GamePush push, AccountBook accounts) : Command
{
    public override string Usage => "push KEY JSON - sends a game push to every player, such as: push sync {\"sync_level\":2}";

    public override string Run(ReadOnlySpan<string> words)
    {
        try
        {
            // JSON may contain blanks, so the words after the key are joined again. The literal
            // null parses to no node and is refused.
            var data = JsonNode.Parse(string.Join(' ', words[1..].ToArray())) ?? throw new FormatException();
            foreach (var player in accounts.People())
            {
                push.Send(player.Id, words[0], data);
            }

            return "pushed";
        }
        catch (JsonException exception)
        {
            throw new FormatException(exception.Message);
        }
    }
}
