using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Minigames;

/// <summary>Counts a stage that was won, and pays for it. The answer says how all stages stand then, as nobody asks for the list after a victory.</summary>
[Route("POST /contents/v1/mg/{home}/{account}/stage/{stage}/track_lifecycle")]
internal sealed class WinStage(Platform platform, AccountBook accounts, StageBook stages) : MemberHandler(platform)
{
    protected override Reply Handle(Call call, string master)
    {
        if (call.Text("type") != "minigame_stage" || call.Text("event") != "completed" || call.Text("ref_id") != call.Path["stage"])
        {
            throw MinigameRefused.NoSuchResult();
        }

        var player = accounts.Find(call.Path["account"])!;
        stages.Win(player, call.Path["stage"], call.Value<int>("score"));
        return Record(EntityGroup.Types.Type.MinigamesList, stages.Describe(player));
    }
}
