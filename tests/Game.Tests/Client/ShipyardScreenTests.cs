using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class ShipyardScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AShipIsBuiltOnceHoweverFastOneClicksAndThenShown()
    {
        _bench.ArriveAtHome();
        var fleets = Hub.App.Services.GetService<FleetService>();
        Assert.Equal(1, fleets.GetNumOwnedShips());
        Hub.SectionManager.TriggerSectionChange(SectionID.ShipConstruction_HullSelection, null);
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
        ClickText("Gleaner");
        Open(SectionID.ShipConstruction_Details, "NOW");

        ClickText("NOW");
        ClickText("NOW");
        Open(SectionID.ShipConstruction_Reveal, "CONTINUE");
        Assert.Single(_bench.Requests, static request => request.Contains("fleet/build"));
        Assert.Equal(2, fleets.GetNumOwnedShips());
        ClickText("CONTINUE");
        Open(SectionID.ShipConstruction_HullSelection, "Gleaner");
    }

    private void Open(SectionID section, string words)
    {
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == section && _bench.Texts.Contains(words));
        _bench.Pass(1);
    }

    private void ClickText(string words) =>
        _bench.Click(Scenes.FindAll<Label>().First(label => label.Layout.Text == words && label.SceneObject.ActiveInHierarchy));
}
