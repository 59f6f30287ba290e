using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Profiles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What is answered after the player has asked something else, or gone on, says nothing any more and leads nowhere.</summary>
[Collection("one client")]
public sealed class LateAnswerTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ThatOfOneNameDoesNotReplaceTheNext()
    {
        _bench.ArriveAtHome();
        var profiles = _bench.Server.Get<ProfileBook>();
        var names = _bench.Server.Get<AccountBook>().All().Where(static other => other.IsPlayedByServer).Select(other => profiles.Of(other).Name).Take(2).ToList();
        var heard = "";
        _bench.Control($"delay {names[0].Split(' ')[0]} 3");
        foreach (var name in names)
            AllianceManager.Instance.RequestLookupPlayer(name, new CallbackContainer<AllianceProfile>(_ => heard += name, _ => heard += "?"));
        _bench.Pass(6);
        Assert.Equal(names[1], heard);
    }

    [Fact]
    public void ThatToLeavingAnAllianceLeadsNobodyBackThere()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Alliance_Join);
        _bench.StepUntil(() => _bench.Texts.Contains("JOIN"));
        _bench.ClickText("JOIN");
        _bench.Await(SectionID.Alliance_Main);
        _bench.Pass(1);
        _bench.LeaveFor(SectionID.Alliance_Management);
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance"));
        _bench.ClickText("Leave the alliance");
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance?"));
        _bench.Control("delay leave_alliance 4");
        _bench.ClickText("CONFIRM");
        _bench.Go(SectionID.Inbox_Main);
        _bench.StepUntil(static () => !AllianceManager.Instance.IsLocalPlayerPartOfAlliance());
        _bench.PassWithout(static () => !SectionID.Inbox_Main.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);
    }
}
