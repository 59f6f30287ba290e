using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Minigames;

/// <summary>What one of the two ships of a duel is like.</summary>
[Serializable]
public class ShipSettings
{
    /// <summary>Whose ship it is: each kind has its own music and sound of shots.</summary>
    public enum ShipType
    {
        Standard, Solvane, Varkesh, Amaryn
    }

    [Stored] public ShipType Type;

    /// <summary>The art of its hull; 0 for a ship that isn't seen.</summary>
    [Stored] public int Guid;
    [Stored, AssetId] public string ShipIcon = "";
    [Stored] public Vector3 Position;

    /// <summary>Degrees by which the ship is turned.</summary>
    [Stored] public Vector3 Rotation;
    [Stored] public Vector3 Scale = Vector3.One;

    /// <summary>How far it drifts about while one aims at it; 1 for a quiet ship.</summary>
    [Stored] public float Sway = 1;
    [Stored] public float HullHp;
    [Stored] public float ShieldHp;
    [Stored(Optional = true)] public List<AimTarget> AimTargets = [];

    /// <summary>All its weapons are aimed with the dial of the first.</summary>
    [Stored] public bool UsesSameQTE;
    [Stored(Optional = true)] public List<WeaponSettings> Weapons = [];

    /// <summary>Null without any.</summary>
    public WeaponSettings? GetFirstWeapon() => Weapons?.FirstOrDefault();

    /// <summary>A part of the ship that can be aimed at.</summary>
    [Serializable]
    public class AimTarget
    {
        /// <summary>Ships are counted from 1.</summary>
        [Stored] public int Id;
        [Stored] public float Hp;

        /// <summary>The place on the hull, in its own measures.</summary>
        [Stored] public Vector3 Place;

        /// <summary>What every hit on the ship loses while this part stands.</summary>
        [Stored] public float Defense;
    }
}
