/*
 * Loads portraits, a card and a figure through the client's image selector and checks the size of
 * each cut, so that a picture that is missing or has another size is noticed.
 */
using System;
using Orvex.Game.Tests.Bench;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class PeopleTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void EverybodyIsShownByHisIdInEachCut()
    {
        _bench.ArriveAtHome();
        foreach (var (cut, width, height) in new[] { ("tile_445906055", 128, 128), ("tile_445906055_grey", 128, 128), ("card_1043273364", 240, 320), ("figure_445906055", 560, 680) })
        {
            var picture = new SceneObject("picture", ui: true).AddComponent<Image>().SceneObject.AddComponent<ImageSelector>();
            picture.Identifier = "people/" + cut;
            // The sprite may come some time after the identifier is set, and its size can't be
            // read before.
            _bench.StepUntil(() => picture.Target!.ShownSprite != null);
            Assert.Equal((width, height), ((int)picture.Target!.ShownSprite!.Rect.Size.X, (int)picture.Target!.ShownSprite.Rect.Size.Y));
        }
    }
}
