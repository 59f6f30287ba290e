using System.Collections.Generic;
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Combat;

/// <summary>How the ships of a replayed fight are doing: a line for each, on the side of the screen that is theirs.</summary>
public class ReplayReadouts : Behaviour
{
    [Stored] BattleReplay _replay;
    [Stored] SceneObject _own;
    [Stored] SceneObject _enemies;
    [Stored] ShipHealthWidget _template;

    readonly Dictionary<CombatShip, (ShipHealthWidget Line, int Hull)> _lines = new();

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
            line.GetComponentsInChildren<Label>(true)[0].Text = _replay.NameOf(ship);
            _lines.Add(ship, (line, -1));
        }
    }
}
