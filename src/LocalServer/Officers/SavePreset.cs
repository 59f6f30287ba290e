using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Slots;

namespace Orvex.LocalServer.Officers;

/// <summary>Saves a crew under a name. The answer brings all presets, as the client asks for nothing more.</summary>
[Route("POST /game/{instance}/officer_presets/assign_preset")]
internal sealed class SavePreset(World world, CrewPresets presets, SlotBook slots) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        presets.Save(player, call.Value<long>("slot_id"), call.Text("name"), call.Value<long[]>("officer_ids"), call.Value<int>("order"));
        reply.AddOwn(EntityGroup.Types.Type.EntitySlotsData, slots.Of(player, SlotType.OfficerPreset));
    }
}
