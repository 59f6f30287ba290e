using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Combat;

/// <summary>How the ships of a replayed fight are doing, a line for each on the side that is theirs, and who fires at whom, with what.</summary>
public class ReplayReadouts : Behaviour
{
    const float Thousand = 1000;

    [Stored] BattleReplay _replay;
    [Stored] AttackDataBlackboardAccess _board;
    [Stored] SceneObject _own;
    [Stored] SceneObject _enemies;
    [Stored] ShipHealthWidget _template;
    [Stored] SceneObject _shot;
    [Stored] Label _weapon;
    [Stored] Label _ships;
    [Stored] ShipInfo _target;

    readonly Dictionary<CombatShip, (ShipHealthWidget Line, int Hull)> _lines = new();
    ShipIDMappingManager _shipNames;
    WeaponIDMappingManager _weaponNames;

    protected override void OnCreated()
    {
        _shipNames = PackagedResources.Load<ShipIDMappingManager>(ShipIDMappingManager.MappingAssetResourceName);
        _weaponNames = PackagedResources.Load<WeaponIDMappingManager>(WeaponIDMappingManager.MappingAssetResourceName);
    }

    protected override void OnLateUpdate()
    {
        if (!_lines.Keys.SequenceEqual(_replay.Ships))
            Begin();

        foreach (var (ship, (line, hull)) in _lines)
        {
            if (ship.ShipHealth == hull)
                continue;
            line.ShowHealth(ship.ShipHealth / (float)ship.MaxShipHealth, ship.ShipHealth);
            _lines[ship] = (line, ship.ShipHealth);
        }

        TellShot(_board.LastAttackData);
    }

    static string Find(List<ModelIDMapping> names, long id) => names.Find(entry => Array.IndexOf(entry.IDs, (int)id) >= 0)?.UIName ?? "";

    void TellShot(AttackData shot)
    {
        _shot.SetActive(shot != null);
        if (shot == null)
            return;

        _weapon.Text = Find(_weaponNames.Mappings, shot.WeaponID);
        _ships.Text = $"{Find(_shipNames.Mappings, shot.AttackingShip.ShipArtId)}  ›  {Find(_shipNames.Mappings, shot.TargetedShip.ShipArtId)}";
        _target.UpdateHealthBar(MathF.Round(shot.TargetedShip.ShipHealth / Thousand, 1), MathF.Round(shot.TargetedShip.MaxShipHealth / Thousand, 1));
    }

    void Begin()
    {
        foreach (var (line, _) in _lines.Values)
            Destroy(line.SceneObject);
        _lines.Clear();
        foreach (var ship in _replay.Ships)
        {
            var line = Instantiate(_template, (ship.IsEnemy ? _enemies : _own).Transform);
            line.SceneObject.SetActive(true);
            line.GetComponentsInChildren<Label>(true)[0].Text = Find(_shipNames.Mappings, ship.ShipArtId);
            _lines.Add(ship, (line, -1));
        }
    }
}
