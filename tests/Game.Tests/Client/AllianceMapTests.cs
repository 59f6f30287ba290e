using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Orvex.Alliances;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class AllianceMapTests : IDisposable
{
    private const long Amber = 11;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhoIsNamedAnEnemyLooksLikeOneAtOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 5");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        _bench.OpenMapAtHome();
        _bench.StepUntil(() => Tags().Length > 0);
        Assert.DoesNotContain(Tags(), static tag => tag.Contains("bad"));

        AllianceManager.Instance.SetDiplomacyStatus(Amber, (int)AllianceDiplomacyStatus.Enemy, null);
        _bench.StepUntil(() => Tags().All(static tag => tag.Contains("bad")));
    }

    private string[] Tags() => [.. _bench.Texts.Where(static text => text.Contains("[AMBER]"))];
}
