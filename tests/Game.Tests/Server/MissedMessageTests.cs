using System;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Json;
using System.Net.WebSockets;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class MissedMessageTests : ServerBench
{
    [Fact]
    public async Task WhatOthersSaidToEachOtherCrowdsOutNothingThatAPlayerMissed()
    {
        var account = await NewAccount();
        var (player, session) = ((string)account["instance_account"]!["account_id"]!, (string)account["session_id"]!);
        var own = "usr_" + player;
        Restart(() =>
        {
            using var store = new Database(new LocalServerOptions { DataFolder = DataFolder });
            store.Run($"insert into chat_message (sender, sender_name, channel, text, time, number) values ('a', 'A', {own}, 'hello', 1, 1)");
            store.Run($"""
                with recursive line (i) as (select 1 union all select i + 1 from line where i < 200)
                insert into chat_message (sender, sender_name, channel, text, time, number) select 'a', 'A', 'usr_b', 'psst', 2, i from line
                """);
        });

        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"{Host.Address.Url.Replace("http", "ws")}/chat-push/ws/{player}?session_id={session}"), default);
        using var reply = await Platform(HttpMethod.Get, $"/chat/v1/messages/{player}/sync?last_sync=0", session: session);
        var frame = new byte[1000];
        var received = await socket.ReceiveAsync(frame, new CancellationTokenSource(Traffic.Patience).Token);
        Assert.Contains("hello", Encoding.UTF8.GetString(frame, 0, received.Count));
    }

    /// <summary>The client asks for what it missed before it says where it listens.</summary>
    [Fact]
    public async Task WhatTheAllianceSaidMeanwhileReachesWhoeverHasJustComeBack()
    {
        var account = await NewAccount();
        var player = (string)account["instance_account"]!["account_id"]!;
        var alliances = Host.Get<AllianceBook>();
        Host.Get<Database>().InTransaction(() => alliances.Enter(Host.Get<AccountBook>().Find(player)!, alliances.Find(11)!, Host.Get<AllianceRules>().Newcomer));
        Assert.Equal("said", await Control("say Old_Barnaby alliance The soup is ready."));

        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new Uri($"{Host.Address.Url.Replace("http", "ws")}/chat-push/ws/{player}?session_id={account["session_id"]}"), default);
        using var reply = await Platform(HttpMethod.Get, $"/chat/v1/messages/{player}/sync?last_sync=0", session: (string)account["session_id"]!);
        var frame = new byte[1000];
        var received = await socket.ReceiveAsync(frame, new CancellationTokenSource(Traffic.Patience).Token);
        Assert.Contains("The soup is ready.", Encoding.UTF8.GetString(frame, 0, received.Count));
    }

    /// <summary>Or the oldest ones of strangers, when these fill half of it.</summary>
    [Theory]
    [InlineData(2001, 1)]
    [InlineData(1002, 1)]
    [InlineData(1001, 1001)]
    public async Task TheOldestLinesMakeRoomForNewOnesOfTheSameChannel(int firstOfStrangers, int goes)
    {
        var account = await NewAccount();
        var player = (string)account["instance_account"]!["account_id"]!;
        var own = "usr_" + player;
        Restart(() =>
        {
            using var store = new Database(new LocalServerOptions { DataFolder = DataFolder });
            store.Run($"insert into chat_message (sender, sender_name, channel, text, time, number) values ('a', 'A', 'usr_b', 'elsewhere', 1, 1)");
            store.Run($"""
                with recursive line (i) as (select 1 union all select i + 1 from line where i < 2000)
                insert into chat_message (sender, sender_name, channel, text, time, number, stranger) select 'a', 'A', {own}, i, i, i, i >= {firstOfStrangers} from line
                """);
        });

        using var line = new HttpRequestMessage(HttpMethod.Post, $"{Host.Address.Url}/chat/v1/messages/{player}/send");
        line.Headers.Add("X-Api-Key", Host.Address.ApiKey);
        line.Headers.Add("X-AUTH-SESSION-ID", (string)account["session_id"]!);
        line.Content = JsonContent.Create(new { chn = own, txt = "newest", cno = 1 });
        using var reply = await Http.SendAsync(line);
        Restart(() =>
        {
            using var store = new Database(new LocalServerOptions { DataFolder = DataFolder });
            var texts = store.All($"select text from chat_message order by id", row => row.GetString(0));
            Assert.Equal(["elsewhere", .. Enumerable.Range(1, 2000).Where(i => i != goes).Select(static i => $"{i}"), "newest"], texts);
        });
    }

    [Fact]
    public async Task APrivateTalkBearsTheNameOfTheOtherOneOnBothSides()
    {
        var (one, two) = (await NewAccount(), await NewAccount());
        var (first, second) = ((string)one["instance_account"]!["account_id"]!, (string)two["instance_account"]!["account_id"]!);
        using var line = new HttpRequestMessage(HttpMethod.Post, $"{Host.Address.Url}/chat/v1/messages/{first}/send");
        line.Headers.Add("X-Api-Key", Host.Address.ApiKey);
        line.Headers.Add("X-AUTH-SESSION-ID", (string)one["session_id"]!);
        line.Content = JsonContent.Create(new { chn = "usr_" + second, txt = "hello", cno = 1 });
        using var sent = await Http.SendAsync(line);

        using var ofFirst = await Platform(HttpMethod.Get, $"/chat/v1/messages/{first}/history/usr_{second}", session: (string)one["session_id"]!);
        using var ofSecond = await Platform(HttpMethod.Get, $"/chat/v1/messages/{second}/history/usr_{first}", session: (string)two["session_id"]!);
        Assert.Contains($"\"chn\":\"usr_{second}\"", await ofFirst.Content.ReadAsStringAsync());
        Assert.Contains($"\"chn\":\"usr_{first}\"", await ofSecond.Content.ReadAsStringAsync());
    }
}
