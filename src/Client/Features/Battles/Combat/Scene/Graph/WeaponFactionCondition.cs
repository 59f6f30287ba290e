/*
 * Compares the weapon's faction, put in upper case, with the stored name, which therefore has to
 * be in upper case itself.
 */
namespace Vantro.Client.VFX;

public class WeaponFactionCondition : AttackCondition
{
    [Stored] string _factionName = "";

    protected override bool Holds(AttackData attack) => attack.WeaponFaction?.ToUpperInvariant() == _factionName;
}
