using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Http;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Automation;
using Orvex.LocalServer.Chat;
using Orvex.LocalServer.Files;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>What others than our client may send.</summary>
public sealed class UnfriendlyRequestTests : ServerBench
{
    /// <summary>All names that handlers look for in a body, so that each of them meets every kind of value.</summary>
    private static readonly string[] s_members =
    [
        "ability_id", "channels", "chest_ref_ids", "chn", "client_tow_path", "client_warp_path", "cno", "consumable_id", "cosmetic_id", "cosmetic_slot",
        "cosmetic_type", "entity", "entity_id", "entity_ref", "fleet_id", "forbidden_tech_id", "gauges", "hf_id", "hull_id", "instant", "is_instant_warp",
        "item_ref_id", "job_id", "journal_id", "level", "module_id", "name", "node_id", "officer_id", "officer_ids", "order", "research_id", "resource_dict",
        "resource_dicts", "resource_id", "ship_id", "ship_layout", "skill_id", "slot_a_id", "slot_b_id", "slot_id", "slot_index", "slot_type", "system_id",
        "target_action", "target_action_id", "target_id", "target_ids", "target_node", "target_params", "target_type", "target_user_id", "target_x",
        "target_y", "towed_fleet_id", "towing_fleet_id", "txt", "upgrade_to_component_id", "user_ids",
    ];

    /// <summary>A server that waits for somebody ends after half a minute.</summary>
    private static readonly TimeSpan s_patienceWithEnd = TimeSpan.FromSeconds(20);

    [Theory]
    [InlineData(40, true)]
    [InlineData(31, false)]
    public async Task ABodyThatIsTooLargeIsRefusedWithItsReason(int megabytes, bool packed)
    {
        var body = new byte[megabytes * 1024 * 1024];
        using var reply = await Send("POST", "/accounts/v1/accounts/create_account/android", packed ? Pack(body) : body, packed, asksFirst: true);

        Assert.Equal(413, (int)reply.StatusCode);
        Assert.Contains("up to", await reply.Content.ReadAsStringAsync());
        Assert.DoesNotContain("ERROR", Log);
    }

    /// <summary>And who never comes to an end with them keeps nobody out.</summary>
    [Theory]
    [InlineData(7 * 1024 * 1024)]
    [InlineData(8 * 1024 * 1024)]
    public async Task ManyLargeBodiesAtATimeTakeNoMoreMemoryThanAFew(int length)
    {
        var rest = new TaskCompletionSource();
        var reports = Enumerable.Range(0, 10).Select(_ => SendSlowly(length, rest.Task)).ToList();
        Assert.Equal(503, await await Task.WhenAny(reports).WaitAsync(Traffic.Patience));
        Assert.NotNull((await NewAccount())["session_id"]);

        rest.SetResult();
        // Two may come too late at the same moment.
        Assert.InRange((await Task.WhenAll(reports).WaitAsync(Traffic.Patience)).Count(static status => status == 200), 7, 9);
        using var next = await Http.PostAsync(Host.Address.Url + "/sdk/report", new ByteArrayContent(new byte[7 * 1024 * 1024]));
        Assert.Equal(200, (int)next.StatusCode);
    }

    /// <summary>Nothing may keep out what players do, and nobody may send the greatest lengths without end.</summary>
    [Theory]
    [InlineData(100_000, 100_000, 2, true)]
    [InlineData(100_000, 100_000, 50_000, false)]
    [InlineData(0, 100_000, 50_000, true)]
    [InlineData(0, 30_000, 50_000, false)]
    public async Task WhereLargeBodiesWaitASmallOneStillFindsRoom(int waiting, int mostInAMinute, int length, bool isTaken)
    {
        var room = new BodyRoom(most: 100_000, turns: 1, mostInAMinute);
        using var others = new Turn(room, default);
        others.Hold(waiting);
        others.HasCome();
        using var turn = new Turn(room, default);
        var request = new DefaultHttpContext { Request = { Body = new MemoryStream(new byte[length]) } }.Request;
        var refusal = await Record.ExceptionAsync(async () => Assert.Equal(length, (await RequestBody.Read(request, RequestBody.Usual, turn)).Count));
        Assert.Equal(isTaken ? null : 503, (refusal as Refusal)?.Code);
    }

    [Fact]
    public async Task WhatOnlyReadsFilesDoesNotWaitForTheStore()
    {
        using var reply = await Host.Get<Database>().InTransaction(() => Send("GET", "/game/001/crossdomain.xml", null).WaitAsync(Traffic.Patience));
        Assert.Equal(HttpStatusCode.OK, reply.StatusCode);
    }

    /// <summary>Or one of them would fill the galaxy. Nobody is sent away for it, and a friend doesn't wait for a crowd.</summary>
    [Theory]
    [InlineData("/accounts/v1/accounts/create_account/android")]
    [InlineData("/accounts/v1/accounts")]
    public async Task SoManyStrangersBeginAtOnceAndTheNextOneSoonAndTheGamesOfThisFolderAlways(string path)
    {
        for (var i = 0; i < NewcomerPace.MostInAMinute; i++)
        {
            Assert.NotNull((await NewAccount())["session_id"]);
        }

        var pace = Host.Get<NewcomerPace>();
        var crowd = Enumerable.Range(0, 20).Select(_ => Begin(Host.Address.ApiKey)).ToList();
        // Whoever comes next finds all of them in the row: on a busy machine some would get there only after him.
        Assert.True(SpinWait.SpinUntil(() => pace.Waiting == crowd.Count, Traffic.Patience));
        Assert.Equal(200, await Begin(Host.Address.OwnKey));
        Assert.Equal(200, await Begin(Host.Address.FriendKey));
        var friend = Begin(Host.Address.ApiKey);
        Assert.True(SpinWait.SpinUntil(() => pace.Waiting == crowd.Count + 1, Traffic.Patience));
        Assert.DoesNotContain(crowd.Append(friend), static one => one.IsCompleted);
        Assert.True(SpinWait.SpinUntil(() =>
        {
            // No time passes while somebody who got in has no answer yet, or while the next one hasn't begun to wait.
            Time.Advance(Host.UnderWay.Count > pace.Waiting || !Time.RingsWithin(3) ? 0 : 3);
            return friend.Wait(10);
        }, Traffic.Patience));
        Assert.Equal(200, await friend);
        Assert.InRange(crowd.Count(static one => one.IsCompleted), 0, crowd.Count / 2);

        // The server doesn't wait for them when it ends, and no answer is none.
        await Task.Run(() => Restart()).WaitAsync(s_patienceWithEnd);
        Assert.Contains(crowd, static one => one.IsFaulted);
        await Task.WhenAll(crowd.Select(static async one => Assert.True(await Record.ExceptionAsync(() => one) is HttpRequestException || await one == 200)));

        async Task<int> Begin(string key)
        {
            using var request = new HttpRequestMessage(HttpMethod.Post, Host.Address.Url + path) { Headers = { { "X-Api-Key", key } } };
            using var reply = await Http.SendAsync(request);
            return (int)reply.StatusCode;
        }
    }

    /// <summary>Each row would stay in the store for a month, or for good.</summary>
    [Fact]
    public async Task NobodyFillsTheStoreWithSessionsOrWithListsOfPlayers()
    {
        var account = await NewAccount();
        var (player, session) = ((string)account["instance_account"]!["account_id"]!, (string)account["session_id"]!);
        var (sessions, groups) = (Host.Get<Sessions>(), Host.Get<PrivateGroups>());
        Host.Get<Database>().InTransaction(() =>
        {
            var first = sessions.Open(player);
            var others = Enumerable.Range(0, 50).Select(_ => sessions.Open(player)).ToList();
            Assert.False(sessions.IsOf(first, player));
            Assert.All(others, other => Assert.True(sessions.IsOf(other, player)));
        });

        Assert.Equal(400, await Mute("nobody"));
        Assert.Equal(200, await Mute(player));
        Host.Get<Database>().InTransaction(() => Enumerable.Range(1, 999).ToList().ForEach(i => groups.Add(player, "muted", $"{i}")));
        Assert.Equal(400, await Mute(player));

        async Task<int> Mute(string other) => (int)(await Post($"/chat/v1/private-group/{player}/muted/{other}", session: session))["code"]!;
    }

    /// <summary>Each of them has a share of the replies that are kept, so whoever took a new line for each question would fill the disk.</summary>
    [Fact]
    public async Task StrangersAreOneHoweverManyLinesTheyTake()
    {
        Http.DefaultRequestHeaders.ConnectionClose = true;
        await NewAccount();
        await NewAccount();
        var database = Host.Get<Database>();
        Assert.Equal((2, 1), database.InTransaction(() => database.One($"select count(*), count(distinct session) from first_reply", static row => (row.GetInt32(0), row.GetInt32(1)))));
    }

    /// <summary>They are kept in memory, and any program can announce them without a key.</summary>
    [Fact]
    public void OfTestersWhoNeverComeTheNewestStay()
    {
        var testers = Host.Get<Testers>();
        for (var i = 0; i <= 100; i++)
        {
            testers.Announce($"{i}");
            Time.Advance(0.01);
        }

        Assert.False(testers.LetIn("0"));
        Assert.True(testers.LetIn("1") && testers.LetIn("100"));
        Assert.Throws<Refusal>(() => testers.Announce(new string('1', 100_000)));
    }

    /// <summary>The names of all channels stay in memory.</summary>
    [Fact]
    public async Task NobodyListensToANameThatFillsTheMemory()
    {
        await NewAccount();
        var player = Host.Get<Database>().InTransaction(() => Host.Get<AccountBook>().People().Single());
        Assert.Throws<Refusal>(() => Host.Get<GamePush>().Subscribe(player, new string('1', 100_000)));
    }

    /// <summary>Any program can open them without a key. A player's line, which rests between two questions, stays.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("POST /accounts/v1/accounts/create_account/android HTTP/1.1\r\nHost: server\r\nContent-Length: 10\r\n\r\n{")]
    public async Task IdleLinesMakeRoomForPlayers(string words)
    {
        Assert.NotNull((await NewAccount())["session_id"]);
        using var player = await Open("GET /game/001/crossdomain.xml HTTP/1.1\r\nHost: server\r\n\r\n");
        await AssertIsAnswered();
        var idle = new List<TcpClient>();
        for (var i = 0; i < OpenLines.Most + 100; i++)
        {
            idle.Add(await Open(words));
        }

        // The server never says anything on it: there is only its end to read.
        Assert.True(SpinWait.SpinUntil(() => idle[0].Client.Poll(0, SelectMode.SelectRead), Traffic.Patience));
        Assert.NotNull((await NewAccount())["session_id"]);
        using var newcomer = new HttpClient();
        Assert.Equal(HttpStatusCode.OK, (await newcomer.GetAsync(Host.Address.Url + "/game/001/crossdomain.xml")).StatusCode);
        await player.GetStream().WriteAsync("GET /game/001/crossdomain.xml HTTP/1.1\r\nHost: server\r\n\r\n"u8.ToArray());
        await AssertIsAnswered();
        idle.ForEach(static line => line.Dispose());

        async Task<TcpClient> Open(string words)
        {
            var line = new TcpClient();
            await line.ConnectAsync(IPAddress.Loopback, Host.Address.Port);
            await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes(words));
            return line;
        }

        async Task AssertIsAnswered()
        {
            var (answer, piece) = ("", new byte[10_000]);
            while (!answer.Contains("<cross-domain-policy />"))
            {
                var length = await player.GetStream().ReadAsync(piece).AsTask().WaitAsync(Traffic.Patience);
                Assert.NotEqual(0, length);
                answer += Encoding.ASCII.GetString(piece, 0, length);
            }
        }
    }

    [Fact]
    public void WhereTooManyListenWhoeverHasMostLinesLosesTheOldest()
    {
        var (lines, end) = (Host.Get<OpenLines>(), new TaskCompletionSource());
        var friends = new[] { Listen("lark"), Listen("wren") };
        var crowd = Enumerable.Range(0, OpenLines.MostListeners + 100).Select(i => Listen($"{i % 200}")).ToList();
        Assert.DoesNotContain(friends, static line => line.IsCut);
        Assert.Equal(102, crowd.Count(static line => line.IsCut));
        Assert.False(crowd[^1].IsCut);
        end.SetResult();

        Line Listen(string place)
        {
            var line = new Line { ConnectionId = Guid.NewGuid().ToString() };
            _ = lines.Hold(line, _ => end.Task);
            lines.Listens(line.ConnectionId, place);
            return line;
        }
    }

    [Theory]
    [InlineData("GET /ga", 0)]
    [InlineData("POST /accounts/v1/accounts HTTP/1.1\r\nHost: game\r\nContent-Length: 10\r\n\r\n{", 1)]
    public async Task AQuestionThatNeverComesToItsEndDoesNotHoldUpThatOfTheServer(string words, int underWay)
    {
        using var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, Host.Address.Port);
        // Behind a whole one, whose answer says that it has come.
        await line.GetStream().WriteAsync(Encoding.ASCII.GetBytes("GET /game/001/crossdomain.xml HTTP/1.1\r\nHost: game\r\n\r\n" + words));
        Assert.NotEqual(0, await line.GetStream().ReadAsync(new byte[1]));
        Assert.True(SpinWait.SpinUntil(() => Host.UnderWay.Count == underWay, Traffic.Patience));
        await Task.Run(() => Restart()).WaitAsync(s_patienceWithEnd);
    }

    [Fact]
    public async Task OfWhatDevicesTellTheNewestStays()
    {
        for (var i = 0; i < 10; i++)
        {
            Assert.Equal(200, await TellDevelopers($"device{i}", 8 * 1024 * 1024));
        }

        var kept = Directory.GetDirectories(Path.Combine(DataFolder, "logs", "devices")).Select(Path.GetFileName).Order();
        Assert.Equal(Enumerable.Range(2, 8).Select(static i => $"device{i}"), kept);
    }

    [Fact]
    public async Task WhatCouldNotBeWrittenIsNoSuccess()
    {
        File.WriteAllText(Path.Combine(DataFolder, "logs", "devices"), "in the way");
        Assert.Equal(500, await TellDevelopers("device", 10));
        Assert.Contains("ERROR", Log);
    }

    [Fact]
    public async Task NoBodyMakesAHandlerFail()
    {
        var account = await NewAccount();
        string[] values = ["null", "-1", "1e400", "99999999999999999999", "\"x\"", "[null]", "[[]]", "{}", "true", "\"\\ud800\""];
        var bodies = new List<byte[]> { Array.Empty<byte>(), new byte[] { 0xFF, 0xFE, 0 }, new byte[] { 0x97, 0xA1, 0x78, 0xC0, 0xC0, 0xC0, 0x91, 0x91, 0xC0, 0xC0, 0xC0 } };
        bodies.AddRange(new[] { "{", "null", "[]", "[null]", "7", new string('[', 5000), "{\"a\":1,\"a\":2}", "a=%zz&b" }.Select(Encoding.UTF8.GetBytes));
        // Too long to be kept, and alike in what is.
        bodies.Add(Encoding.UTF8.GetBytes($"{{\"{new string('x', 2001)}\":1,\"{new string('x', 2002)}\":2}}"));
        bodies.AddRange(values.Select(value => Encoding.UTF8.GetBytes($"{{{string.Join(',', s_members.Select(name => $"\"{name}\":{value}"))}}}")));

        var failed = new List<string>();
        foreach (var (method, path) in Paths(account))
        {
            foreach (var body in bodies)
            {
                using var reply = await Send(method, path, body, session: (string)account[path.StartsWith("/game/") ? "instance_session_id" : "session_id"]!, key: Host.Address.OwnKey);
                if ((int)reply.StatusCode == 500)
                {
                    failed.Add($"{path} {Encoding.UTF8.GetString(body.AsSpan(0, Math.Min(body.Length, 60)))}");
                }
            }
        }

        Assert.True(failed.Count == 0, string.Join('\n', failed) + Log.Split('\n').FirstOrDefault(line => line.Contains("ERROR")));
    }

    /// <summary>Each request names what belongs to another player, and amounts that nobody means.</summary>
    [Theory]
    [InlineData(-1)]
    [InlineData(1)]
    [InlineData(long.MinValue)]
    [InlineData(long.MaxValue)]
    public async Task NobodyGetsWhatIsntDueByAskingForItByHand(long amount)
    {
        var (account, other) = (await NewAccount(), await NewAccount());
        var (player, victim) = ((string)account["instance_account"]!["account_id"]!, (string)other["instance_account"]!["account_id"]!);
        var database = Host.Get<Database>();
        await Ask(other, "POST", "/game/001/starbase/upgrade", """{"module_id":0,"level":2}""");
        await Control("give resource 1 1000000");
        await Control("give resource 301 10");
        await Control("give chest 1");
        await Control("alliance join " + Host.Get<AllianceBook>().All(1)[0].Tag);
        var numbers = new JsonArray(amount, amount);
        var things = new JsonObject
        {
            ["fleet_id"] = Of("fleet from ship"), ["ship_id"] = Of("id from ship"), ["ship_layout"] = new JsonArray(Of("id from ship")), ["id"] = Of("id from chest"), ["module_id"] = 0, ["level"] = 2,
            ["chest_ref_ids"] = new JsonArray(Of("id from chest")), ["chest_ids"] = new JsonArray(Of("id from chest")), ["job_id"] = Of("uuid from job"), ["job_ids"] = new JsonArray(Of("uuid from job")),
            ["mission_id"] = Of("id from mission"), ["completion_option"] = 0, ["officer_id"] = Of("id from officer"), ["officer_ids"] = new JsonArray(Of("id from officer")), ["instant"] = true,
            ["hull_id"] = amount, ["slot_id"] = amount, ["reward_index"] = amount, ["research_id"] = amount, ["consumable_id"] = amount, ["resource_id"] = amount, ["upgrade_to_component_id"] = amount,
            ["slot_index"] = 0, ["bundle_ids"] = new JsonArray(1003, 1003), ["quantities"] = numbers, ["user_id"] = victim,
            ["resource_dicts"] = new JsonArray(Price(2), Price(3)), ["resource_dict"] = new JsonObject { ["301"] = amount }, ["resources"] = new JsonObject { ["2"] = amount },
            ["resources_to_contribute"] = new JsonObject { ["2"] = amount }, ["expected_cost"] = new JsonArray(Cost(1), Cost(301)),
        };
        var (richer, poorer, failed) = (new List<string>(), new List<string>(), new List<string>());
        // The next level of the station brings more than it costs, once.
        foreach (var (method, path) in Paths(account).Where(static path => !path.Path.EndsWith("/instant_build_module")))
        {
            foreach (var body in new[] { things.ToJsonString(), $"chest_id=1003&quantity={amount}" })
            {
                var (own, foreign) = (Owned(player), Owned(victim));
                var status = await Ask(account, method, path, body);
                var changes = Owned(player).Except(own).Where(static thing => thing.Key != "jobs").Select(thing => (thing.Key, More: thing.Value - own.GetValueOrDefault(thing.Key))).ToList();
                if (changes.Exists(static thing => thing.More > 0) && (amount < 0 || changes.TrueForAll(static thing => thing.More > 0)))
                {
                    richer.Add($"{path} {string.Join(", ", changes)}");
                }

                if (!Owned(victim).ToHashSet().SetEquals(foreign))
                {
                    poorer.Add(path);
                }

                if (status == 500)
                {
                    failed.Add(path);
                }
            }
        }

        Assert.Empty(richer);
        Assert.Empty(poorer);
        Assert.Empty(failed);

        JsonObject Price(long resource) => new() { ["resource_id"] = resource, ["amount"] = amount };
        JsonObject Cost(long resource) => new() { ["Key"] = resource, ["Value"] = amount };
        JsonNode? Of(string what) => database.InTransaction(() => database.One(
            FormattableStringFactory.Create($"select {what} where player = '{victim}'"), static row => row[0] is long id ? JsonValue.Create(id) : JsonValue.Create((string)row[0])));

        async Task<int> Ask(JsonObject who, string method, string path, string body)
        {
            using var reply = await Send(method, path, Encoding.UTF8.GetBytes(body), session: (string)who[path.StartsWith("/game/") ? "instance_session_id" : "session_id"]!);
            return (int)reply.StatusCode;
        }

        Dictionary<string, long> Owned(string who) => database.InTransaction(() => database.All(
            $"""
            select 'resource ' || id, amount from resource where player = {who}
            union all select 'consumable ' || id, count from consumable where player = {who}
            union all select 'plan ' || id, parts from plan where player = {who}
            union all select 'officer ' || id, shards from officer where player = {who}
            union all select 'tech ' || id, shards from tech where player = {who}
            union all select 'chests', count(*) from chest where player = {who}
            union all select 'ships', count(*) from ship where player = {who}
            union all select 'jobs', count(*) from job where player = {who}
            union all select 'experience', xp from profile where player = {who}
            """, static row => (row.GetString(0), row.GetInt64(1))).ToDictionary());
    }

    [Fact]
    public async Task WhatAPlayerSaysAboutHisDataOnlyHeCanReadOrSay()
    {
        var (mine, other) = (await NewAccount(), await NewAccount());
        var path = $"/privacy/v1/apps/any/user/{mine["instance_account"]!["account_id"]}/data_sharing_consent";
        using var foreign = await Send("GET", path, null, session: (string)other["instance_session_id"]!);
        using var unknown = await Send("GET", path, null);
        using var own = await Send("GET", path, null, session: (string)mine["instance_session_id"]!);

        Assert.Equal((400, 400, "false"), ((int)foreign.StatusCode, (int)unknown.StatusCode, await own.Content.ReadAsStringAsync()));
    }

    [Fact]
    public async Task TheKeyThatClientsHaveOpensNoControl()
    {
        using var reply = await Send("POST", "/control", "status"u8.ToArray());
        Assert.Equal(400, (int)reply.StatusCode);
        Assert.Contains(":", await Control("status"));
        if (!OperatingSystem.IsWindows())
        {
            // Made by somebody else, and so left alone; what the server makes is the owner's.
            var folder = Path.Combine(DataFolder, "made");
            Orvex.LocalServer.DataFolder.Prepare(folder);
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(folder));

            // So in a folder that others can read, its files are the owner's all the same.
            Host.Get<Database>().KeepCopy();
            Assert.All(Directory.GetFiles(DataFolder, "server.db*"), static file => Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file)));
        }
    }

    [Theory]
    [InlineData("Zoë O'Brien-7", true)]
    [InlineData("  王小明 ", true)]
    [InlineData("\t \n", false)]
    [InlineData("...", false)]
    [InlineData("two\nlines", false)]
    [InlineData("<size=300>big", false)]
    [InlineData("turned\u202Eround", false)]
    [InlineData("a name that goes on and on and on", false)]
    [InlineData("e\u0301\u0301\u0301\u0301\u0301\u0301", false)]
    public async Task ANameIsOneThatAllOthersCanRead(string name, bool isTaken)
    {
        var account = await NewAccount();
        var (master, player) = ((string)account["instance_account"]!["master_id"]!, (string)account["instance_account"]!["account_id"]!);
        var reply = await Post($"/accounts/v1/accounts/{master}/instance_accounts/{player}", new() { ["name"] = name }, (string)account["session_id"]!);

        Assert.Equal(isTaken ? 200 : 17, (int)reply["code"]!);
        Assert.Equal(isTaken, (await Control("status")).Split('\n').Contains($"{player} {name.Trim()}"));
    }

    private async Task<int> TellDevelopers(string device, int length)
    {
        var path = $"/diagnostics/{device}/log";
        using var request = new HttpRequestMessage(HttpMethod.Put, Host.Address.Url + path) { Content = new ByteArrayContent(new byte[length]) };
        var signature = HMACSHA1.HashData(Encoding.UTF8.GetBytes(Host.Address.ApiKey), Encoding.UTF8.GetBytes($"PUT\n\n\n\n{path}"));
        request.Headers.TryAddWithoutValidation("Authorization", "AWS game:" + Convert.ToBase64String(signature));
        using var reply = await Http.SendAsync(request);
        return (int)reply.StatusCode;
    }

    private static byte[] Pack(byte[] body)
    {
        using var packed = new MemoryStream();
        using (var stream = new GZipStream(packed, CompressionLevel.Fastest))
        {
            stream.Write(body);
        }

        return packed.ToArray();
    }

    /// <summary>Every path that takes a body, with what this player may put into it.</summary>
    private static IEnumerable<(string Method, string Path)> Paths(JsonObject account)
    {
        var known = new Dictionary<string, string>
        {
            ["{instance}"] = "001", ["{master}"] = (string)account["instance_account"]!["master_id"]!, ["{account}"] = (string)account["instance_account"]!["account_id"]!,
            ["{session}"] = (string)account["session_id"]!, ["{instance_session}"] = (string)account["instance_session_id"]!,
        };
        return typeof(LocalServerHost).Assembly.GetTypes().SelectMany(type => type.GetCustomAttributes<RouteAttribute>())
            .Select(route => route.Route.Split(' '))
            .Where(words => words[0] is "POST" or "PUT" && !words[1].Contains("/auth/") && words[1] != "/control")
            .Select(words => (words[0], string.Join('/', words[1].Split('/').Select(part => known.GetValueOrDefault(part, part.StartsWith('{') ? "x" : part)))));
    }

    private async Task<HttpResponseMessage> Send(string method, string path, byte[]? body, bool packed = false, string? session = null, bool asksFirst = false, string? key = null)
    {
        using var request = new HttpRequestMessage(new HttpMethod(method), Host.Address.Url + path);
        request.Headers.ExpectContinue = asksFirst;
        request.Headers.Add("X-Api-Key", key ?? Host.Address.ApiKey);
        if (session != null)
        {
            request.Headers.Add("X-AUTH-SESSION-ID", session);
        }

        if (body != null)
        {
            request.Content = new ByteArrayContent(body);
            request.Content.Headers.ContentType = new MediaTypeHeaderValue("application/x-www-form-urlencoded");
            if (packed)
            {
                request.Content.Headers.ContentEncoding.Add("gzip");
            }
        }

        return await Http.SendAsync(request);
    }

    /// <summary>The last byte comes after <paramref name="rest"/>, unless the server answers before.</summary>
    private async Task<int> SendSlowly(int length, Task rest)
    {
        using var line = new TcpClient();
        await line.ConnectAsync(IPAddress.Loopback, Host.Address.Port);
        await using var stream = line.GetStream();
        await stream.WriteAsync(Encoding.ASCII.GetBytes($"POST /sdk/report HTTP/1.1\r\nHost: game\r\nContent-Length: {length}\r\n\r\n"));
        await stream.WriteAsync(new byte[length - 1]);
        var answer = new StreamReader(stream).ReadLineAsync();
        if (await Task.WhenAny(answer, rest) == rest)
        {
            await stream.WriteAsync(new byte[1]);
        }

        return int.Parse((await answer)!.Split(' ')[1]);
    }

    private sealed class Line : DefaultConnectionContext
    {
        public bool IsCut { get; private set; }

        public override void Abort(ConnectionAbortedException abortReason) => IsCut = true;
    }
}
