/*
 * Puts a skill into a place through SkillPlaces, which throws if it refuses. The slots and buffs
 * in the reply are read only after the choice, so that they already show it.
 */
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.Research;

[Route("POST /game/{instance}/research/slot_selectable_skill")]
internal sealed class SelectSkill(World world, SkillPlaces places, SlotBook slots, ActiveBuffs buffs) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        places.Select(player, call.Value<long>("slot_id"), call.Value<long>("research_id"));
        reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, slots.Of(player, SlotType.SelectableSkill));
        buffs.AddTo(reply, player);
    }
}
