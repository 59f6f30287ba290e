using System.Globalization;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>A request of the game server's family: a player's, on the instance that the path names.</summary>
internal abstract class GameHandler(Sessions sessions, ServerClock clock) : Handler
{
    protected ServerClock Clock { get; } = clock;

    public sealed override Reply Answer(Call call)
    {
        var player = sessions.Player(call.Header("X-AUTH-SESSION-ID"));
        if (call.Path["instance"] != player.Instance.ToString("000", CultureInfo.InvariantCulture))
        {
            throw Refusal.NotSignedIn();
        }

        var reply = new GameReply();
        reply.Address(player, Clock);
        Handle(call, player, reply);
        return reply.Finish();
    }

    public sealed override Reply Refuse(Call call, Refusal refusal)
    {
        var reply = new GameReply();
        reply.Fail(refusal);
        return reply.Finish();
    }

    protected abstract void Handle(Call call, Player player, GameReply reply);
}
