/*
 * Goes through the task board until something succeeds: a task that is no longer an offer is
 * collected, and an offer gets a team, which is tested before it is sent.
 */
using System.Linq;
using Orvex.LocalServer.AwayTeams;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Sends out those who have no ship, where they are likely to succeed.</summary>
sealed class SendsTeams : IHabit
{
    const float GoodChance = 60;

    public Source Source => Source.Missions;

    public bool Do(Commander commander)
    {
        var (player, board, roster) = (commander.Player, commander.Get<TaskBoard>(), commander.Get<Roster>());
        foreach (var outing in board.Look(player))
        {
            if (!outing.IsOffer)
            {
                // A task that can't be collected doesn't end the step; the search goes on.
                if (!commander.Try(() => board.Collect(player, outing.Id)))
                    continue;
                commander.Tell($"team task {outing.Record.AwayAssignmentTemplateId}");
                return true;
            }

            var task = commander.Get<TaskBook>().Find(outing.Record.AwayAssignmentTemplateId)!;
            // The leader whom the task names comes first if he is free, then the others by the
            // stat it asks for, up to the number of seats.
            var team = roster.Of(player.Id).Where(officer => officer.IsFree && roster.Specs[officer.Id].OfficerType == OfficerType.RegularOfficer)
                .OrderByDescending(officer => officer.Id == task.Leader).ThenByDescending(officer => commander.Get<Bridge>().StatOf(officer, task.Stat)).Take(task.Seats).Select(static officer => officer.Id).ToList();
            // The order matters: an empty team isn't tested, and a team starts only after the
            // board has given it a chance of at least 60.
            if (team.Count > 0 && board.Try(player, outing.Id, team).Parameters.SuccessChance >= GoodChance && commander.Try(() => board.Start(player, outing.Id, team)))
                return true;
        }

        return false;
    }
}
