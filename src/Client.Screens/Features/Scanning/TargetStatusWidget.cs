namespace Vantro.Orvex.Combat;

/// <summary>What a fleet of a fight is doing now.</summary>
public class TargetStatusWidget : Widget<TargetData>
{
    static readonly int AnimatorStateHash = NameHash.Of("State");
    static readonly int AnimatorTargetLostHash = NameHash.Of("TargetLost");

    static readonly (int Parameter, FleetStateAttributes Attribute)[] Attributes =
    [
        (NameHash.Of("State.Damaged"), FleetStateAttributes.Damaged), (NameHash.Of("State.CargoFull"), FleetStateAttributes.CargoFull),
        (NameHash.Of("State.NoCaptain"), FleetStateAttributes.NoCaptain), (NameHash.Of("State.NoShip"), FleetStateAttributes.NoShip),
        (NameHash.Of("State.MineDepleted"), FleetStateAttributes.MineDepleted), (NameHash.Of("State.UnableToMine"), FleetStateAttributes.UnableToMine)
    ];

    [Stored] TextLocalizer _statusLabel;

    /// <summary>Says of the player's own fleets what the bar does.</summary>
    [Stored] FleetStateLocaleSettings _ownStates;
    [Stored] TextLocalizer _targetLostLabel;

    /// <summary>Counts down a job that holds the fleet.</summary>
    [Stored] TimerWidget _progressTimer;
    [Stored(Optional = true)] Animator? _animator;

    protected override void OnDidBindContext()
    {
        Hear(ref BattleTargetData.Updated, RefreshAppearance);
        Hear(ref BattleTargetData.TargetLostEvent, RefreshAppearance);
    }

    protected override void OnAboutToReleaseContext() => _progressTimer.Drop();

    protected override void SetWidgetData()
    {
        var state = m_context.FleetState;
        var isLost = m_context.TargetLost && state != FleetState.Battling;
        _animator.SetIntegerSafe(AnimatorStateHash, (int)state);
        _animator.SetBoolSafe(AnimatorTargetLostHash, m_context.TargetLost);
        foreach (var (parameter, attribute) in Attributes)
            _animator.SetBoolSafe(parameter, m_context.HasAttribute(attribute));
        _statusLabel.SetContext(m_context is { BattleFleetData: null, PlayerFleetData: { } own }
            ? _ownStates.GetLocaleTextContext(own)
            : new LocaleTextContext("fleet_status_{0}", "fleet_management") { IdentifierParameters = [(int)state] });

        // Only the player's own fleets await orders.
        _statusLabel.SetShown(!isLost && (state != FleetState.IdleInSpace || m_context.PlayerFleetData != null));

        _targetLostLabel.SetShown(isLost);
        var job = m_context.IsPlayer && m_context.PlayerFleetData is { Timer: { } timer, CurrentState: FleetState.Repairing or FleetState.TieringUp } ? timer : null;
        _progressTimer.SetShown(job != null);
        _progressTimer.Present(DataProvider, job);
    }
}
