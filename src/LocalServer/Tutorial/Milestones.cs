using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Missions;

namespace Orvex.LocalServer.Tutorial;

/// <summary>Tells the client whether a player still needs the first lessons, and begins them.</summary>
internal sealed class Milestones(MissionBook book, MissionLog log, MissionDesk desk) : IPlayerState
{
    private const string FirstSteps = "2";
    private const string FirstStepsInAnAlliance = "7";

    public bool IsVital => true;

    public void AddTo(GameReply reply, Player player) => reply.Json["user_history"] = new JsonObject { [FirstSteps] = HasLearned(player), [FirstStepsInAnAlliance] = true };

    /// <summary>Whoever has begun with the missions that show what to press goes on to the last of them, unless they say that they know it all.</summary>
    private bool HasLearned(Player player)
    {
        // A new player's first lesson may begin with this very reply, and without one they would pass for somebody who needs none.
        desk.BeginNext(player);
        var errands = log.Of(player);
        var lessons = book.All.Where(static plan => plan.IsLesson).ToList();
        return !lessons.Exists(lesson => errands.Exists(errand => errand.Mission == lesson.Id))
            || lessons.Exists(lesson => lesson.Shortcuts.Any(step => errands.Exists(errand => errand.History.Contains(step))))
            || lessons.TrueForAll(lesson => errands.Exists(errand => errand.Mission == lesson.Id && errand.IsPaid));
    }
}
