/*
 * Keeps the hull and shield bars of one ship in step with battle events. While enabled it listens
 * to the shared messenger; each handler draws a CombatShip from the event's data and passes it to
 * SetBars, which drops ships other than the one this view hangs below.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Combat;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Orvex.Ships;

/// <summary>Over a ship seen from close by: what is left of its hull and shield while a fight is replayed, and the parts that can be looked at.</summary>
public class ShipUI : Behaviour
{
    [Stored] public Image HpBar;
    [Stored] public Image BgHpBar;
    [Stored] public Image ShieldBar;
    [Stored] public Image BgShieldBar;

    SceneObject _ship;

    /// <summary>Holds the buttons of the ship's parts; none on ships that can't be scanned.</summary>
    public SceneObject ClickPoint { get; set; }

    static GameEventMessenger Messenger => Hub.Events.EventMessenger;

    public void ShowClickPoints(List<Transform> spots) => ClickPoint.SetActiveWithNullCheck(true);

    public void HideClickPoints() => ClickPoint.SetActiveWithNullCheck(false);

    protected override void OnEnabled()
    {
        // Searches upwards, through inactive parents too. Without a holder _ship is null, and
        // SetBars then ignores what it hears.
        _ship = GetComponentInParent<ShipScanningHolder>(includeInactive: true)?.SceneObject;
        Messenger.AddSpecificEventListener(GameEvents.SHIPSETUP_SHIP_READY, SetupBars);
        Messenger.AddSpecificEventListener(GameEvents.BATTLE_KINETIC_WEAPON_HIT, ShipBattleValuesMayHaveChanged);
        Messenger.AddSpecificEventListener(GameEvents.BATTLE_ENERGY_WEAPON_HIT, ShipBattleValuesMayHaveChanged);
    }

    /// <summary>
    /// Mirrors OnEnabled listener for listener; one left behind would still be called while the
    /// view is disabled.
    /// </summary>
    protected override void OnDisabled()
    {
        Messenger.RemoveSpecificEventListener(GameEvents.SHIPSETUP_SHIP_READY, SetupBars);
        Messenger.RemoveSpecificEventListener(GameEvents.BATTLE_KINETIC_WEAPON_HIT, ShipBattleValuesMayHaveChanged);
        Messenger.RemoveSpecificEventListener(GameEvents.BATTLE_ENERGY_WEAPON_HIT, ShipBattleValuesMayHaveChanged);
    }

    void SetupBars(HashedGameEvent gameEvent, object data) => SetBars(data as CombatShip);

    /// <summary>
    /// Data of another type becomes null here, which SetBars passes over.
    /// </summary>
    void ShipBattleValuesMayHaveChanged(HashedGameEvent gameEvent, object data) => SetBars((data as AttackData)?.TargetedShip);

    void SetBars(CombatShip ship)
    {
        if (ship == null || _ship == null || ship.ShipObject != _ship)
            return;

        Fill(HpBar, BgHpBar, ship.ShipHealth, ship.MaxShipHealth);
        Fill(ShieldBar, BgShieldBar, ship.ShipShields, ship.MaxShipShields);
    }

    static void Fill(Image bar, Image background, float value, float maximum)
    {
        // 300 of 1200 fills a quarter. A maximum of 0, as for a ship without shields, gives an
        // empty bar instead of a division by zero.
        bar.FillAmount = maximum > 0 ? value / maximum : 0;
        background.FillAmount = 1;
    }
}
