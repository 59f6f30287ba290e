using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Battles;

/// <summary>A ship while it fights.</summary>
/// <param name="hull">What is left of it, in whole points, as the report tells.</param>
/// <param name="shield">Likewise.</param>
internal sealed class Fighter(Ship ship, ShipFigures figures, long hull, long shield)
{
    /// <summary>The trigger of what officers do in fights.</summary>
    public const int CombatStart = 25;

    private readonly List<(ClientModifierType Type, double Share, int LastRound)> _effects = [];
    private readonly long _hullBefore = hull;

    public Ship Ship => ship;

    public ShipFigures Figures => figures;

    public long Hull { get; set; } = hull;

    public long Shield { get; set; } = shield;

    public IReadOnlyList<ShipBonus> Talents { get; init; } = [];

    public bool IsAlive => Hull > 0;

    public ShipLeft Left => new(Hull, Shield, _hullBefore - Hull);

    /// <summary>A talent, one's own or an enemy's, helps or hinders the ship.</summary>
    public void Feel(ShipBonus talent, int lastRound)
    {
        switch ((ClientModifierType)talent.Buff.ModifierCode)
        {
            case ClientModifierType.ModHullHpRepair:
                Hull = Math.Min((long)figures.Hull, Hull + (long)Math.Round(figures.Hull * talent.Value));
                break;
            case ClientModifierType.ModShieldHpRepair:
                Shield = Math.Min((long)figures.Shield, Shield + (long)Math.Round(figures.Shield * talent.Value));
                break;
            case var other:
                _effects.Add((other, talent.Value, lastRound));
                break;
        }
    }

    /// <summary>The sum of what is at work in a round, 0 for nothing.</summary>
    public double Effect(ClientModifierType type, int round) => _effects.Where(effect => effect.Type == type && round <= effect.LastRound).Sum(static effect => effect.Share);
}
