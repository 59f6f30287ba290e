using System;
using System.Linq;
using System.Reflection;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Core;
using Vantro.Orvex.Game;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class ReloadTests : StartBench
{
    [Fact]
    public void ALostSessionLeadsBackToTheLoginAndIntoTheGameAgain()
    {
        Launch();
        // The lifecycle manager of the scene does this.
        Loop.Remove(FramePhase.Updates, LifecycleManagerEvents.TriggerLifecycleUpdateEvent);
        _ = LifecycleManager.Instance;
        _ = GameManager.Instance;
        Place<ReentryDirector>(SectionID.Reentry);
        var ticks = 0;
        Action count = () => ticks++;
        LifecycleManagerEvents.LifecycleUpdatedEvent += count;

        var sessions = new string[3];
        for (var session = 0; session < sessions.Length; session++)
        {
            SignIn();
            sessions[session] = Accounts.AccountInfo!.InstanceSessionId;
            EnterGame(sessions[session]);
            Assert.Equal(session, Hub.App.SessionCount);

            Control("signout").Wait();
            Hub.App.FullSync();
            StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.PrepareForReentry, "the end of the session");
            Hub.App.Reload();
            StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login, "the login");
            Hub.App.InitPlatformServer();
        }

        Assert.Equal(3, sessions.Distinct().Count());
        ticks = 0;
        Step(frames: 10);
        LifecycleManagerEvents.LifecycleUpdatedEvent -= count;
        Assert.Equal(10, ticks);
    }

    private void EnterGame(string session)
    {
        var address = Host.Address.Url;
        Hub.App.InitOrvexServer($"{address}/game/001", $"ws{address["http".Length..]}/push/001", session);
        var isSynced = false;
        GameManager.Instance.StaticSync(new CallbackContainer<int>(_ => isSynced = true, null), CallbackErrorHandling.Ignore);
        StepUntil(() => isSynced, "the tables");

        isSynced = false;
        GameManager.Instance.Sync(new CallbackContainer<int>(_ => isSynced = true, null), SyncLevel.Full);
        StepUntil(() => isSynced, "the player's state");
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior, "the starbase");
    }

    private static void Place<T>(SectionID id) where T : SectionDirectorBase, new()
    {
        var director = new SceneObject(id.ToString()).AddComponent<T>();
        typeof(SectionDirectorBase).GetField("_mySectionId", BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(director, id);
    }
}
