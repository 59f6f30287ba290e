using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Jobs;

/// <summary>Keeps some of the places for a kind of job shut until the player has earned them. Found by its type.</summary>
internal interface IShutPlaces
{
    int ShutFor(Player player, JobType type);
}
