using System;
using Orvex.Game.Tests.Bench;
using Vantro.Client.CameraController;
using Vantro.Client.Cinematic;
using Vantro.Client.Tools;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Ships;
using Vantro.Orvex.Universe;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Scenes that are staged, and what a ship shows of what it does.</summary>
[Collection("one client")]
public sealed class StagedSceneTests
{
    [Fact]
    public void ASceneCanBeCutShortPlaysAgainAndWaitsForNobodyWhoCannotCome()
    {
        using var bench = new PlayBench("Talk");
        var director = Scenes.FindAny<CinematicDirector>()!;
        Await("first");
        bench.Click("skip");
        Await("second");
        Assert.False(IsSaid("first"));
        bench.Click("skip");
        Await("third");
        bench.StepUntil(static () => CameraController.Instance.CurrentProvider?.SceneObject.Name.StartsWith("ShipView", StringComparison.Ordinal) == true);

        bench.Click("again");
        Await("first");
        Assert.False(IsSaid("second"));
        Assert.True(director.TryGetActor((int)TalkActorIds.Right, out _));

        bench.ExpectAnyErrors();
        bench.Click("alone");
        var asked = Clock.Time;
        bench.StepUntil(() => director.Status == DirectorStatus.Playing && !director.TryGetActor((int)TalkActorIds.Right, out _));
        Assert.InRange(Clock.Time - asked, 0, 3);
        Await("first");

        void Await(string words) => bench.StepUntil(() => IsSaid(words));

        bool IsSaid(string words) => director.ActiveStoryboard is { } scene && scene.SceneObject.Find($"picture/{words}")!.GetComponent<CanvasGroup>()!.Alpha > 0.9f;
    }

    [Fact]
    public void TheEffectsOfAShipFollowWhatItDoes()
    {
        using var bench = new PlayBench("ShipEffects");
        bench.StepUntil(static () => Scenes.FindAny<ShipFxHandle>() != null);
        bench.Pass(1);
        var effects = Scenes.FindAny<ShipFxHandle>()!.SceneObject;
        foreach (var (button, group) in new[] { ("Warp", "warp"), ("Mining", "mining"), ("Cloak", "cloak"), ("Heavy damage", "fire"), ("Engines", "thrust"),
            ("New level", "level"), ("Scanned", "scan"), ("First start", "engines"), ("Targets hit", "third"), ("Lost in a report", "lost") })
        {
            bench.Click(button);
            bench.StepUntil(() => Shows(group));
        }

        Assert.DoesNotContain(true, Array.ConvertAll(new[] { "warp", "mining", "cloak", "thrust", "scan", "third" }, Shows));

        bool Shows(string group) => effects.Find($"VFXHolder/{group}") is { ActiveSelf: true } place && place.Transform.Children.Count > 0;
    }

    [Fact]
    public void EachThingOnTheSheetOfLightStandsThereAlone()
    {
        using var bench = new PlayBench("Light");
        bench.StepUntil(static () => Scenes.FindAny<ShowSheet>() != null);
        Assert.Equal(1, FlareAtlasPool.Count);
        foreach (var name in new[] { "Lights in space", "Shadows", "Shine and colour", "Visor", "Mirrors", "Outline", "Balls", "Ring and disc", "Combined" })
        {
            bench.Click(name);
            bench.StepUntil(() => Scenes.FindAny<Show>()?.Name == name);
        }

        bench.Click("combine");
        bench.StepUntil(static () => Scenes.FindAny<Scaffold>()!.GetComponentsInChildren<MeshRenderer>().FindAll(static part => part.Enabled).Count == 1);
    }
}
