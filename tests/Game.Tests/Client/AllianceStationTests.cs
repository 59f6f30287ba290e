using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Vantro.Networking.Core;
using Vantro.Networking.RTC;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Two members build a station together, harvest and move it, while the line breaks, the server starts anew and one of them has to go.</summary>
public sealed class AllianceStationTests : ClientBench
{
    private const long Ironvar = 2;
    private const int Keel = 1000, Hold = 1016, OreRig = 1101, GasSiphon = 1102;

    private AllianceStarbaseService Station => Service<AllianceStarbaseService>();

    private AllianceServerService Alliances => Service<AllianceServerService>();

    private long Own => Alliances.GetLocalAllianceProfileId();

    [Fact]
    public void WhatTwoBuildTogetherIsPaidOnceAndNeverLost()
    {
        SignIn().Wait();
        var friend = (string)Account["instance_account"]!["account_id"]!;
        Enter();
        Game.StartGameRTC();
        StepUntil(() => Service<RealtimeService>().Connected);
        Control("give level 20").Wait();
        Do<AllianceProfile>(done => Alliances.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS", Public = true }, done));
        StepUntil(() => Own != 0);
        Assert.Null(AskAsOther("POST alliance/join_alliance", $"{{\"alliance_id\":{Own}}}").Result.Error);
        Control("yard bank").Wait();
        var left = Bank(Ironvar);

        // The keel founds the station at once, at a mooring near its founder.
        Do<int>(done => Station.GetAllianceStarbaseInfo(Own, done));
        left -= CostOf(Keel);
        Do<int>(done => Station.UpgradeAllianceStarbaseModule(Keel, 1, true, Own, done));
        StepUntil(Station.HasAllianceStarbase);
        Assert.Equal((StarbaseState.IDLE, left), (Station.AllianceStarbaseState, Bank(Ironvar)));

        // The answer gets lost, and the player asks again: that is one job, paid once.
        left -= CostOf(Hold);
        Control("lose starbase/upgrade").Wait();
        for (var asked = 1; asked < 3; asked++)
        {
            Station.UpgradeAllianceStarbaseModule(Hold, 1, false, Own, new CallbackContainer<int>(static _ => { }, error => Errors.Enqueue($"{error}")));
            StepUntil(() => Errors.Count >= asked);
        }

        Control("heal").Wait();
        Errors.Clear();
        StepUntil(() => Jobs().Count == 1);
        Assert.Equal(left, Bank(Ironvar));

        // A simple member may neither build nor harvest, but collects what is finished, also after the server has started anew.
        Assert.NotNull(AskAsOther("POST starbase/upgrade", OfAlliance("starbase_entity_ref", ("module_id", OreRig), ("level", 1))).Result.Error);
        var job = Jobs()[0].Uuid;
        Control("clock 900").Wait();
        Restart();
        StepUntil(() => !Errors.IsEmpty, 0.5f);
        StepUntil(() => Service<RealtimeService>().Connected, 0.5f);
        Errors.Clear();
        Assert.Null(AskAsOther("POST jobs/complete_job", OfAlliance("target_entity_ref", ("job_id", job))).Result.Error);
        StepUntil(() => Station.GetCurrentLevel(Hold) == 1 && Jobs().Count == 0);

        // Whoever has to go has no say any more, and takes nothing along.
        Control("yard grow 2").Wait();
        Do<AllianceProfile>(done => Alliances.KickMember(friend, done));
        Assert.NotNull(AskAsOther("POST starbase/harvest", OfAlliance("harvest_entity_ref", ("module_id", OreRig))).Result.Error);
        Do<int>(done => Station.GetAllianceStarbaseInfo(Own, done));
        Assert.Equal(2, Station.GetCurrentLevel(Keel));

        // What the rig shows is what the bank gets.
        Control("clock 3600").Wait();
        StepUntil(Sync(SyncLevel.Full));
        StepUntil(() => Station.GetModuleData(Rig())!.CanHarvest, 0.5f);
        var (resource, shown) = (Rig() == OreRig ? 5 : 6, Station.GetInterpolatedResourceCount(Rig()));
        Do<StarbaseService.HarvestEventArgs>(done => Station.AttemptHarvest(Rig(), Own, done));
        Assert.InRange(Bank(resource), shown, shown + 1);

        // One that was recalled can be brought back. The members' own stations stay where they are meanwhile.
        var place = Station.GetStarbaseAddress().NodeID;
        var homes = new HashSet<string> { $"{Service<StarbaseService>().GetStarbaseAddress()}" };
        StarbaseEvents.PlayerStarbaseUpdated += own => homes.Add($"{own.Address}");
        Do<bool>(done => Station.RecallStarbase(Own, done));
        StepUntil(() => Station.AllianceStarbaseState == StarbaseState.UNDEPLOYED);
        Assert.True(Station.HasAllianceStarbase());
        Do<bool>(done => Station.RelocateAllianceStarbase(place, Own, null, done));
        StepUntil(() => Station.AllianceStarbaseState == StarbaseState.IDLE);
        Assert.Single(homes);
        Assert.Empty(Errors);
    }

    /// <summary>Each mooring has one of both resources.</summary>
    private int Rig() => Station.GetInterpolatedResourceCount(OreRig) > 0 ? OreRig : GasSiphon;

    private IReadOnlyList<Job> Jobs() => [.. Service<JobService>().GetJobs(JobType.StarbaseConstruction, true)];

    private long CostOf(int module) => (long)Station.GetModuleData(module)!.GetActionCost(ActionType.Upgrade)!.First(static cost => cost.Cost.ID == Ironvar).Cost.Amount;

    private long Bank(long resource)
    {
        Do<List<InventoryItem>>(Alliances.RequestAllianceInventory);
        return Alliances.AllianceInventory!.FirstOrDefault(item => item.ResourceData?.ID == resource)?.Count ?? 0;
    }

    private string OfAlliance(string member, params (string Name, JsonNode Value)[] rest)
    {
        var body = new JsonObject { [member] = new JsonObject { ["entity_id"] = Own, ["entity_type"] = "Alliance" } };
        foreach (var (name, value) in rest)
            body[name] = value;
        return body.ToJsonString();
    }
}
