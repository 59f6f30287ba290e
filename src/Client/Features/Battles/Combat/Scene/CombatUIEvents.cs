/*
 * Posts one of two game events, for ability visuals to appear or disappear.
 */
namespace Vantro.Orvex.Combat;

public static class CombatUIEvents
{
    public static void SendAbilityVisualsEvent(bool appear) =>
        (appear ? GameEvents.COMBATUI_ABILITY_APPEAR : GameEvents.COMBATUI_ABILITY_DISAPPEAR).Post();
}
