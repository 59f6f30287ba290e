using System;
using System.Globalization;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Control;

internal sealed class Notify(GamePush push, AccountBook accounts) : Command
{
    public override string Usage => "notify SECONDS TEXT - the game of every player queues a notification, seen once its window isn't";

    public override string Run(ReadOnlySpan<string> words)
    {
        var seconds = int.Parse(words[0], CultureInfo.InvariantCulture);
        var text = words.Length > 1 ? string.Join(' ', words[1..].ToArray()) : throw new FormatException();
        foreach (var player in accounts.People())
        {
            push.Send(player.Id, "developer:notify", new JsonObject { ["seconds"] = seconds, ["text"] = text });
        }

        return "";
    }
}
