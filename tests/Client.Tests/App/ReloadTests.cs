using System;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Core;
using Xunit;

namespace Vantro.Client.Tests.App;

public class ReloadTests : HubTest
{
    public ReloadTests()
    {
        _ = LifecycleManager.Instance;
        Director<ReentryDirector>(SectionID.Reentry);
    }

    [Fact]
    public void AReloadResetsWhatItCanAndEndsAtTheLogin()
    {
        Enter(SectionID.Starbase_Exterior);
        var stubborn = new SceneObject("stubborn").AddComponent<Stubborn>();
        var heard = 0;
        Hub.Events.EventMessenger.AddGroupListener(1, (_, _) => heard++);
        Hub.GsErrorHandler.AddOverrideHandler("scan", new DuplicateRequestErrorHandler());

        for (var session = 1; session <= 2; session++)
        {
            Hub.App.Reload();
            Hub.App.Reload();
            Step(20);
            Assert.Equal((SectionID.Login, session, false), (Hub.SectionManager.CurrentSection, Hub.App.SessionCount, Hub.App.IsReloading));
            Enter(SectionID.Starbase_Exterior);
        }

        Assert.Equal(2, stubborn.Reloads);
        Hub.Events.EventMessenger.PostEvent(new HashedGameEvent { HashedGroup = 1 }, null);
        Assert.Equal(0, heard);
        Hub.GsErrorHandler.AddOverrideHandler("scan", new DuplicateRequestErrorHandler());
        Assert.All(Log.Lines, line => Assert.Equal("I won't", line));
    }

    [Fact]
    public void TheReasonIsShownOnceAndItsAnswerStartsTheReload()
    {
        Enter(SectionID.Starbase_Exterior);
        var (reason, another) = (SettingsAsset.Create<MessageBoxContext>(), SettingsAsset.Create<MessageBoxContext>());
        Hub.App.ReloadWithReason(reason);
        Hub.App.ReloadWithReason(another);
        Step(5);
        Assert.Equal(SectionID.PrepareForReentry, Hub.SectionManager.CurrentSection);
        // Nobody waits for an answer to the second one.
        Assert.Null(another.OnSelection);

        reason.OnSelection!(MessageBox.ButtonResult.Confirm);
        Step(20);
        Assert.Equal(SectionID.Login, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void NothingIsReloadedDuringTheLogin()
    {
        Enter(SectionID.Login);
        Hub.App.Reload();
        Step(20);
        Assert.Equal(0, Hub.App.SessionCount);
    }

    static void Enter(SectionID section)
    {
        Hub.SectionManager.TriggerSectionChange(section, null);
        Step(5);
        Assert.Equal(section, Hub.SectionManager.CurrentSection);
    }

    sealed class Stubborn : MonoSingleton<Stubborn>
    {
        public int Reloads;

        protected override void OnApplicationReload()
        {
            Reloads++;
            throw new InvalidOperationException("I won't");
        }
    }
}
