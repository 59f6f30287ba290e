using System;
using Google.Protobuf.WellKnownTypes;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A territory in the last third of a fight.</summary>
static class TerritorySamples
{
    const long Id = 9012;

    public static TerritoryContext Context()
    {
        var territory = new Territory { TerritoryId = Id, Tier = 4, NodeIds = { 1299, 1300, 1301 }, Metadata = { [1] = 12, [2] = 3 } };
        var day = (int)DateTimeUtils.UtcNow.DayOfWeek;
        territory.TakeoverPeriods.Add(new TerritoryTakeoverPeriod { Duration = 90, StartHour = DateTimeUtils.UtcNow.Hour, Weekday = day, JoinCosts = { [2] = 40_000, [3] = 12_000 } });
        var takeover = new TerritoryTakeover
        {
            TerritoryId = Id, StartTime = Timestamp.FromDateTime(DateTimeUtils.UtcNow - TimeSpan.FromHours(1)), EndTime = Timestamp.FromDateTime(DateTimeUtils.UtcNow + TimeSpan.FromMinutes(12)),
            Scores = { [9001] = 41_250, [9002] = 38_900, [9003] = 1_200 }
        };
        takeover.CalculateBoostModeStartTime();
        return new TerritoryContext(territory, takeover, new TerritoryOwner { TerritoryId = Id, OwnerId = 9001 })
        {
            TerritoryCaptureServiceListData = new TerritoryCaptureServiceListData { TerritoryId = Id }
        };
    }
}

public sealed class TerritoryCaptureEmbassyViewControllerSample : ScreenSample
{
    public override object Make() => TerritorySamples.Context();
}

public sealed class JoinTakeoverViewControllerSample : ScreenSample
{
    public override object Make() => TerritorySamples.Context();
}

public sealed class AllianceTerritoryHubViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = AllianceSamples.Own();
        context.CreateTabs([new LocaleTextContext("hub_tab_emissaries", "territory_capture"), new LocaleTextContext("hub_tab_bank", "territory_capture")], [new(), new()]);
        return context;
    }
}
