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
        OrvexApp.Open = static () =>
        {
            Loop.Begin(Clock.Source);
            Hub.Init();
            Begin();
        };
        Begin();
    }

    static void Begin()
    {
        _ = LifecycleManager.Instance;
        Director<ReentryDirector>(SectionID.Reentry);
    }

    public override void Dispose()
    {
        OrvexApp.Open = static () => { };
        base.Dispose();
    }

    /// <summary>Also when somebody fails on the way, and whoever listened to the old one hears nothing of it.</summary>
    [Fact]
    public void AReloadEndsTheSessionAndBeginsAnother()
    {
        for (var session = 1; session <= 2; session++)
        {
            Enter(SectionID.Starbase_Exterior);
            var (app, stubborn) = (Hub.App, Stubborn.Instance);
            Hub.App.Reload();
            Hub.App.Reload();
            Step(20);
            Assert.Equal((SectionID.AppInit, session, false), (Hub.SectionManager.CurrentSection, Hub.App.SessionCount, Hub.App.IsReloading));
            Assert.NotSame(app, Hub.App);
            Assert.True(stubborn.IsDestroyed);
        }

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
        Assert.Equal((SectionID.AppInit, 1), (Hub.SectionManager.CurrentSection, Hub.App.SessionCount));
    }

    /// <summary>An order that is never answered may have locked all boxes.</summary>
    [Fact]
    public void TheReasonCanBeAnsweredWhateverThePlayerHasPressedBefore()
    {
        Enter(SectionID.Starbase_Exterior);
        SemaphoreManager.RaiseSemaphore(MessageBox.SemaphoreCategoryAsInt);
        Hub.App.ReloadWithReason(SettingsAsset.Create<MessageBoxContext>());
        Assert.False(SemaphoreManager.IsActive(MessageBox.SemaphoreCategoryAsInt));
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
        protected override void OnApplicationPrepareReload() => throw new InvalidOperationException("I won't");
    }
}
