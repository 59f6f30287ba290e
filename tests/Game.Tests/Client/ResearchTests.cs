using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Research;
using Orvex.LocalServer.Storage;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The client's research trees beside the server's.</summary>
public sealed class ResearchTests : ClientBench
{
    private ResearchService Research => Service<ResearchService>();

    [Fact]
    public void EveryLevelCostsWhatItSaysAndOpensTheNextColumn()
    {
        Enter();
        Control("give module 0 20").Wait();
        Control("give module 25 1").Wait();
        MakeRich();

        var projects = Research.GetOrCreateVisibleResearchTreeProjects(Research.GetDefaultResearchTree());
        Assert.Equal(12, projects!.Count);
        projects.ForEach(Research.ResolveReferences!);
        Assert.Equal(
            [TreeConnection.Outgoing.Straight, TreeConnection.Outgoing.StraightSplitUp, TreeConnection.Outgoing.Straight, TreeConnection.Outgoing.StraightSplit],
            new[] { projects[0], projects[4], projects[2], projects[3] }.Select(project => project!.OutgoingConnection));
        Assert.Equal(ActionStatus.Disabled_Requirement, projects[3]!.GetActionStatus(ActionType.Upgrade));

        foreach (var project in projects)
        {
            while (!project!.IsMaxLevel)
            {
                Assert.Equal(ActionStatus.Ready, project.GetActionStatus(ActionType.Upgrade));
                var level = project.CurrentLevel;
                var isInstant = level % 2 == 0;
                var price = isInstant ? project.GetInstantCost(ActionType.Upgrade) : project.GetActionCost(ActionType.Upgrade)![0];
                var (cost, owned) = (price!.Cost.Amount, price.Owned!.Amount);
                Start(project, isInstant);
                Assert.Equal(owned - cost, price.Owned.Amount);
                if (!isInstant)
                    Hurry(project);
                Assert.Equal(level + 1, project.CurrentLevel);
            }

            Assert.Equal(ActionStatus.Disabled_Maximum, project.GetActionStatus(ActionType.Upgrade));
        }

        Assert.Empty(Errors);
    }

    private void Start(ResearchProject project, bool instant)
    {
        var isDone = false;
        Research.StartResearch(project, instant, new CallbackContainer<long>(_ => isDone = true, error => Errors.Enqueue(error?.ToString() ?? "refused")));
        StepUntil(() => isDone || !Errors.IsEmpty);
        Assert.Empty(Errors);
        Step(frames: 2);
    }

    private void Hurry(ResearchProject project)
    {
        var isDone = false;
        Service<JobService>().SpeedupJob((Job)project.GetActionJob(ActionType.Upgrade)!,
            new CallbackContainer<string>(_ => isDone = true, error => Errors.Enqueue(error?.ToString() ?? "refused")));
        StepUntil(() => isDone || !Errors.IsEmpty);
        Assert.Empty(Errors);
        Step(frames: 2);
    }
}

/// <summary>A project that wants a ship, officers and a good name, as tables may ask for.</summary>
public sealed class RequiredShipTests() : ClientBench(ContentWith(Tables()))
{
    private const int Talon = 2;
    private const string Research = "research_specs.xml";

    [Fact]
    public void AProjectOpensWithTheShipThatItRequiresAndClosesWithoutIt()
    {
        Enter();
        MakeRich();
        var research = Service<ResearchService>();
        var project = research.GetResearchProject(1);
        research.ResolveReferences(project!);
        Assert.Equal(ActionStatus.Disabled_Requirement, project!.GetActionStatus(ActionType.Upgrade));

        Control($"give ship {Talon}").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Step(frames: 2);
        Assert.Equal(ActionStatus.Ready, project.GetActionStatus(ActionType.Upgrade));
        Do<long>(done => research.StartResearch(project, instant: true, done));
        Assert.Equal(1, project.CurrentLevel);
        Assert.Equal(ActionStatus.Ready, project.GetActionStatus(ActionType.Upgrade));

        var (ships, player) = (Host.Get<Ships>(), Host.Get<AccountBook>().Find(Service<UserProfileService>().GetLocalUserProfile()!.UserId)!);
        Host.Get<Database>()
            .InTransaction(() => ships.AllOf(player).Select(id => ships.Find(player, id)!).Where(static ship => ship.Hull == Talon).ToList()
            .ForEach(ship => ships.Remove(player, ship)));
        StepUntil(Sync(SyncLevel.Full));
        Step(frames: 2);
        Assert.Equal(ActionStatus.Disabled_Requirement, project.GetActionStatus(ActionType.Upgrade));
        Assert.Empty(Errors);
    }

    private static Dictionary<string, string> Tables()
    {
        var table = File.ReadAllText(Path.Combine(LocalServerOptions.ShippedContent, "server", "records", Research));
        var (start, end) = (table.IndexOf("<research_projects id=\"1\"", StringComparison.Ordinal), table.IndexOf("<research_projects id=\"2\"", StringComparison.Ordinal));
        var wanted = $"<requirements type=\"REQUIREMENT_TYPE_SHIP_TIER\" target_id=\"{Talon}\" level=\"1\" /><requirements type=\"REQUIREMENT_TYPE_TOTAL_OFFICER_LEVEL\" level=\"1\" />";
        return new() { [Research] = table[..start] + Regex.Replace(table[start..end], "<requirements [^>]*>", wanted) + table[end..] };
    }
}
