using Orvex.LocalServer.Accounts;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Whoever begins on a server where nobody has been doesn't begin alone.</summary>
internal sealed class NewcomerFindsPeople(Neighbourhood neighbourhood) : INewPlayer
{
    public void Welcome(Player player)
    {
        if (!player.IsPlayedByServer)
        {
            neighbourhood.Wake(player.Instance);
        }
    }
}
