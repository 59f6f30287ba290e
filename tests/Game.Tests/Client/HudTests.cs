using System;
using System.Linq;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.HUD;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class HudTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    private static HUDManager Hud => Hub.HudManager;

    /// <summary>A reward, say, comes while the way back to the station is still under way.</summary>
    [Fact]
    public void AnElementThatIsNoLongerWantedAsItComesStaysAway()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        var wanted = Hud.BaseConfiguration;
        Hud.SetElementsState(default);
        _bench.StepUntil(static () => !IsThere());
        Hud.SetElementsState(wanted);
        Hud.SetElementsState(default);
        _bench.Pass(2);
        Assert.False(IsThere());
        Hud.SetElementsState(wanted);
        _bench.StepUntil(IsThere);

        static bool IsThere() => Scenes.FindAll<HudVisibilityController>().Any(static element => element.Element == HUDElements.FleetBar);
    }

    [Fact]
    public void AnElementIsSeenWhenTutorialSectionAndPanelsAgree()
    {
        _bench.ArriveAtHome();
        Hud.SetPanelState(HUDElements.Jobs, PanelState.Collapsed);
        var jobs = Add(HUDElements.Jobs, HUDElements.Jobs + HUDElements.Resources, collapseOnTouch: true);
        var drawer = Add(HUDElements.PlayerProfile, HUDElements.PlayerProfile + HUDElements.Resources, collapseOnTouch: false);

        Hud.SetPanelState(HUDElements.Jobs, PanelState.Open);
        Assert.Equal("resources jobs", Seen());
        Hud.SetPanelState(HUDElements.PlayerProfile, PanelState.Expanded);
        Assert.Equal("resources", Seen());
        _bench.Click(Screen.Size / 2);
        Assert.Equal((PanelState.Collapsed, PanelState.Expanded), (Hud.GetPanelState(HUDElements.Jobs), Hud.GetPanelState(HUDElements.PlayerProfile)));
        Assert.Equal("player_profile resources", Seen());

        Hud.SetUnlockState(HUDElements.Resources + HUDElements.Chat);
        Assert.Equal("resources", Seen());
        Hud.RestorePreviousUnlockState();
        Hud.SetElementsState(HUDElements.PlayerProfile);
        Assert.Equal("player_profile", Seen());
        EngineObject.DestroyNow(jobs);
        EngineObject.DestroyNow(drawer);
        Hud.SetPanelState(HUDElements.Chat, PanelState.Ignore);
        Hud.SetElementsState(HUDElementsMask.All);
        Assert.Equal(HUDElements.Length, Seen().Split(' ').Length);
    }

    private static string Seen() => string.Join(' ', Enumerable.Range(0, HUDElements.Length).Where(i => Hud.IsPanelVisible(i)).Select(HUDElements.IndexToKey));

    private SceneObject Add(HUDElements element, HUDElementsMask beside, bool collapseOnTouch)
    {
        var screen = new SceneObject(element.Key);
        screen.SetActive(false);
        var controller = screen.AddComponent<HudVisibilityController>();
        Set(controller, "_hudElement", element);
        Set(controller, "_visibleElements", beside);
        controller.CollapseOnTouch = collapseOnTouch;
        screen.SetActive(true);
        _bench.Step(2);
        return screen;
    }

    private static void Set(HudVisibilityController controller, string field, object value) =>
        typeof(HudVisibilityController).GetField(field, BindingFlags.NonPublic | BindingFlags.Instance)!.SetValue(controller, value);
}
