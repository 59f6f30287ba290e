using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Armadas;

namespace Orvex.LocalServer.Neighbours;

/// <summary>Keeps the armadas of those whom the server plays away from stations whose people are not there: nobody comes back to ruins.</summary>
internal sealed class Scruples(AccountBook accounts, ArmadaDesk desk, Presence presence, ServerClock clock)
{
    public bool Spare(Armada armada) => accounts.Find(armada.Owner) is { IsPlayedByServer: true }
        && desk.DefendersOf(armada).Select(accounts.Find).Where(static player => player is { IsPlayedByServer: false }).ToList() is { Count: > 0 } people
            && (clock.IsMakingUp || !people.Exists(player => presence.IsHereNow(player!.Id) && WasHere(player)));

    /// <summary>Whoever has woken the machine only after the armada's time wasn't there when that came.</summary>
    private bool WasHere(Player player) => presence.StayOf(player) >= clock.Now - clock.Moment;
}
