using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Abilities;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Battles;

/// <summary>The fighters of one side, with all that helps or hinders them.</summary>
internal sealed class Muster(Ships ships, ShipSpecs specs, StatusEffects effects)
{
    // Marks of the client.
    private const int InitiatorSupported = 8;
    private const int TargetSupported = 16;
    private const int InitiatorDisrupted = 32;
    private const int TargetDisrupted = 64;

    // Players read these figures in content/texts: hud.csv (asa_*) and ships.csv (explained_*).
    private const double DefenceOfSupported = 1.3;
    private const double DefenceAtBeacon = 1.2;
    private const double DefenceOfDisrupted = 0.75;

    /// <summary>Counts only in armadas, also for whoever is the only one there.</summary>
    private const double DefenceOfRallied = 1.5;

    public List<Fighter> Of(IReadOnlyCollection<FleetInSpace> fleets, DateTime time, bool isArmada = false) => [.. fleets.SelectMany(fleet => Of(fleet, isArmada, time))];

    /// <summary>What the report says of both sides' helpers. Who attacks gives up the cloak, so nobody is ever hidden in it.</summary>
    public int FlagsOf(IReadOnlyCollection<FleetInSpace> initiators, IReadOnlyCollection<FleetInSpace> targets)
    {
        return Mark(initiators, StatusEffectType.Supported, InitiatorSupported) | Mark(targets, StatusEffectType.Supported, TargetSupported)
            | Mark(initiators, StatusEffectType.Debuffed, InitiatorDisrupted) | Mark(targets, StatusEffectType.Debuffed, TargetDisrupted);

        int Mark(IReadOnlyCollection<FleetInSpace> side, StatusEffectType effect, int flag) => side.Any(fleet => effects.Has(fleet.Id, effect)) ? flag : 0;
    }

    private List<Fighter> Of(FleetInSpace fleet, bool isArmada, DateTime time)
    {
        var defence = (effects.Has(fleet.Id, StatusEffectType.Supported) ? DefenceOfSupported : 1)
            * (effects.Has(fleet.Id, StatusEffectType.SystemWideBuffed) ? DefenceAtBeacon : 1)
            * (effects.Has(fleet.Id, StatusEffectType.Debuffed) ? DefenceOfDisrupted : 1)
            * (isArmada && effects.Has(fleet.Id, StatusEffectType.ArmadaSupported) ? DefenceOfRallied : 1);
        return ships.In(fleet.Id).FindAll(ship => !ships.IsDestroyed(ship)).ConvertAll(ship =>
        {
            var figures = specs.Of(ship);
            figures = figures with { Dodge = figures.Dodge * defence, Plating = figures.Plating * defence, Absorption = figures.Absorption * defence };
            return new Fighter(ship, figures, (long)Math.Ceiling(figures.Hull - ship.Damage), (long)Math.Round(figures.Shield - ships.ShieldDamageOf(ship, time)))
            {
                Talents = specs.TalentsOf(ship),
            };
        });
    }
}
