/*
 * Checks the helpers that find, copy, clear and shuffle scene objects. Each test builds a small
 * tree of its own, with Child hanging new objects under a parent.
 */
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class GameObjectUtilsTests : EngineTest
{
    [Fact]
    public void AnObjectIsFoundByItsPathUnderWhicheverRootHasIt()
    {
        // This empty root has the same name and comes first, so the search must go on to the next
        // root when the path does not continue here.
        _ = new SceneObject("map");
        var map = new SceneObject("map");
        var ships = Child(map, "ships");
        var first = Child(ships, "ship");
        Child(Child(map, "planets"), "ship");

        Assert.Same(first, GameObjectUtils.FindGameObject("map/ships/ship"));
        Assert.Null(GameObjectUtils.FindGameObject("map/moons"));
        Assert.Equal("map/ships/ship", GameObjectUtils.GetGameObjectPath(first.Transform));
        Assert.Same(first.Transform, GameObjectUtils.FindRecursive(map.Transform, "ship"));
    }

    [Fact]
    public void CopiesSitAtTheirParentsOriginWhenAsked()
    {
        var template = SceneObject.NewTemplate("ship");
        template.Transform.LocalPosition = new(1, 2, 3);
        var parent = new SceneObject("fleet");
        parent.Transform.LocalPosition = new(10, 0, 0);

        // Without the last argument set, the copy keeps the template's position in the world and
        // the parent's 10 is not added. With it, the copy sits exactly at the parent.
        Assert.Equal(new(1, 2, 3), GameObjectUtils.InstantiatePrefab(template, parent, false)!.Transform.Position);
        Assert.Equal(new(10, 0, 0), GameObjectUtils.InstantiatePrefab(template, parent, true)!.Transform.Position);
        // The template has no RenderGroup, so the result is null and the log gets one line.
        Assert.Null(GameObjectUtils.InstantiatePrefab<RenderGroup>(template, parent, true));
        Assert.Single(Log.Lines);

        GameObjectUtils.DestroyChildren(parent.Transform);
        // The children are counted after a frame, as destruction may wait for its end.
        Step();
        Assert.Empty(parent.Transform.Children);
    }

    [Fact]
    public void AShuffleKeepsEveryCard()
    {
        var cards = Enumerable.Range(0, 52).ToArray();
        GameObjectUtils.FisherYatesCardDeckShuffle(cards);
        // A fair shuffle leaves 52 cards in order once in 52! times, so this does not fail by bad
        // luck.
        Assert.NotEqual(Enumerable.Range(0, 52), cards);
        Assert.Equal(Enumerable.Range(0, 52), cards.Order());
    }

    static SceneObject Child(SceneObject parent, string name)
    {
        var child = new SceneObject(name);
        child.Transform.SetParent(parent.Transform);
        return child;
    }
}
