using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>Every static table in one reply, which the client keeps until a table changes.</summary>
[Route("GET /game/{instance}/static_sync")]
internal sealed class StaticSync : Handler
{
    private readonly World _world;
    private readonly Reply _reply;

    // It holds no time and no player, so that it stays the same to the byte.
    public StaticSync(World world, StaticTables tables)
    {
        _world = world;
        var reply = new GameReply();
        tables.All.ForEach(reply.Add);
        _reply = reply.Finish().Cached();
    }

    public override Reply Answer(Call call)
    {
        _world.Player(call);
        return _reply;
    }

    public override Reply Refuse(Call call, Refusal refusal) => GameReply.Refusal(refusal);
}
