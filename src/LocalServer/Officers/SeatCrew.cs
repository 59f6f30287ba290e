using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Game;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Officers;

/// <summary>Seats the whole crew of a fleet at once, seat by seat. Those who sat in other ships leave them, if these are at home and unhurt.</summary>
[Route("POST /game/{instance}/officer/assign_fleet_officers")]
internal sealed class SeatCrew(World world, Roster roster, Training training, Ships ships, BattleBook battles) : GameHandler(world)
{
    protected override void Handle(Call call, Player player, GameReply reply)
    {
        // An empty seat is -1 or 0, by the version of the client.
        var fleet = call.Value<long>("fleet_id");
        var crew = call.Value<long[]>("officer_ids").Select(id => id > 0 ? id : 0).ToList();
        var people = crew.FindAll(id => id != 0);
        if (!ships.HasFleet(player, fleet) || crew.Count > Roster.Seats || people.Distinct().Count() != people.Count)
        {
            throw HomeRefused.Unknown();
        }

        var officers = people.ConvertAll(id => training.AtHome(player, id));
        if (officers.Exists(officer => roster.Specs[officer.Id].OfficerType != OfficerType.RegularOfficer))
        {
            throw HomeRefused.Unknown();
        }

        if (battles.IsBesieged(player.Id))
        {
            throw HomeRefused.UnderAttack();
        }

        // Who gains or loses somebody: a hull that is held together by its crew would break without them.
        var concerned = officers.Select(officer => officer.Fleet).Where(other => other != 0).Append(fleet).Distinct().ToList();
        if (concerned.Exists(other => ships.IsOut(other) || ships.In(other).Exists(ship => ship.Damage > 0)))
        {
            throw HomeRefused.InUse();
        }

        roster.Seat(player, fleet, crew);
    }
}
