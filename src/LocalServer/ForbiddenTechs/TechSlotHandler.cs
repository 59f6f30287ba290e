using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.ForbiddenTechs;

/// <summary>
/// A request that builds forbidden techs into ships or takes them out. Pushes tell of the change; only a player whom none reaches gets all slots with the
/// answer.
/// </summary>
internal abstract class TechSlotHandler(World world, SlotBook slots, GamePush push) : GameHandler(world)
{
    protected sealed override void Handle(Call call, Player player, GameReply reply)
    {
        Change(call, player);
        if (!push.Hears(player.Id))
        {
            reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, slots.Of(player, SlotType.ForbiddenTech));
        }
    }

    protected abstract void Change(Call call, Player player);
}
