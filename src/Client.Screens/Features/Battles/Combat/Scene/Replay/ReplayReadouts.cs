#nullable disable
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Combat;

/// <summary>How the ships of a replayed fight are doing, a line for each on the side that is theirs, who fires at whom, with what, and who wins.</summary>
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
    [Stored] BattleResultWidget _result;
    [Stored] SceneObject _resultPlate;

    readonly Dictionary<CombatShip, Line> _lines = new();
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

        foreach (var (ship, line) in _lines)
            line.Show(ship);
        TellShot(_board.LastAttackData);
        if (_resultPlate.ActiveSelf == _replay.Result.HasValue)
            return;

        _resultPlate.SetActive(_replay.Result.HasValue);
        if (_replay.Result is { } result)
            _result.BindDataContext(null, result);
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
        foreach (var line in _lines.Values)
            Destroy(line.Hull.SceneObject);
        _lines.Clear();
        foreach (var ship in _replay.Ships)
        {
            var line = Instantiate(_template, (ship.IsEnemy ? _enemies : _own).Transform);
            line.SceneObject.SetActive(true);
            line.GetComponentsInChildren<Label>(true)[0].Text = Find(_shipNames.Mappings, ship.ShipArtId);
            _lines.Add(ship, new Line { Hull = line, Shield = line.GetComponentsInChildren<ShipHealthWidget>(true)[1] });
        }
    }

    class Line
    {
        (int Hull, int Shield) _shown = (-1, -1);

        public ShipHealthWidget Hull { get; init; }
        public ShipHealthWidget Shield { get; init; }

        public void Show(CombatShip ship)
        {
            if (_shown == (ship.ShipHealth, ship.ShipShields))
                return;

            _shown = (ship.ShipHealth, ship.ShipShields);
            Hull.ShowHealth(ship.ShipHealth / (float)ship.MaxShipHealth, ship.ShipHealth);
            Shield.ShowHealth(ship.MaxShipShields > 0 ? ship.ShipShields / (float)ship.MaxShipShields : 0, ship.ShipShields);
        }
    }
}
