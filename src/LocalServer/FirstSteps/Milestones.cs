using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;

namespace Orvex.LocalServer.FirstSteps;

/// <summary>What a player has been through once and for all.</summary>
internal sealed class Milestones : IPlayerState
{
    private const string FirstSteps = "2";
    private const string FirstStepsInAnAlliance = "7";

    // Nobody has written the first steps yet; a player who is to take them would wait for ever.
    public void AddTo(GameReply reply, Player player) =>
        reply.Json["user_history"] = new JsonObject { [FirstSteps] = true, [FirstStepsInAnAlliance] = true };
}
