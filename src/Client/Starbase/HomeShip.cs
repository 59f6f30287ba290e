/*
 * Picks the player's ship with the lowest ID and hands its hull's art id to the display, on
 * enabling and again after each completed sync.
 */
using System.Linq;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Ships;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Vantro.Orvex.Starbase;

/// <summary>Shows the player's first ship before his planet.</summary>
public class HomeShip : Behaviour
{
    [Stored] ShipDisplay _ship;

    protected override void OnEnabled()
    {
        GameEvents.SyncCompletedEvent += Refresh;
        Refresh();
    }

    protected override void OnDisabled() => GameEvents.SyncCompletedEvent -= Refresh;

    void Refresh()
    {
        // Without a server, the ships' model or a ship in it, the display keeps what it had.
        if (Hub.App.GameServer?.Models.FetchModel<PlayerShips>()?.Ships.Values.MinBy(ship => ship.ID) is not { } first)
            return;

        var artId = Hub.App.Services.GetService<SpecService>().GetArtId(first.HullId);
        // A sync that leaves the art id unchanged assigns nothing.
        if (_ship.ArtId != artId)
            _ship.ArtId = artId;
    }
}
