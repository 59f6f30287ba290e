using System;
using System.Collections.Generic;
using System.Globalization;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;

namespace Orvex.LocalServer.Battles;

/// <summary>
/// Writes a fight as reports carry it: one flat list of texts, in which fixed negative numbers open and close rounds, turns and shots, and all
/// others are values in a fixed order.
/// </summary>
internal sealed class BattleLog
{
    private const int StartRound = -96;
    private const int EndRound = -97;
    private const int StartTurn = -90;
    private const int EndTurn = -89;
    private const int StartShot = -98;
    private const int EndShot = -99;
    private const int Charge = -95;
    private const int StartTalents = -88;
    private const int EndTalents = -87;
    private const int StartTalent = -86;
    private const int EndTalent = -85;
    private const int StartTechs = -84;
    private const int EndTechs = -83;
    private const int StartTech = -82;
    private const int EndTech = -81;

    private readonly List<string> _lines = [];

    public IReadOnlyList<string> Lines => _lines;

    public void BeginRound() => Add(StartRound);

    public void FinishRound() => Add(EndRound);

    public void BeginTurn() => Add(StartTurn);

    public void FinishTurn() => Add(EndTurn);

    /// <param name="charge">From 0 to 1.</param>
    public void Charging(Fighter from, Weapon weapon, Fighter target, double charge) =>
        Add(StartShot, from.Ship.Id, weapon.Id, target.Ship.Id, Charge, charge, EndShot);

    /// <param name="onHull">What the target's hull lost. The target already has what is left.</param>
    public void Shot(Fighter from, Weapon weapon, Fighter target, bool isCritical, long onHull, long onShield, long wardedOff)
    {
        Add(StartShot, from.Ship.Id, weapon.Id, target.Ship.Id, weapon.Accuracy, target.Figures.Dodge, 1, isCritical ? 1 : 0);
        Add(onHull, target.Hull, onShield, target.Shield, wardedOff, 0, 0, EndShot);
    }

    /// <summary>Writes down the talent of an officer, or of a forbidden tech.</summary>
    public void Talent(Fighter fighter, ShipBonus talent)
    {
        if (talent.Tech == 0)
        {
            Add(StartTalents, fighter.Ship.Id, StartTalent, talent.Officer, talent.Buff.BuffId, Math.Abs(talent.Value), EndTalent, EndTalents);
        }
        else
        {
            Add(StartTechs, fighter.Ship.Id, StartTech, talent.Tech, talent.Buff.BuffId, Math.Abs(talent.Value), EndTech, EndTechs);
        }
    }

    private void Add(params double[] values)
    {
        foreach (var value in values)
        {
            _lines.Add(value.ToString("0.###", CultureInfo.InvariantCulture));
        }
    }
}
