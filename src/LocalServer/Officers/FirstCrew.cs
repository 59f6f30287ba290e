using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;

namespace Orvex.LocalServer.Officers;

/// <summary>Gives a new player the first officers. They take command of the ships that have none.</summary>
internal sealed class FirstCrew(StarterKit kit, Roster roster, Ships ships) : INewPlayer
{
    public void Welcome(Player player)
    {
        foreach (var officer in kit.Officers)
        {
            roster.Recruit(player, officer);
        }

        ships.FleetsOf(player).ForEach(fleet => roster.Man(player.Id, fleet));
    }
}
