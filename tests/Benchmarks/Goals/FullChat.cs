/*
 * Makes one member, in whose name each request then posts the same message to the chat.
 */
using System.Net.Http;
using System.Net.Http.Json;
using System.Threading.Tasks;

namespace Orvex.Benchmarks.Goals;

/// <summary>Somebody never stops talking.</summary>
public sealed class FullChat : Nuisance
{
    (string Account, string Session) _talker;

    protected override string Name => $"one player's {Connections} connections write in the chat";

    protected override Task Prepare()
    {
        // Ask puts the account into the path and sends the session along, so this has to come
        // first.
        _talker = NewMember("Lark");
        return Task.CompletedTask;
    }

    protected override HttpRequestMessage Ask() => Post($"/chat/v1/messages/{_talker.Account}/send", JsonContent.Create(new { chn = "gnr_1", txt = "hear me", cno = 1 }), _talker.Session);
}
