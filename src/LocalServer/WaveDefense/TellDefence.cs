using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.WaveDefense;

/// <summary>Tells who gathers at a star, or without one how the player's own defence goes.</summary>
[Route("POST /game/{instance}/wave_defense/get_wave_defense_challenge")]
internal sealed class TellDefence(World world, DefenceBook book) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        if (call.JsonBody["system_id"] != null)
        {
            // Clients would take "none" for their own.
            if (book.At(player.Instance, call.Value<long>("system_id")) is { State: not DefenceState.Over } there)
            {
                reply.Add(EntityGroup.Types.Type.WaveDefenseChallengeData, book.Describe(there));
            }

            return;
        }

        reply.Add(EntityGroup.Types.Type.WaveDefenseChallengeData, book.Of(player.Id) is { State: not DefenceState.Over } own ? book.Describe(own) : book.DescribeUnheard(player));
    }
}
