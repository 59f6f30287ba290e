/*
 * Loads the replay scene next to this one and, on Fire, sends a made-up shot from one side to the
 * other. The fight aims the shot, the values set here replace its damage, flags and grade, and the
 * kinetic or energy trigger posts it. Fire needs the fight that OnStarted finds.
 */
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Fires shots of a developer's choice into the fight that is replayed beside it.</summary>
public sealed class AttackDataEventTest : Behaviour
{
    [Stored] GameEventTrigger _kineticWeapon;
    [Stored] GameEventTrigger _energyWeapon;

    /// <summary>Leads from where the last shot left to where it goes.</summary>
    [Stored] LineRenderGroup _line;

    /// <summary>Hears of each shot, too.</summary>
    [Stored] Blackboard _board;
    [Stored] Label _words;
    [Stored] Label _side;
    [Stored] int hpDamage = 1_000;
    [Stored] int shieldDamage = 2_000;

    BattleReplay? _fight;

    public bool ShotMissed { get; set; }
    public bool CriticalHit { get; set; }
    public float WeaponGrade { get; set; } = 1;
    public float TargetFaction { get; set; } = (float)Faction.Amaryn;

    protected override void OnCreated()
    {
        _board.SetValue("words", _words);
        _board.SetValue("side", _side);
    }

    /// <summary>
    /// Takes the first root object that carries a BattleReplay; First throws if the scene has none.
    /// </summary>
    protected override void OnStarted() =>
        _fight = Scenes.Load(OrvexSceneNames.Replay, additive: true).Roots.Select(static root => root.GetComponent<BattleReplay>()).First(static fight => fight != null);

    public void Fire(string type)
    {
        // The first own ship still standing shoots at the first enemy still standing; if either
        // side has none, nothing is fired.
        if (_fight!.Ships.FirstOrDefault(static ship => ship is { IsEnemy: false, IsDestroyed: false }) is not { } from
            || _fight.Ships.FirstOrDefault(static ship => ship is { IsEnemy: true, IsDestroyed: false }) is not { } to)
            return;

        // Any text other than "Kinetic" counts as energy.
        var isKinetic = type == nameof(WeaponSubType.Kinetic);
        var shot = _fight.Aim(from, to, isKinetic ? WeaponSubType.Kinetic : WeaponSubType.Energy);
        (shot.HpDamage, shot.ShieldDamage, shot.ShotMissed, shot.CriticalHit, shot.WeaponGrade) = (hpDamage, shieldDamage, ShotMissed, CriticalHit, (long)WeaponGrade);
        // Changes the target ship itself, not the shot, and has to happen before the event is
        // posted for its listeners to find the chosen faction.
        to.HullFaction = (Faction)(int)TargetFaction;
        _line.SetPositions(shot.AttackTransform!.Position, shot.HitTransform!.Position);
        (isKinetic ? _kineticWeapon : _energyWeapon).PostEvent(shot);
    }
}
