using System;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Chat;

namespace Orvex.LocalServer.Control;

internal sealed class Say(ChatRooms rooms, AccountBook accounts, AllianceBook alliances) : Command
{
    public override string Usage => "say NAME all|alliance|me WORDS - a neighbour says it in the chat: to everybody, to the alliance, or to each player alone; \"_\" in the name is a blank";

    public override string Run(ReadOnlySpan<string> words)
    {
        var name = words[0].Replace('_', ' ');
        var speaker = accounts.All().Find(player => player.IsPlayedByServer && player.Name == name) ?? throw new FormatException($"Nobody is called {name}.");
        var text = string.Join(' ', words[2..].ToArray());
        var channels = words[1] switch
        {
            "all" => ["gnr_" + speaker.Instance],
            "alliance" => [alliances.Of(speaker.Id)?.Channel ?? throw new FormatException($"{name} is in no alliance.")],
            "me" => accounts.People().Select(player => ChatMessage.PrivatePrefix + player.Id).ToList(),
            _ => throw new FormatException(),
        };
        channels.ForEach(channel => rooms.Say(speaker, channel, text, 0));
        return "said";
    }
}
