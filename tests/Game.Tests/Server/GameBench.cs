using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Game.Tests.Server;

/// <summary>Adds a player's requests to the game server.</summary>
public class GameBench : ServerBench
{
    public GameBench()
    {
    }

    protected GameBench(string contentFolder)
        : base(contentFolder)
    {
    }

    private JsonObject? _account;

    protected JsonObject Account => _account!;

    protected string Session { get; set; } = "";

    /// <summary>The server on which the player is.</summary>
    protected int World { get; set; } = 1;

    protected static JsonObject Json(ServiceResponse reply) =>
        JsonNode.Parse(reply.EntityGroups.Single(record => record.Type == EntityGroup.Types.Type.Json).Group.Span)!.AsObject();

    protected async Task SignIn()
    {
        _account = await NewAccount();
        Session = (string)_account["instance_session_id"]!;
    }

    /// <summary>As another device of the same player.</summary>
    protected async Task SignInElsewhere() => Session = (string)(await Post(
        $"/accounts/v1/sessions/{_account!["session_id"]}/instances", new() { ["account_id"] = (string)_account["instance_account"]!["account_id"]! },
            (string)_account["session_id"]!))["instance_session_id"]!;

    protected async Task<ServiceResponse> Game(string request, string body = "")
    {
        using var reply = await Send(request, body);
        return ServiceResponse.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync());
    }

    protected static List<Notification> NewsIn(ServiceResponse sync) => sync.PlayerEntityGroups.Where(record => record.Type == EntityGroup.Types.Type.Notifications)
        .SelectMany(record => NotificationsResponse.Parser.ParseFrom(record.Group).Notifications).ToList();

    protected async Task<HttpResponseMessage> Send(string request, string body = "", string? etag = null)
    {
        var words = request.Split(' ');
        using var message = new HttpRequestMessage(new HttpMethod(words[0]), $"{Host.Address.Url}/game/{World:000}/{words[1]}");
        message.Headers.Add("X-AUTH-SESSION-ID", Session);
        message.Headers.Add("X-TRANSACTION-ID", Guid.NewGuid().ToString());
        message.Headers.Add("X-ORVEX-SYNC", words[1] == "sync" ? "2" : "0");
        message.Content = body is "" ? null : new StringContent(body, Encoding.UTF8, "application/x-protobuf");
        // Or the answer to one that is too large would be lost with the line.
        message.Headers.ExpectContinue = body.Length > 100_000;
        if (etag != null)
        {
            message.Headers.Add("If-None-Match", etag);
        }

        return await Http.SendAsync(message);
    }

    /// <summary>The line over which a running game hears the pushes. It stays open while the machine sleeps.</summary>
    protected async Task<ClientWebSocket> OpenLine()
    {
        var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"{Host.Address.Url.Replace("http", "ws")}/push/001/ws/{(await Game("POST sync")).UserId}?session_id={Session}"), default);
        while (!(await Control("status")).Contains(" game"))
        {
        }

        return socket;
    }

    /// <summary>The next push.</summary>
    protected static async Task<JsonNode> Receive(ClientWebSocket socket)
    {
        using var patience = new CancellationTokenSource(Traffic.Patience);
        using var frame = new MemoryStream();
        var buffer = new byte[16384];
        while (true)
        {
            var piece = await socket.ReceiveAsync(buffer, patience.Token);
            frame.Write(buffer, 0, piece.Count);
            if (piece.EndOfMessage)
            {
                return JsonNode.Parse(frame.ToArray())!;
            }
        }
    }
}
