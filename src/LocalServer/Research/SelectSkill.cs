using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Research;

[Route("POST /game/{instance}/research/slot_selectable_skill")]
internal sealed class SelectSkill(World world, SkillPlaces places, ActiveBuffs buffs) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        places.Select(player, call.Value<long>("slot_id"), call.Value<long>("research_id"));
        buffs.AddTo(reply, player);
    }
}
