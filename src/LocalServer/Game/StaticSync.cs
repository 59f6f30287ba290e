using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>Every static table in one reply, which the client keeps until a table changes.</summary>
[Route("GET /game/{instance}/static_sync")]
internal sealed class StaticSync : Handler
{
    private readonly Sessions _sessions;
    private readonly Reply _reply;

    // It holds no time and no player, so that it stays the same to the byte.
    public StaticSync(Sessions sessions, StaticTables tables)
    {
        _sessions = sessions;
        var reply = new GameReply();
        tables.All.ForEach(reply.Add);

        _reply = reply.Finish().Cached();
    }

    public override Reply Answer(Call call)
    {
        _sessions.Player(call.Header("X-AUTH-SESSION-ID"));
        return _reply;
    }

    public override Reply Refuse(Call call, Refusal refusal)
    {
        var reply = new GameReply();
        reply.Fail(refusal);
        return reply.Finish();
    }
}
