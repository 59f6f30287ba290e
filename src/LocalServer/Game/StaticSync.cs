using System.Collections.Generic;
using Google.Protobuf;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Game;

/// <summary>Every static table in one reply, which the client keeps until a table changes.</summary>
[Route("GET /game/{instance}/static_sync")]
internal sealed class StaticSync(World world, StaticTables tables) : Handler
{
    // The reply for the first server is made at once: it takes long, and most players live there.
    private readonly Dictionary<int, Reply> _replies = new() { [Player.FirstInstance] = Make(tables, Player.FirstInstance) };

    public override Reply Answer(Call call)
    {
        var instance = world.Player(call).Instance;
        return _replies.TryGetValue(instance, out var reply) ? reply : _replies[instance] = Make(tables, instance);
    }

    public override Reply Refuse(Call call, Refusal refusal) => GameReply.Refusal(refusal);

    // The reply holds no time and no player, so that it stays the same to the byte.
    private static Reply Make(StaticTables tables, int instance)
    {
        var reply = new GameReply();
        reply.Add(new StaticTable(EntityGroup.Types.Type.Gameworld, nameof(GameworldResponse), new GameworldResponse { GameworldId = instance }.ToByteString()));
        tables.All.ForEach(reply.Add);
        return reply.Finish().Cached();
    }
}
