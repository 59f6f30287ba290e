/*
 * Mirrors the running replay on screen by polling it late in each frame. When the ships differ
 * from those it has lines for, Begin throws the lines away and builds new ones; otherwise each
 * Line redraws itself only if its numbers have changed. The latest shot comes from the blackboard
 * and the result plate from BattleReplay.Result, so nothing here has to be told when a run ends or
 * starts again.
 */
using System;
using System.Collections.Generic;
using System.Linq;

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

    /// <summary>
    /// Its keys are compared with the replay's ships in order, so Begin must add them in the order
    /// of _replay.Ships.
    /// </summary>
    readonly Dictionary<CombatShip, Line> _lines = new();
    ShipIDMappingManager ShipNames { get => Late.Of(field); set; }
    WeaponIDMappingManager WeaponNames { get => Late.Of(field); set; }

    protected override void OnCreated()
    {
        ShipNames = PackagedResources.Require<ShipIDMappingManager>(ShipIDMappingManager.MappingAssetResourceName);
        WeaponNames = PackagedResources.Require<WeaponIDMappingManager>(WeaponIDMappingManager.MappingAssetResourceName);
    }

    protected override void OnLateUpdate()
    {
        // True when a run begins anew, and also while BattleReplay is still placing ships, so the
        // lines may be rebuilt several times in a row.
        if (!_lines.Keys.SequenceEqual(_replay.Ships))
            Begin();

        foreach (var (ship, line) in _lines)
            line.Show(ship);
        TellShot(_board.LastAttackData);
        // The plate itself remembers what was shown last, so the result is bound once, when it
        // appears, and not each frame.
        if (_resultPlate.ActiveSelf == _replay.Result.HasValue)
            return;

        _resultPlate.SetActive(_replay.Result.HasValue);
        if (_replay.Result is { } result)
            _result.BindDataContext(null, result);
    }

    /// <summary>
    /// Takes the first entry that lists the id. An unknown id gives an empty text, not an error.
    /// </summary>
    static string Find(List<ModelIDMapping> names, long id) => names.Find(entry => Array.IndexOf(entry.IDs, (int)id) >= 0)?.UIName ?? "";

    void TellShot(AttackData? shot)
    {
        _shot.SetActive(shot != null);
        if (shot is not { AttackingShip: { } shooter, TargetedShip: { } target })
            return;

        _weapon.Text = Find(WeaponNames.Mappings, shot.WeaponID);
        _ships.Text = $"{Find(ShipNames.Mappings, shooter.ShipArtId)}  ›  {Find(ShipNames.Mappings, target.ShipArtId)}";
        // Shown in thousands with one decimal: 12340 becomes 12.3.
        _target.UpdateHealthBar(MathF.Round(target.ShipHealth / Thousand, 1), MathF.Round(target.MaxShipHealth / Thousand, 1));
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
            line.GetComponentsInChildren<Label>(true)[0].Text = Find(ShipNames.Mappings, ship.ShipArtId);
            // The search includes the line's own widget, which comes first as the hull, so index 1
            // is the shield bar nested in the template. The template must keep that order.
            _lines.Add(ship, new Line { Hull = line, Shield = line.GetComponentsInChildren<ShipHealthWidget>(true)[1] });
        }
    }

    /// <summary>
    /// Remembers what it last showed. It starts at -1 for both, so a ship with no health and no
    /// shields is still drawn the first time.
    /// </summary>
    class Line
    {
        (int Hull, int Shield) _shown = (-1, -1);

        public required ShipHealthWidget Hull { get; init; }
        public required ShipHealthWidget Shield { get; init; }

        public void Show(CombatShip ship)
        {
            if (_shown == (ship.ShipHealth, ship.ShipShields))
                return;

            _shown = (ship.ShipHealth, ship.ShipShields);
            Hull.ShowHealth(ship.ShipHealth / (float)ship.MaxShipHealth, ship.ShipHealth);
            // A ship without shields has a maximum of 0, and dividing by it would give no usable
            // number, so its bar is simply empty.
            Shield.ShowHealth(ship.MaxShipShields > 0 ? ship.ShipShields / (float)ship.MaxShipShields : 0, ship.ShipShields);
        }
    }
}
