using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;

namespace Orvex.LocalServer.FirstSteps;

/// <summary>What a player has been through once and for all.</summary>
internal sealed class Milestones(MissionBook book, MissionLog log) : IPlayerState
{
    private const string FirstSteps = "2";
    private const string FirstStepsInAnAlliance = "7";

    /// <summary>He is shown what to press as long as a mission of his has something to show, unless he has said that he knows it all.</summary>
    public void AddTo(GameReply reply, Player player)
    {
        var errands = log.Of(player);
        var isFree = errands.Exists(errand => book.Find(errand.Mission) is { } plan && plan.Shortcuts.Any(errand.History.Contains));
        reply.Json["user_history"] = new JsonObject { [FirstSteps] = isFree || !errands.Exists(IsShown), [FirstStepsInAnAlliance] = true };
    }

    private bool IsShown(Errand errand) => errand.State == MissionState.InProgress && book.Find(errand.Mission) is { } plan
        && plan.Spec.Objectives.Any(step => step.Metadata.ActionFlow.Count > 0 && !errand.History.Contains(step.Id));
}
