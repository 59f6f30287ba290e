using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player sees between two sections.</summary>
[Collection("one client")]
public sealed class SectionChangeTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    private static bool IsHome => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && !Hub.SectionManager.IsSectionChangeInProgress;

    /// <summary>The old game is never seen again, though a reload ends all screens.</summary>
    [Fact]
    public void ANewStartIsCoveredFromTheGameToTheLogin()
    {
        _bench.StepUntil(() => IsHome);
        _bench.Pass(1);
        Hub.App.Reload();
        _bench.StepUntil(() => Hub.UI.LoadingManager.IsCovering && Hub.UI.IsLoadingScreenActive);
        while (Hub.SectionManager.CurrentSection != SectionID.Login)
        {
            Assert.True(IsCovered(), $"The game can be seen in {Hub.SectionManager.Activation}.");
            _bench.Step();
        }
    }

    /// <summary>Loading goes faster with more frames, which must not cost the player his own choice.</summary>
    [Fact]
    public void TheFrameRateIsThePlayersOwnAgainAfterEveryLoading()
    {
        const string key = "QualityManager/TargetFPSUserSetting";
        Preferences.SetInt(key, 60);
        _bench.Restart("MasterScene");
        _bench.StepUntil(() => IsHome);
        Assert.Equal((60, 60), (Clock.TargetFrameRate, Preferences.GetInt(key)));

        Preferences.SetInt(key, 30);
        _bench.Restart("MasterScene");
        for (var session = 0; session < 2; session++)
        {
            _bench.StepUntil(() => Clock.TargetFrameRate == 60 && Hub.SectionManager.CurrentSection == SectionID.Login);
            Assert.Equal(30, Preferences.GetInt(key));
            _bench.StepUntil(() => IsHome);
            Assert.Equal((30, 30), (Clock.TargetFrameRate, Preferences.GetInt(key)));
            Hub.App.Reload();
        }
    }

    private static bool IsCovered() => Scenes.FindAll<CanvasGroup>().Exists(static group =>
        group.Alpha >= 1 && group.Transform.Children.Any(static child => child.SceneObject.Name == "cover"));
}
