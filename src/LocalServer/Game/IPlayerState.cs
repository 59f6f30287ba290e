using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Game;

/// <summary>A piece of what a player owns. Every sync carries all of them.</summary>
internal interface IPlayerState
{
    void AddTo(GameReply reply, Player player);
}
