using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.HUD;
using Vantro.Orvex.SectionChange;
using Vantro.OrvexServer.Models;
using Xunit;
using Xunit.Abstractions;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class HudMenuTests(ITestOutputHelper output) : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Lists those that wait for somebody to build them.</summary>
    [Fact]
    public void EachButtonLeadsToItsPlaceOrSaysThatItIsNotOpen()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.Click("menu");
        _bench.Pass(1);
        var buttons = Scenes.FindAll<ThumbActionWidget>().Where(static button => button.Context != null).ToList();
        var closed = buttons.Where(static button => !SectionSceneChangeController.IsOpen(PlaceOf(button))).ToList();
        output.WriteLine($"Not open yet: {string.Join(", ", closed.Select(PlaceOf).Distinct())}");
        Assert.Contains(SectionID.Navigation_Galaxy, buttons.Except(closed).Select(PlaceOf));
        Assert.All(closed, static button => Assert.False(button.GetComponent<Button>()!.Interactable));
        foreach (var button in closed.Take(1))
        {
            _bench.Click(button);
            _bench.Pass(1);
            Assert.Contains("This part of the game isn’t open yet.", _bench.Texts);
            _bench.Click(Screen.Size / 2);
            _bench.Pass(1);
        }

        Assert.False(Hub.SectionManager.TriggerSectionChange(SectionID.DebugEmpty, null));
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);

        if (Hub.HudManager.GetPanelState(HUDElements.PlayerProfile) == PanelState.Collapsed)
        {
            _bench.Click("menu");
            _bench.Pass(1);
        }

        _bench.Click(buttons.First(static button => PlaceOf(button) == SectionID.Navigation_Galaxy));
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Navigation_Galaxy);
    }

    [Fact]
    public void TheBarFollowsWhatThePlayerHas()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        Assert.Contains("1,000", _bench.Texts);
        _bench.Control("give resource 2 234");
        _bench.StepUntil(() => _bench.Texts.Contains("1,234"));

        _bench.Click(Scenes.FindAll<HudResourceWidget>().First(static chip => chip.Context is { Resource.ID: 2 }));
        _bench.StepUntil(() => _bench.Texts.Contains("1,234 of 5,000 in store"));
    }

    private static SectionID PlaceOf(ThumbActionWidget button) => (SectionID)((IContextProperty<IdRefs?>)button.Context).Property!.LocaId;
}
