using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Starbase;

/// <summary>Where starbases stand around a planet: the layout that its "slots_id" names.</summary>
internal sealed class StarbasePlaces
{
    private readonly StaticSyncPlanetSlotsConfResponse _layouts;

    public StarbasePlaces(StaticTables tables, StarMap map)
    {
        _layouts = tables.Get<StaticSyncPlanetSlotsConfResponse>();
        if (map.Systems.SelectMany(system => system.Bodies).FirstOrDefault(body => body.Kind == Body.PlayerContainer && At(body).Count == 0) is { } homeless)
        {
            throw new InvalidDataException($"Planet {homeless.Id} takes starbases, but planet_slots_config.xml has no layout for it.");
        }
    }

    public IReadOnlyList<(float X, float Y)> At(Body planet) =>
        int.TryParse(planet.Attributes.GetValueOrDefault("slots_id"), CultureInfo.InvariantCulture, out var id) && _layouts.PlanetSlotsConfig.TryGetValue(id, out var layout)
            ? layout.Slots.Select(slot => (slot.X, slot.Y)).ToList()
            : [];
}
