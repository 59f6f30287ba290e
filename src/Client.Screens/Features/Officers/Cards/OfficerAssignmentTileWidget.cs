namespace Vantro.Orvex.Officers;

/// <summary>
/// An officer wherever officers are picked. Besides the card it shows whether the ship is out, whether the officer goes with the captain, and whether a
/// rise is near. The screen that binds it answers as an <see cref="IOfficerTileOwner"/>.
/// </summary>
public class OfficerAssignmentTileWidget : Widget<Officer>
{
    static readonly int SynergyHash = NameHash.Of("Synergy"), DeployedHash = NameHash.Of("Deployed"), SelectedHash = NameHash.Of("Selected"), StateHash = NameHash.Of("State"),
        OnTaskHash = NameHash.Of("OnTask");

    [Stored] Animator _animator;
    [Stored(Optional = true)] OfficerWidget? _officerWidget;
    [Stored(Optional = true)] OfficerInfoWidget? _officerInfoWidget;
    [Stored(Optional = true)] StatGroupWidget? _statGroupWidgets;

    /// <summary>The ship that the officer would have to leave.</summary>
    [Stored(Optional = true)] FleetInfoWidget? _fleetInfoWidget;

    /// <summary>Shown when the officer can rise, and the player can pay for it.</summary>
    [Stored(Optional = true)] SceneObject? _levelUpArrow;

    /// <summary>Shown when the officer could rise, but the player can't pay for it.</summary>
    [Stored(Optional = true)] SceneObject? _levelUpBlueArrow;

    /// <summary>How well the officer suits what the screen chooses officers for.</summary>
    [Stored(Optional = true)] Widget? _traitsDots;
    [Stored(Optional = true)] Button? _getInfoButton;
    [Stored(Optional = true)] GenericButtonWidget? _infoButtonWidget;

    FleetPlayerData? _watchedFleet;

    public Animator Animator => _animator;

    ICrewTileOwner? Crew => m_provider as ICrewTileOwner;

    /// <summary>Whoever is chosen for a task leaves any ship.</summary>
    bool IsForOthers => m_provider is AwayTeams.IAwayTeamOwner || Crew is { } crew && m_context.AssignedFleet != crew.CurrentFleet;

    public void ForceSelectedAnimationState(bool selected) => _animator.SetBoolSafe(SelectedHash, selected);

    protected override void OnDidBindContext()
    {
        _officerWidget.Present(m_provider, m_context);
        _officerInfoWidget.Present(m_provider, m_context);
        _statGroupWidgets.Present(null, m_context);
        _traitsDots.Present(m_provider, m_context);
        if (Crew is { } crew)
        {
            crew.CaptainChangedEvent -= HandleCaptainChanged;
            crew.CaptainChangedEvent += HandleCaptainChanged;
        }

        HandleCaptainChanged(Crew?.CurrentCaptain);
        WatchFleet(m_context.AssignedFleet);
        OnClick(_getInfoButton, OnInfoButtonClicked);
        OnClick(_infoButtonWidget, OnInfoButtonClicked);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (Crew is { } crew)
            crew.CaptainChangedEvent -= HandleCaptainChanged;
        HandleCaptainChanged(null);
        WatchFleet(null);
        _officerWidget.Drop();
        _officerInfoWidget.Drop();
        _statGroupWidgets.Drop();
        _traitsDots.Drop();
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if ((dirtyFlags & Officer.DirtyFlagsConsts.AssignedFleet) != 0)
            WatchFleet(m_context.AssignedFleet);
        base.HandleReactiveInt(dirtyFlags);
    }

    protected override void SetWidgetData()
    {
        _animator.SetIntegerSafe(StateHash, (int)m_context.State);
        _animator.SetBoolSafe(OnTaskHash, m_context.IsAssignedToAwayTeam);
        var canRise = !m_context.IsLocked && m_context.HasResourcesToUpgrade();
        ShowArrows(canRise, !m_context.IsLocked && !canRise && m_context.CanRise);
    }

    protected override void ClearWidgetData()
    {
        _officerWidget.Present(null, null);
        _officerInfoWidget.Present(null, null);
        _animator.SetIntegerSafe(StateHash, (int)OfficerState.Undefined);
        ShowArrows(false, false);
    }

    void ShowArrows(bool canRise, bool couldRise)
    {
        if (_levelUpArrow != null)
            _levelUpArrow.SetActive(canRise);
        if (_levelUpBlueArrow != null)
            _levelUpBlueArrow.SetActive(couldRise);
    }

    void HandleCaptainChanged(Officer? captain) => _animator.SetIntegerSafe(SynergyHash, captain != null && captain.Spec.SynergyId == m_context.Spec.SynergyId ? 1 : 0);

    void WatchFleet(FleetPlayerData? fleet)
    {
        if (_watchedFleet != null)
            _watchedFleet.OnStateChangedEvent -= HandleFleetStateChanged;
        _watchedFleet = fleet;
        if (fleet != null)
            fleet.OnStateChangedEvent += HandleFleetStateChanged;
        HandleFleetStateChanged();

        var isElsewhere = fleet != null && IsForOthers;
        _fleetInfoWidget.SetShown(isElsewhere);
        _fleetInfoWidget.Present(m_provider, isElsewhere ? fleet : null);
    }

    void HandleFleetStateChanged() => _animator.SetBoolSafe(DeployedHash, _watchedFleet is { } fleet && (fleet.IsDeployed || fleet.IsDamaged || fleet.IsDestroyed));

    void OnInfoButtonClicked() => (m_provider as IOfficerTileOwner)?.ShowOfficerDetailPopup(m_context);
}
