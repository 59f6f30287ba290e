using System;
using System.Linq;
using System.Threading.Tasks;
using Vantro.Networking.Core;
using Vantro.Networking.RTC;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class SessionTests : ClientBench
{
    [Fact]
    public void TheAccountIsCheckedThenTheTablesComeThenThePlayer()
    {
        var state = default(GameAccountState);
        Game.CheckAccount(new CallbackContainer<GameAccountState?>(answer => state = answer, null), CallbackErrorHandling.Ignore, SyncLevel.None);
        StepUntil(() => state != null);
        Assert.Equal(GSState.CONSISTENT, state!.State);

        var beforeTables = Sync(SyncLevel.Full);
        StaticSync();
        var beforeFullSync = Sync(SyncLevel.Regular);
        StepUntil(Sync(SyncLevel.Full));

        Assert.False(beforeTables() || beforeFullSync());
        Assert.Equal(["check_account", "static_sync", "sync"], Requests());
        Assert.NotEmpty(Game.GetUserId()!);
        Assert.Equal(GameState.GameStates.RUNNING, Game.State);
        Assert.Contains(Service<SpecService>().GetResourceSpecs()!.Keys, id => Service<SpecService>().GetResourceSpecs()![id].Name == "Lumerac");
        Assert.Empty(Errors);
    }

    [Fact]
    public void SyncsOfOneFrameShareARequestAndOneFollows()
    {
        Enter();
        var answers = 0;
        for (var i = 0; i < 3; i++)
        {
            Game.Sync(new CallbackContainer<int>(_ => answers++, null), SyncLevel.Regular, RequestTimeoutTolerance.DEFAULT, null, CallbackErrorHandling.Ignore);
        }

        StepUntil(() => answers == 3);
        Step(frames: 10);

        Assert.Equal(["static_sync", "sync", "sync", "sync"], Syncs());
        Assert.Equal(3, answers);
    }

    [Fact]
    public void TheSyncOfEachMinuteSurvivesOneThatCameTooEarly()
    {
        Game.StartSync(60);
        Step(seconds: 61, frames: 2);
        Enter();
        Assert.Equal(["static_sync", "sync"], Syncs());

        Step();
        Step(seconds: 61);
        Step(frames: 10);
        Assert.Equal(["static_sync", "sync", "sync"], Syncs());
    }

    [Fact]
    public void AListenerThatFailsEndsNeitherTheSyncsNorTheConnectionTests()
    {
        static void Fail() => throw new InvalidOperationException("a listener's own fault");
        static void FailToo(ConnectivityService.ConnectivityReport report) => Fail();
        GameEvents.StaticSyncCompletedEvent += Fail;
        GameEvents.SyncCompletedEvent += Fail;
        ConnectivityEvents.ConnectivityReportUpdatedEvent += FailToo;
        try
        {
            Enter();
            Game.StartSync(60);
            Service<ConnectivityService>().StartConnectionTest(60);
            Step(frames: 10);
            for (var minute = 0; minute < 2; minute++)
            {
                Step(seconds: 61);
                Step(frames: 10);
            }
        }
        finally
        {
            GameEvents.StaticSyncCompletedEvent -= Fail;
            GameEvents.SyncCompletedEvent -= Fail;
            ConnectivityEvents.ConnectivityReportUpdatedEvent -= FailToo;
        }

        Assert.Equal(3, Requests().Count(path => path == "sync"));
        Assert.Equal(3, Requests().Count(path => path == "crossdomain.xml"));
        Assert.All(Errors, error => Assert.Contains("a listener's own fault", error));
    }

    [Fact]
    public async Task TheServerCanAskForASync()
    {
        Enter();
        Game.StartGameRTC();
        StepUntil(() => Service<RealtimeService>().Connected);

        var synced = false;
        void Synced() => synced = true;
        GameEvents.SyncCompletedEvent += Synced;
        await Control("push sync {\"sync_level\":\"Full\"}");
        StepUntil(() => synced);
        GameEvents.SyncCompletedEvent -= Synced;
    }

    [Fact]
    public async Task WhatAnotherDeviceOfThePlayerDoesIsFetchedAtOnce()
    {
        Enter();
        Game.StartGameRTC();
        StepUntil(() => Service<RealtimeService>().Connected);
        var before = Syncs();

        // What it has done itself it knows.
        (await Send("POST user_profile/move_to_next_ftue_stage", "{}")).Dispose();
        Step(frames: 60);
        Assert.Equal(before, Syncs());

        await SignInElsewhere();
        (await Send("POST starbase/upgrade", """{"module_id": 0, "level": 2}""")).Dispose();
        StepUntil(() => Syncs() > before);

        int Syncs() => Requests().Count(path => path == "sync");
    }

    /// <summary>A new name, and the fee for an event.</summary>
    [Fact]
    public async Task WhatAnotherDeviceTellsThePlatformIsFetchedAtOnce()
    {
        const long Lumerac = 1;
        Enter();
        await Control("give module 25 1");
        await Control("event kolms_wager begin 0 3600");
        StepUntil(Sync(SyncLevel.Regular));
        Game.StartGameRTC();
        StepUntil(() => Service<RealtimeService>().Connected);

        var (account, session) = (Account["instance_account"]!, (string)Account["session_id"]!);
        await Post($"/accounts/v1/accounts/{account["master_id"]}/instance_accounts/{account["account_id"]}", new() { ["name"] = "Wanderer" }, session);
        StepUntil(() => Service<UserProfileService>().GetLocalUserProfile()!.Name == "Wanderer");

        var before = Owned();
        await Post($"/contents/v1/products/orvex/event/register/1/kolms_wager?master_session_id={session}&instance_session_id={Session}", session: session);
        StepUntil(() => Owned() < before);

        long Owned() => Service<ResourcesService>().TryGetResourceByID(Lumerac, out var owned) ? owned.Amount : 0;
    }

    [Fact]
    public async Task TwoFailedTestsInARowMeanThatTheConnectionIsBad()
    {
        var report = default(ConnectivityService.ConnectivityReport);
        void Remember(ConnectivityService.ConnectivityReport news) => report = news;
        ConnectivityEvents.ConnectivityReportUpdatedEvent += Remember;

        Service<ConnectivityService>().StartConnectionTest(10);
        StepUntil(() => report?.Status == ConnectivityService.ConnectivityStatus.ConnectionSuccess);
        Assert.True(report!.GameServer.Connected);

        await Control("answer crossdomain.xml 500");
        StepUntil(() => report.Status == ConnectivityService.ConnectivityStatus.ConnectionRepeatedFailure, seconds: 5);
        Assert.False(report.GameServer.Connected);

        await Control("heal");
        StepUntil(() => report.Status == ConnectivityService.ConnectivityStatus.ConnectionSuccess, seconds: 5);
        ConnectivityEvents.ConnectivityReportUpdatedEvent -= Remember;
    }

    [Theory]
    [InlineData("garble static_sync")]
    [InlineData("halve static_sync")]
    [InlineData("answer static_sync 503")]
    public async Task TablesThatCannotBeReadAreAnErrorAndCanBeAskedForAgain(string fault)
    {
        await Control(fault);
        var isOver = false;
        var error = default(GSError);
        Game.StaticSync(new CallbackContainer<int>(_ => isOver = true, e => (isOver, error) = (true, e)), CallbackErrorHandling.Ignore);
        StepUntil(() => isOver, seconds: 1);
        Assert.NotNull(error);

        await Control("heal");
        StaticSync();
        Assert.NotEmpty(Service<SpecService>().GetResourceSpecs()!.Keys);
    }

    /// <summary>What others ask for once they know the player doesn't count.</summary>
    private string[] Syncs() => Requests().Where(static path => path.EndsWith("sync", StringComparison.Ordinal)).ToArray();
}
