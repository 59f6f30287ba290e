using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Game;

/// <summary>
/// A player's request to the game server. Change what it asks for and say no more than it needs: where the client wants to know what it owns
/// afterwards, the reply carries that by itself.
/// </summary>
internal abstract class GameHandler(World world) : Handler
{
    private const string NoState = "0";

    protected World World { get; } = world;

    /// <summary>Whether the reply says what the player owns, when the client wants to know it.</summary>
    protected virtual bool BringsState => true;

    public sealed override void Admit(Call call) => World.Player(call);

    public sealed override Reply Answer(Call call)
    {
        var player = World.Player(call);
        var reply = new GameReply();
        reply.Address(player, call.Session, World.Clock);
        World.Obey(player, call.Session, () => Handle(call, player, reply));
        if (BringsState && call.Header("X-ORVEX-SYNC") is not ("" or NoState))
        {
            World.AddStateOf(player, reply);
        }

        return reply.Finish();
    }

    public sealed override Reply Refuse(Call call, Refusal refusal) => GameReply.Refusal(refusal);

    protected abstract void Handle(Call call, Player player, GameReply reply);
}
