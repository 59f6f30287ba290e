/*
 * Opens the patrons' management screen of a running client through a link, picks an entry of the
 * list and clicks the hint of an empty seat, which must then be taken. The test object owns one
 * bench for its lifetime, and the shared collection name keeps xUnit from running it beside other
 * tests of that collection.
 */
using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Drevaner;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class PatronSeatTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>The words beside a free seat say "click here".</summary>
    [Fact]
    public void AFreeSeatTakesAPatronWhereverItIsClicked()
    {
        _bench.BeginWith("all");
        _bench.ArriveAtHome();
        Hub.App.OpenUrl("drevan://link/patrons");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Drevaner_Management);
        _bench.Settle();
        _bench.Pass(1);
        var seat = Scenes.FindAll<DrevanerCrewTileHandler>().First(static seat => seat.SceneObject.Name == "first");
        Assert.True(seat.IsEmpty);
        _bench.Click(Scenes.FindAll<SelectableList>().First(static list => list.SceneObject.Name == "others").Transform.Children.First(static child => child.SceneObject.ActiveSelf).SceneObject);
        _bench.Pass(1);
        // The click goes to the middle of the hint's rectangle on the screen, so the words
        // themselves have to lead it to the seat.
        _bench.Click(((RectTransform)seat.SceneObject.Find("info/nobody/hint")!.Transform).ScreenRect.Center);
        _bench.Pass(1);
        Assert.False(seat.IsEmpty);
    }
}
