using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Net;

public sealed class RequestTests : NetBench
{
    private readonly List<string> _outcomes = [];

    [Fact]
    public void RequestsSayWhoAsksAndWhatForm()
    {
        var request = GamePost("sync", "", SyncLevel.Full);
        Assert.Equal(
            new Dictionary<string, string>
            {
                ["X-TRANSACTION-ID"] = request.Uid, ["X-AUTH-SESSION-ID"] = Session, ["X-ORVEX-VERSION"] = "1.0", ["X-ORVEX-SYNC"] = "2",
                ["Content-Type"] = "application/x-protobuf", ["ACCEPT"] = "application/x-protobuf",
            },
            request.Headers);
        request = ToGame.Dispatcher.GetDefaultPostRequest("gs_url", "sync", null, SyncLevel.None, RequestDispatcher.DataType.Unspecified, RequestDispatcher.DataType.JSON);
        Assert.Equal(("application/json", "application/json"), (request.Headers["Content-Type"], request.Headers["ACCEPT"]));
        Assert.Contains("nowhere", Assert.Throws<System.ArgumentException>(() => ToGame.Dispatcher.GetDefaultGetRequest("nowhere", "", null, SyncLevel.None, 0)).Message);
    }

    [Fact]
    public void ARequestAnswersOnceAndTwinsAreRefused()
    {
        Send(GamePost("sync"), "first");
        Send(GamePost("sync"), "twin");
        Send(GamePost("sync", "{\"other\":1}"), "other");
        Assert.Equal(["twin 429 Duplicate request detected"], _outcomes);
        Pass(2);
        Assert.Equal(["first", "other"], _outcomes.Skip(1));
        Send(GamePost("sync"), "again");
        Pass(2);
        Assert.Equal("again", _outcomes.Last());
        Assert.Equal(3, RequestsOf("/sync"));
    }

    /// <summary>The server answers whoever knows it once more, and players send their logs to others.</summary>
    [Fact]
    public void AnErrorDoesntGiveAwayTheIdOfItsRequest()
    {
        Command("refuse sync 5 sync");
        var request = GamePost("sync");
        GSError? error = null;
        ToGame.Dispatcher.DispatchRequest(request, _ => error = ToGame.Errors.FetchError(request.Uid));
        Await(() => error != null, "the refusal", 0.25);
        Assert.Contains(request.Uid[..8], error!.ToString());
        Assert.DoesNotContain(request.Uid, error.ToString());
    }

    [Fact]
    public void ALostReplyIsAskedForAgainAndAnswersTheSameQuestion()
    {
        Command("lose create_account");
        var retries = new List<(int, double)>();
        var request = PlatformPost("accounts/create_account/android");
        request.OnRetry = (retry, _) => retries.Add((retry, Clock.Time));
        Send(request, "account");
        for (var second = 0; second < 12; second++)
        {
            Pass(1);
            Assert.Same(request, ToPlatform.Dispatcher.FindTwin(request));
        }

        Command("heal");
        Pass(8);

        Assert.Equal(["account"], _outcomes);
        // Each try fails within a few frames; the waits between are 0, 2, 4 and 5 seconds.
        Assert.Equal([1, 2, 3, 4], retries.Select(retry => retry.Item1));
        Assert.Equal([0, 2, 4], retries.Zip(retries.Skip(1), (one, next) => (int)((next.Item2 - one.Item2) / 2) * 2));
        Assert.Equal(3, (Command("status")).Split('\n').Length);
    }

    [Theory]
    [InlineData("answer sync 503", SyncLevel.None, 6, 6)]
    [InlineData("answer sync 503", SyncLevel.Full, 1, 6)]
    [InlineData("halve sync", SyncLevel.Full, 1, 6)]
    [InlineData("garble sync", SyncLevel.None, 1, 5)]
    [InlineData("garble sync application/json", SyncLevel.Full, 1, 200)]
    [InlineData("refuse sync 42 player", SyncLevel.None, 1, 42)]
    public void AFailureIsHeardOnceAfterTheLastAttempt(string fault, SyncLevel sync, int attempts, int code)
    {
        Command(fault);
        Send(GamePost("sync", "", sync), "sync");
        Pass(30);
        Assert.StartsWith($"sync {code} ", Assert.Single(_outcomes));
        Assert.Equal(code, Assert.Single(Errors).Code);
        Assert.Equal(attempts, RequestsOf("/sync"));

        Command("heal");
        Send(GamePost("sync", "", sync), "healed");
        Pass(2);
        Assert.True(_outcomes.Last() == "healed", string.Join("\n", Lines.All));
    }

    /// <summary>Nor is one waited for that goes on byte by byte.</summary>
    [Theory]
    [InlineData("stall sync")]
    [InlineData("stall sync 0.5")]
    public void AReplyThatNeverEndsIsGivenUp(string fault)
    {
        Command(fault);
        Send(GamePost("sync", "", SyncLevel.Full), "sync");
        Await(() => VantroHttpClientDebug.HttpJobs.Exists(job => job.State == HttpJobState.ResponseReceiving), "the first bytes");
        Pass(59);
        Assert.Empty(_outcomes);
        Pass(65);
        Assert.StartsWith("sync 2 generated_http_client_ResponseTimeout", Assert.Single(_outcomes));
    }

    [Fact]
    public void WhatHasNotChangedComesFromTheDisk()
    {
        var first = Cached();
        var second = Cached();
        Assert.Equal((200, false, 304, true), (first.Code, first.IsCached, second.Code, second.IsCached));
        Assert.True(first.Body.Length > 1000);
        Assert.Equal(first.Body, second.Body);

        DeleteCopies();
        Assert.Equal(200, Cached().Code);

        // The copy goes while the server is asked whether it is still true.
        Command("delay static_sync 1");
        var third = Cached(DeleteCopies);
        Assert.Equal((200, first.Body.Length), (third.Code, third.Body.Length));

        static void DeleteCopies()
        {
            foreach (var file in Directory.GetFiles(Path.Combine(AppInfo.DataFolder, GameServer.SerializedRequestCacheName), "*.bin").Where(file => !file.EndsWith("index.bin")))
            {
                File.Delete(file);
            }
        }

        (int Code, bool IsCached, byte[] Body) Cached(Action? meanwhile = null)
        {
            (int, bool, byte[]) result = default;
            var request = ToGame.Dispatcher.GetDefaultGetRequest("gs_url", GameServerEndpoints.STATIC_SYNC, null, SyncLevel.None, RequestDispatcher.DataType.ProtoBuff);
            request.EtagConfigData = new EtagConfigData { CacheBody = true };
            ToGame.Client.ExecuteRequest(request, response =>
            {
                var body = new MemoryStream();
                response.ResponseStream!.CopyTo(body);
                result = (response.ResponseCode, response.IsCachedResponse, body.ToArray());
            }, false);
            Pass(0.5f);
            meanwhile?.Invoke();
            Await(() => result != default, "the reply", 0.1);
            Pass(3);
            return result;
        }
    }

    [Fact]
    public void AReplyIsHeardOnceHoweverLongTheNextFrameTakes()
    {
        var heard = 0;
        ToGame.Client.ExecuteRequest(GamePost("sync"), _ => heard++, false);
        Await(() => heard > 0, "the reply", 0.25);
        Pass(31, 31);
        Assert.Equal(1, heard);
    }

    [Fact]
    public void SlowFramesDontCountForTheTimeOfARequest()
    {
        HttpResponse.HTTPMetrics measured = default;
        ToGame.Client.ExecuteRequest(GamePost("sync"), response => measured = response.Metrics, false);
        Pass(5, frame: 1);
        Assert.Equal(200, measured.ResponseCode);
        Assert.Equal(measured.StartTime, measured.EndTime);
    }

    [Fact]
    public void AfterAReloadNothingOldIsHeardAndNewRequestsWork()
    {
        Command("lose sync");
        Send(GamePost("sync"), "old");
        Pass(3);
        Command("heal");
        ToGame.KillAllNetworkRequests();
        Pass(10);
        Assert.Empty(_outcomes);
        Send(GamePost("sync"), "new");
        Pass(2);
        Assert.Equal(["new"], _outcomes);
    }

    [Fact]
    public void WithoutANetworkRequestsFailAtOnceUntilItIsBack()
    {
        Services.GetRequiredService<ConnectivityService>().StartConnectionTest(2);
        try
        {
            Network.Forced = NetworkReachability.NotReachable;
            Pass(5);
            Send(GamePost("sync", "{}"), "offline");
            Pass(2);
            Assert.StartsWith("offline 3 ", Assert.Single(_outcomes));
        }
        finally
        {
            Network.Forced = null;
        }

        Pass(5);
        Send(GamePost("sync", "{}"), "online");
        Pass(3);
        Assert.Equal("online", _outcomes.Last());
    }

    [Fact]
    public void ARequestIsSentAgainUntilTheEndOfTheSession()
    {
        Command("lose sync");
        Send(GamePost("sync"), "lost");
        Pass(1);
        Command("heal");
        Pass(8);
        Assert.Equal(["lost"], _outcomes);
        var sent = RequestsOf("/sync");

        NetworkCoreEvents.TriggerGameSessionInvalidated();
        Send(GamePost("sync"), "invalid");
        Pass(3);
        Assert.StartsWith("invalid 3 ", _outcomes.Last());
        Assert.Equal(sent, RequestsOf("/sync"));
    }

    [Fact]
    public void TypedRecordsReachTheirContainerAndModelsTheirListener()
    {
        var records = new RecordList();
        Assert.True(ToGame.Records.TryRegisterDataContainer(records, EntityGroup.Types.Type.UserProfiles, EntityGroup.Types.Type.HullSpecs));
        Assert.False(ToGame.Records.TryRegisterDataContainer(new RecordList(), EntityGroup.Types.Type.HullSpecs));
        Send(ToGame.Dispatcher.GetDefaultGetRequest("gs_url", GameServerEndpoints.STATIC_SYNC, null, SyncLevel.None, RequestDispatcher.DataType.ProtoBuff), "static");
        Pass(3);
        Assert.Equal(["static"], _outcomes);
        Assert.Contains(EntityGroup.Types.Type.HullSpecs, records.Parsed);
        Assert.Equal(records.Parsed.Distinct(), records.Handled.Distinct());

        Send(PlatformPost("accounts/create_account/android"), "account");
        Pass(2);
        Assert.Equal("account", _outcomes.Last());
        Assert.NotNull(ToPlatform.Models.FetchModel<AccountModel>() ?? ToPlatform.Models.PopVolatileModel<AccountModel>());
    }

    [Fact]
    public void AReplyThatTakesLongToHandleCountsOnceAndHoldsNobodyUpForever()
    {
        ToGame.Records.TryRegisterDataContainer(new RecordList { NeedsTexts = true }, EntityGroup.Types.Type.HullSpecs);
        Texts.IsHeld = true;
        Send(ToGame.Dispatcher.GetDefaultGetRequest("gs_url", GameServerEndpoints.STATIC_SYNC, null, SyncLevel.None, RequestDispatcher.DataType.ProtoBuff), "static");
        Send(GamePost("rtc/channel_subscribe", "{\"channels\":[]}"), "next");
        Pass(4);
        Assert.Empty(_outcomes);
        Pass(8);
        Assert.Equal(["next"], _outcomes);
        Texts.Release();
        Pass(12);
        Assert.Equal(["next", "static"], _outcomes);
        Assert.Equal(1, RequestsOf("/static_sync"));
    }

    [Fact]
    public void ACallerThatFailsIsNotToldTwice()
    {
        var calls = 0;
        ToGame.Dispatcher.DispatchRequest(GamePost("sync"), _ =>
        {
            calls++;
            throw new InvalidDataException("caller");
        });
        Send(GamePost("sync", "{}"), "next");
        Pass(4);
        Assert.Equal(1, calls);
        Assert.Equal(["next"], _outcomes);
        Assert.Contains(Lines.All, line => line.Contains("caller"));
    }

    [Fact]
    public void ARequestThatCannotBeMadeFailsAlone()
    {
        Send(new ImpossibleRequest(ToGame.Dispatcher.Config.Endpoints["gs_url"]), "impossible");
        Send(GamePost("sync"), "next");
        Pass(3);
        Assert.Equal(["impossible 5 generated_http_client_CallbackError", "next"], _outcomes);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void ARequestEndsAlsoWhenItsRecordsOrTextsFail(bool recordsFail, bool secondTextsFail)
    {
        ToGame.Records.TryRegisterDataContainer(new RecordList { NeedsTexts = true, Fails = recordsFail }, EntityGroup.Types.Type.UserProfiles);
        Texts.IsHeld = secondTextsFail;
        Send(GamePost("sync", "", SyncLevel.Full), "sync");
        Pass(2);
        if (secondTextsFail)
        {
            Texts.Fails = true;
            Texts.Release();
        }

        Pass(1);
        Assert.StartsWith("sync 5 Exception Msg: System.IO.InvalidDataException", Assert.Single(_outcomes));
    }

    [Fact]
    public void ADeveloperCanLetChosenRequestsFailWithoutTheServer()
    {
        var settings = ErrorRequestDispatcherSettings.Instance;
        (settings.Mode, settings.UrlContains, settings.ErrorCode, settings.ErrorCategory, settings.Delay) = (ErrorRequestDispatcherSettings.ErrorMode.Some, ["courses/", "accounts/"], 7, "made_up", 3);
        try
        {
            var account = PlatformPost("accounts/create_account/android");
            account.MaxRetries = 0;
            Send(GamePost("courses/set_fleet_warp_course"), "course");
            Send(account, "account");
            Send(GamePost("sync"), "sync");
            Pass(2);
            Assert.Equal(["sync"], _outcomes);
            Pass(2);
        }
        finally
        {
            settings.Mode = ErrorRequestDispatcherSettings.ErrorMode.None;
        }

        Assert.Equal(["course 7 fake_error - code:7 - category:made_up", "account 7 fake_error - code:7 - category:made_up"], _outcomes.Skip(1));
        Assert.Equal(0, RequestsOf("/courses/"));
    }

    private PostRequest GamePost(string path, string body = "", SyncLevel sync = SyncLevel.None)
    {
        var request = ToGame.Dispatcher.GetDefaultPostRequest("gs_url", path, null, sync, RequestDispatcher.DataType.ProtoBuff);
        request.Body = body;
        return request;
    }

    private PostRequest PlatformPost(string path) =>
        ToPlatform.Dispatcher.GetDefaultPostRequest(GamePlatformEndpoints.SETTINGS_URL_KEY, path, null, SyncLevel.None, RequestDispatcher.DataType.UrlEncoded, RequestDispatcher.DataType.JSON);

    private void Send(HttpRequest request, string name)
    {
        var isGame = request.ROOT_URL.Contains("/game/");
        (isGame ? ToGame.Dispatcher : ToPlatform.Dispatcher).DispatchRequest(request, success =>
        {
            var error = (isGame ? ToGame.Errors : ToPlatform.Errors).FetchError(request.Uid);
            _outcomes.Add(success ? name : $"{name} {error!.Code} {error.Message}");
        });
    }

    private int RequestsOf(string path) => Log.Split('\n').Count(line => line.Contains(path));

    private sealed class ImpossibleRequest(string url) : GetRequest(url, "sync", null, SyncLevel.None)
    {
        public override WebRequest CreateWebRequest() => throw new InvalidDataException();
    }

    private sealed class RecordList : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
    {
        public List<EntityGroup.Types.Type> Parsed { get; } = [];

        public List<EntityGroup.Types.Type> Handled { get; } = [];

        public bool NeedsTexts { get; init; }

        public bool Fails { get; init; }

        public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData) => Fails ? throw new InvalidDataException() : NeedsTexts;

        public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData) => Parsed.Add(entityGroup.Type);

        public void HandleResponseData(EntityGroup.Types.Type type) => Handled.Add(type);
    }
}
