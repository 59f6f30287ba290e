using System;
using System.Linq;
using Orvex.LocalServer.Interstitials;

namespace Orvex.LocalServer.Control;

internal sealed class Message(BulletinBook book) : Command
{
    public override string Usage => "message ID - everybody who plays sees this message of messages.xml in the next free moment";

    public override string Run(ReadOnlySpan<string> words)
    {
        var id = words[0];
        return $"sent to {book.ShowNow(book.All.FirstOrDefault(bulletin => bulletin.Id == id) ?? throw new FormatException())}";
    }
}
