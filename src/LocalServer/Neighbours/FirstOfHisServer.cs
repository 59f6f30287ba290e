using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Lets the neighbours move in on a server when its first player comes.</summary>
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
