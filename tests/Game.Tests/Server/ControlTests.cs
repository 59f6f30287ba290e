using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Control;
using Orvex.LocalServer.Galaxy;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class ControlTests : ServerBench
{
    [Fact]
    public async Task FaultsComeAndGo()
    {
        Assert.Equal("answer: events", await Control("answer events 503"));
        Assert.Equal(503, (int)(await Platform(HttpMethod.Post, "/accounts/v1/events")).StatusCode);
        await Control("heal");
        await Control("refuse events 102 user_authentication");
        Assert.Equal("user_authentication", (string)(await Post("/accounts/v1/events"))["type"]!);
        await Control("heal events");
        await Control("halve events");
        await Assert.ThrowsAsync<HttpRequestException>(() => Platform(HttpMethod.Post, "/accounts/v1/events"));
        await Control("heal");
        Assert.Equal(200, (int)(await Post("/accounts/v1/events"))["code"]!);
    }

    [Theory]
    [InlineData("mission 7 2", "Nobody is at a step of mission 7.")]
    [InlineData("mission 5301 9", "Mission 5301 has no choice 9 at step ")]
    [InlineData("mission first", "usage: mission ")]
    [InlineData("give ship 7 5 30", "usage: give ")]
    public async Task ACommandWithoutAnythingToActOnSaysSo(string command, string answer)
    {
        await NewAccount();
        await Control("give mission 5301");
        Assert.StartsWith(answer, await Control(command), StringComparison.Ordinal);
    }

    /// <summary>New players have a name of two words.</summary>
    [Fact]
    public async Task AGiftGoesToWhoeverIsNamed()
    {
        await NewAccount();
        await NewAccount();
        var names = Host.Get<AccountBook>().People().ConvertAll(static player => player.Name);
        Assert.Contains(" ", names[0], StringComparison.Ordinal);
        Assert.Equal($"level given to {names[0]}", await Control($"give level 12 to {names[0]}"));
        Assert.StartsWith("Nobody is called Commander", await Control("give level 12 to Commander"), StringComparison.Ordinal);
    }

    [Fact]
    public void FleetsThatAreSentWaitBesideWhatStandsThere()
    {
        const float LargestPicture = 70;
        var send = Host.Get<Send>();
        var covered = Host.Get<StarMap>().Systems.FindAll(system => Enumerable.Range(1, 9).Select(fleet => send.PlaceOf(fleet, system))
            .Any(place => place.Length < LargestPicture || system.Bodies.Exists(body => (new Spot(body.X, body.Y) - place).Length < LargestPicture)));
        Assert.Empty(covered.Select(static system => system.Name));
    }

    /// <summary>Which requests follows from the seed alone, so it is the same number for each fault.</summary>
    [Theory]
    [InlineData("lose events 5 3")]
    [InlineData("halve events 5 3")]
    [InlineData("delay events 60 5 3")]
    public async Task AFaultCanMeetOneRequestInSoMany(string fault)
    {
        const int Met = 3;
        // On a connection in use a lost request is repeated by HttpClient itself.
        Http.DefaultRequestHeaders.ConnectionClose = true;
        await Control(fault);
        var requests = Enumerable.Range(0, 12).Select(_ => Post("/accounts/v1/events")).ToList();
        Assert.True(SpinWait.SpinUntil(() => requests.Count(request => request.IsCompletedSuccessfully) == requests.Count - Met, Traffic.Patience));
        await Control("status");
        Assert.Equal(Met, requests.Count(request => !request.IsCompletedSuccessfully));
        while (!requests.TrueForAll(request => request.IsCompleted))
        {
            Time.Advance(60);
        }
    }

    [Fact]
    public async Task ALostReplyIsHeardTheSecondTime()
    {
        var transaction = Guid.NewGuid().ToString();
        await Control("lose create_account");
        await Assert.ThrowsAsync<HttpRequestException>(() => NewAccount(transaction));
        await Control("heal");
        var account = await NewAccount(transaction);

        Assert.Equal(2, (await Control("status")).Split('\n').Length);
        Assert.Contains((string)account["instance_account"]!["account_id"]!, await Control("status"));
    }

    [Fact]
    public async Task TheClockMovesAndMaintenanceIsHeard()
    {
        var before = DateTime.Parse(await Control("clock 0"));
        Assert.InRange(DateTime.Parse(await Control("clock 3600")) - before, TimeSpan.FromMinutes(59), TimeSpan.FromMinutes(61));

        var account = await NewAccount();
        var device = new Dictionary<string, string> { ["ad_hoc_username"] = (string)account["ad_hoc_username"]!, ["ad_hoc_password"] = (string)account["ad_hoc_password"]! };
        await Control("maintenance instance 60");
        var closed = await Post("/accounts/v1/accounts/login/android", device);
        Assert.Equal((42, 400), ((int)closed["code"]!, (int)closed["http_code"]!));
        await Control("maintenance off");
        Assert.NotNull((await Post("/accounts/v1/accounts/login/android", device))["session_id"]);
    }

    [Fact]
    public async Task APushReachesItsPlayerAlone()
    {
        var account = await NewAccount();
        var player = (string)account["instance_account"]!["account_id"]!;
        var path = $"{Host.Address.Url.Replace("http", "ws")}/push/001/ws/{player}?session_id=";
        using var foreign = new ClientWebSocket();
        var stranger = await NewAccount();
        await Assert.ThrowsAsync<WebSocketException>(() => foreign.ConnectAsync(new Uri(path + stranger["instance_session_id"]), default));

        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri(path + account["instance_session_id"]), default);
        while (!(await Control("status")).Contains(" game"))
        {
        }

        await Control("push sync {\"sync_level\":2}");
        var frame = new byte[4096];
        var length = (await socket.ReceiveAsync(frame, default)).Count;
        var payload = JsonNode.Parse(Encoding.UTF8.GetString(frame, 0, length))!["rtc_data"]!["payload"]![0]!;
        Assert.Equal(("sync", "{\"sync_level\":2}", "user:" + player), ((string)payload["key"]!, (string)payload["data"]!, (string)payload["channel_id"]!));

        await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, new CancellationTokenSource(Traffic.Patience).Token);
        Assert.Equal(WebSocketState.Closed, socket.State);
    }
}
