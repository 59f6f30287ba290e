using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Whoever begins on a server that nobody has seen finds people there.</summary>
internal sealed class FirstOfHisServer(Neighbourhood neighbourhood) : INewPlayer
{
    public void Welcome(Player player)
    {
        if (!player.IsPlayedByServer)
        {
            neighbourhood.Wake(player.Instance);
        }
    }
}
