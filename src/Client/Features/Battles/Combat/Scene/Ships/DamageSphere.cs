using System.Collections;

/// <summary>A burnt spot on the ship that its object is placed under, as wide as that is scaled.</summary>
public class DamageSphere : Behaviour
{
    Vantro.Orvex.Combat.ShipDamageSetter? _damage;

    protected override void OnEnabled() => StartRoutine(Register());

    protected override void OnDisabled()
    {
        if (_damage != null)
            _damage.RemoveSphere(this);
        _damage = null;
    }

    /// <summary>Effects are switched on before they are placed.</summary>
    IEnumerator Register()
    {
        while (Transform.Parent == null)
            yield return null;

        _damage = GetComponentInParent<Vantro.Orvex.Combat.ShipDamageSetter>();
        if (_damage != null && _damage.Enabled)
            _damage.AddSphere(this);
    }
}
