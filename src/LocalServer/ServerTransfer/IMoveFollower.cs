using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.ServerTransfer;

/// <summary>Hears of each player who is on another server from now on, with a station there already. Found by its type.</summary>
internal interface IMoveFollower
{
    void HasMoved(Player before, Player after);
}
