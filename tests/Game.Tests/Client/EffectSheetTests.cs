using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.InteractionEffect;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class EffectSheetTests
{
    [Fact]
    public void EveryPageShowsTheEffectsThatItNames()
    {
        using var bench = new PlayBench("Effects");
        foreach (var page in new[] { "looks", "motion", "ships", "interface" })
        {
            bench.Click(page + "Tab");
            foreach (var name in Exhibits(page))
                bench.StepUntil(() => Scenes.FindAll<Component>().Exists(part => IsCalled(part.GetType(), name)), 8, name);
            bench.Pass(4);
        }

        // Quick presses each have a light of their own.
        for (var presses = 1; presses <= 3; presses++)
        {
            bench.Click(Scenes.FindAny<InteractionEffectTrigger>()!);
            bench.StepUntil(() => Scenes.FindAll<InteractionEffectWidget>().Count(static ring => ring.Context != null) == presses, 1);
        }

        static string[] Exhibits(string page) => [.. Scenes.FindAll<Transform>(includeInactive: true)
            .First(place => place.SceneObject.Name == page && !place.SceneObject.ActiveSelf).Children.Select(static exhibit => exhibit.SceneObject.Name)];

        // Tweeners are settings of a component.
        static bool IsCalled(Type type, string name) => type.Name == name || name.EndsWith("Tweener", StringComparison.Ordinal) && type.Name == "LODTransitionRunner";
    }
}
