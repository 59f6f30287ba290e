namespace Vantro.Orvex.ObjectViewer;

/// <summary>What the chosen fleet may do at the mine, why it may not, and the order itself.</summary>
public partial class MiningObjectViewerWidget
{
    const string MINING_PVP_WARNING = "MiningPVPWarning";
    const string ChallengeWarning = "MiningChallengeWarning";
    const double LittleForAHold = 0.1;

    /// <summary>Full ones give more than half of what a fleet mines in an hour.</summary>
    const double LittleForAMine = 0.1;

    static readonly int StateIntParam = NameHash.Of("State");

    /// <summary>That a friend works there is no warning.</summary>
    static readonly int IsFriend = NameHash.Of("IsFriend");

    /// <summary>Nor is it a danger who can't be fought.</summary>
    static readonly int IsSafe = NameHash.Of("IsSafe");

    CachedService<FleetService> _fleets;
    State _state;
    PVPStatus _currentPVPStatus;

    enum State
    {
        CanMine, CannotAttack, CannotAttackHasThreat, CanAttack, MinesAlready
    }

    /// <summary>The button follows the state, so that comes first.</summary>
    void RefreshActions(MiningSlotData slot, BattleTargetData? target)
    {
        if (slot.DockedFleet != null && _selectedFleet != null)
            _currentPVPStatus = Fleets.GetPVPStatus(slot.DockedFleet, _selectedFleet);
        RefreshState(slot);
        RefreshMessage(slot);
        // How strong they are is no reason where their level is one already.
        if (_state == State.CannotAttackHasThreat && !IsFriendThere(slot))
            _threatLevelWidget.SetShown(false);
        UpdateSlotButton(target);
        if (target == null)
            _abilityButtonsWidget.SetShown(false);
        _abilityButtonsWidget.Present(DataProvider, target);
        _scanEngageButtonsWidget.Present(DataProvider, target);
        if (target == null)
            _scanEngageButtonsWidget.TurnOffButtons();
    }

    /// <summary>Nothing more goes into the hold of the chosen fleet until it was at home.</summary>
    bool IsHoldFull => !_isCaptureNode && _occupiedState == OccupiedState.NotOccupied && _selectedFleet is { IsDeployed: true, CargoResourceFillLevel: >= 1 };

    /// <summary>Nobody drives away their own alliance, nor whom it calls a friend or an ally.</summary>
    bool IsFriendThere(MiningSlotData slot) =>
        IsMemberThere(slot) || _occupiedState == OccupiedState.OtherPlayerOccupied && slot.UserProfile?.Alliance?.DiplomacyStatus is AllianceDiplomacyStatus.Friendly or AllianceDiplomacyStatus.Ally;

    bool IsMemberThere(MiningSlotData slot) =>
        _occupiedState == OccupiedState.OtherPlayerOccupied && slot.UserProfile is { HasAlliance: true, AllianceId: var alliance } && alliance == LocalPlayer.AllianceId;

    void RefreshState(MiningSlotData slot)
    {
        var canLaunch = _selectedFleet is { CanLaunch: true } && !IsHoldFull;
        _state = _plannedCourse != null && (!canLaunch || WayPlanner.IsTooFar(_plannedCourse)) ? State.CannotAttack
            : _occupiedState == OccupiedState.NotOccupied ? canLaunch ? State.CanMine : State.CannotAttack
            : _occupiedState == OccupiedState.LocalPlayerOccupied ? canLaunch ? State.MinesAlready : State.CannotAttack
            : IsFriendThere(slot) ? State.CannotAttackHasThreat
            : _currentPVPStatus switch
            {
                PVPStatus.Locked or PVPStatus.OtherPlayerTooHigh or PVPStatus.OtherPlayerTooLow => State.CannotAttackHasThreat,
                PVPStatus.LockedByWaveDefense => _state,
                _ => State.CanAttack
            };
        _animator.SetIntegerSafe(StateIntParam, (int)_state);
        _animator.SetBoolSafe(IsFriend, _state == State.CannotAttackHasThreat && canLaunch && IsFriendThere(slot));
        _animator.SetBoolSafe(IsSafe, _occupiedState == OccupiedState.OtherPlayerOccupied
            && (IsFriendThere(slot) || _currentPVPStatus is PVPStatus.Locked or PVPStatus.OtherPlayerTooHigh or PVPStatus.OtherPlayerTooLow));
        _animator.SetParameter(_targetTypeAnimatorParameter, _occupiedState == OccupiedState.OtherPlayerOccupied && slot.UserProfile is { } occupant ? (int)occupant.ProfileType : -1);
    }

    void RefreshMessage(MiningSlotData slot)
    {
        if (_selectedFleet is not { CanLaunch: true })
            _cannotMineMessageLocalizer.SetContext(_localeSettings.CannotLaunchContext);
        else if (IsHoldFull)
            _cannotMineMessageLocalizer.SetContext(_localeSettings.HoldFull);
        else if (WayPlanner.IsTooFar(_plannedCourse))
            _cannotMineMessageLocalizer.SetContext(_localeSettings.MineTooFar);
        else if (_occupiedState == OccupiedState.LocalPlayerOccupied && slot.DockedFleet is { } docked && Fleets.GetFleetPlayerData(docked.ID) is { } own)
        {
            var (message, name) = (_localeSettings.OccupiedByOwnFleetTemplate, _localeSettings.LongFleetName);
            name.IdentifierParameters = [own.Index];
            (message.TextParameters, message.ForceLocalizeParams) = ([name], true);
            _cannotMineMessageLocalizer.SetContext(message);
        }
        else if (IsFriendThere(slot))
            _cannotMineMessageLocalizer.SetContext(IsMemberThere(slot) ? _localeSettings.SameAlliance : _localeSettings.FriendlyAlliance);
        else if (_occupiedState == OccupiedState.OtherPlayerOccupied)
        {
            if (_currentPVPStatus == PVPStatus.Locked)
                _localeSettings.MiningPVPLockedByLevel.TextParameters = [_fleets.Required.MiningPVPUnlockLevel];
            _cannotMineMessageLocalizer.SetContext(_currentPVPStatus switch
            {
                PVPStatus.Locked => _localeSettings.MiningPVPLockedByLevel,
                PVPStatus.OtherPlayerTooHigh => _localeSettings.MiningPVPTooHigh,
                PVPStatus.OtherPlayerTooLow => _localeSettings.MiningPVPTooLow,
                _ => null
            });
        }
    }

    void UpdateSlotButton(BattleTargetData? target)
    {
        _mineButton.SetShown(_occupiedState != OccupiedState.LocalPlayerOccupied && _state != State.CannotAttackHasThreat);
        _mineButton.OverrideTextContext(_isCaptureNode ? _localeSettings.OccupyButtonTextContext
            : _occupiedState == OccupiedState.OtherPlayerOccupied ? _localeSettings.AttackButtonTextContext : _localeSettings.MineButtonTextContext);
        _mineButton.OverrideLayout(ButtonLayoutType.LabelAndTimer);
        _mineButton.OverrideITimerDataContext(_courseTimer);
        _mineButton.OverrideInteractable(_selectedFleet != null && _plannedCourse != null && IsMineButtonInteractable(target));
        ShowRestriction();
    }

    bool IsMineButtonInteractable(BattleTargetData? target)
    {
        var way = WayPlanner.WayOf(_selectedFleet, _plannedCourse);
        if (way.FleetObstacle != WayObstacle.None || !MeetsGenerationRequirement() && _occupiedState != OccupiedState.OtherPlayerOccupied)
            return false;

        return _state switch
        {
            State.CanAttack => target is { IsEngagementViable: true },
            State.CanMine => way.IsOpen && HasDrill
                && (!IsForOwners || CanMineExclusiveMine()),
            _ => false
        };
    }

    /// <summary>New resources need newer holds.</summary>
    bool MeetsGenerationRequirement() =>
        _nodeSlot?.SlotResourceData is { } resource && (_selectedFleet?.Ship as Ship)?.Parts?[ComponentType.Cargo]?.CargoSpec is { } hold ? hold.Generation >= resource.Generation : _isCaptureNode;

    /// <summary>Whether the mine is free, and has less than this share of what the chosen fleet can carry.</summary>
    bool HasLessThan(double share) => !_isCaptureNode && _occupiedState == OccupiedState.NotOccupied && _selectedFleet != null
        && _nodeSlot?.SlotResourceData is { Amount: var left } && left < share * _selectedFleet.GetStat(StatType.CargoMax).CurrentValue;

    /// <summary>Small mines are never worth the way of a large hold, and no emptier for that.</summary>
    bool IsAlmostEmpty => _state == State.CanMine && HasLessThan(LittleForAHold) && _nodeSlot!.SlotResourceData!.Amount < LittleForAMine * _nodeSlot.SlotData.PerHourRate;

    /// <summary>The server refuses all others.</summary>
    bool HasDrill => _isCaptureNode || _nodeSlot == null || _selectedFleet is not { HasShip: true } || _selectedFleet.CanMine(_nodeSlot.RequiredMiningComponentGrade);

    /// <summary>Names a fleet that could be chosen instead; null when none is free, gets there and has what it takes.</summary>
    LocaleTextContext? WhoCanMine()
    {
        if (Fleets.GetAllPlayerFleets().Find(fleet => fleet.HasShip && fleet.CanMine(_nodeSlot!.RequiredMiningComponentGrade) && CanCome(fleet)) is not { } able)
            return null;

        var (message, name) = (_localeSettings.AnotherCanMine, _localeSettings.LongFleetName);
        name.IdentifierParameters = [able.Index];
        (message.TextParameters, message.ForceLocalizeParams) = ([name], true);
        return message;
    }

    /// <summary>From elsewhere than the mine and the chosen fleet nobody has looked for a way.</summary>
    bool CanCome(FleetPlayerData fleet)
    {
        if (WayPlanner.ObstacleOf(fleet) != WayObstacle.None || fleet is { ArmadaAttack: not null } or { IsDeployed: true, CargoResourceFillLevel: >= 1 })
            return false;

        return fleet.Address.InSameSystem(_nodeSlot!.NodeAddress) || _plannedCourse is { } way && fleet.Address.InSameSystem(_selectedFleet!.Address)
            && WayPlanner.ObstacleOn(way) is WayObstacle.None or WayObstacle.TooFar && way.LargestWarpDistance <= fleet.GetStat(StatType.WarpDistance).CurrentValue;
    }

    bool CanMineExclusiveMine() => _territory != null && Territories.TryGetTerritoryOwnerData(_territory.TerritoryId, out var owner)
        && owner.TerritoryHasOwner && owner.OwnerId == LocalPlayer.AllianceId;

    void ShowRestriction()
    {
        var hindrance = (_isCaptureNode || IsForOwners)
                && _selectedFleet is { CurrentState: FleetState.Warping or FleetState.WarpCharging or FleetState.Destroyed or FleetState.Repairing or FleetState.TieringUp }
            ? _localeSettings.TerritoryCaptureCannotSetCourseContext
            : WayPlanner.WayOf(_selectedFleet, _plannedCourse).FleetObstacle == WayObstacle.Disrupted ? _localeSettings.Disrupted
            : IsForOwners && _occupiedState == OccupiedState.NotOccupied && !CanMineExclusiveMine() ? _localeSettings.TerritoryExclusiveOnlyContext
            : !HasDrill ? WhoCanMine() ?? _localeSettings.CannotMine
            : _selectedFleet != null && !MeetsGenerationRequirement() ? _localeSettings.CannotMineCargoRestrictions : null;
        _mineButton.SetOffReason(hindrance ?? _localeSettings.NotNow);
        // One reason is enough.
        var words = _state is not (State.CanMine or State.CanAttack) ? null : hindrance ?? (IsAlmostEmpty ? _localeSettings.AlmostEmpty : null);
        _mineButtonToolTip.SetShown(words != null);
        _mineButtonToolTip.Enabled = _mineButtonToolTip.IsInteractable = words != null;
        if (words != null)
            _mineButtonToolTip.Description = words;
    }

    void UpdateMineButtonsTimer(int seconds)
    {
        _courseTimer.ShowTimerLabel = seconds >= 0;
        _courseTimer.SetNewData(seconds);
        _mineButton.OverrideITimerDataContext(_courseTimer);
    }

    /// <summary>The fleet orders ask before the fleet pays.</summary>
    void UpdateTollState()
    {
        _animator.SetParameter(_tolledPathAnimatorParameterInfo, _plannedCourse?.HasToll == true);
        _toll.Present(DataProvider, _plannedCourse?.Toll);
    }

    /// <summary>Miners are told once in their life that others may come, as soon as these may, and once what it is to be the other. Whose fleet can only fight there is told each time.</summary>
    void MineClicked()
    {
        var (prefs, isChallenge) = (PersistentPrefsManager.Instance, _occupiedState == OccupiedState.OtherPlayerOccupied);
        var (known, isInVain) = (isChallenge ? ChallengeWarning : MINING_PVP_WARNING, isChallenge && !(MeetsGenerationRequirement() && HasDrill));
        var isLeftAlone = !isChallenge && !_isCaptureNode && !OrvexApp.Service<FleetService>().IsMiningPVPUnlocked();
        if (isLeftAlone || prefs.GetInt(known, 0, true) != 0 && !isInVain)
        {
            GiveOrder();
            return;
        }

        prefs.SetInt(known, 1, true);
        var (title, description) = isChallenge ? (_localeSettings.ChallengeTitle, isInVain ? _localeSettings.ChallengeInVainDescription : _localeSettings.ChallengeDescription)
            : _isCaptureNode ? (_localeSettings.CaptureNodeWarningTitle, _localeSettings.CaptureNodeWarningDescription)
            : (_localeSettings.MiningPvPWarningTitle, _localeSettings.MiningPvPWarningDescription);
        var warning = MessageBoxContext.Question(title, description, GiveOrder);
        warning.TitleDecorMode = MessageBox.TitleDecorMode.Warning;
        MessageBox.Show(warning);
    }

    void GiveOrder()
    {
        if (_nodeSlot is not { } slot)
            return;

        if (!IsTaken())
            EngageTarget(TargetAction.Dock);
        else if (OrvexApp.Service<StarbaseService>().PlayerStarbaseData is { Shielded: true } or { IsCeaseFireActive: true })
            Fleets.ShowLoseBubbleMessage(() => EngageTarget(TargetAction.Capture), false, null, false, IsTaken);
        else
            EngageTarget(TargetAction.Capture);

        bool IsTaken() => slot.CurrentState is MiningSlotState.BattleInProgress or MiningSlotState.Occupied or MiningSlotState.OccupiedAndMining;
    }

    void EngageTarget(TargetAction targetAction)
    {
        if (_nodeSlot == null || _selectedFleet == null || _node == null)
            return;

        GameEvents.UI_Mining_CaptureSlot.Post();
        Fleets.SetWarpCourseToTarget(_selectedFleet.ID, _nodeSlot.NodeAddress.System, _node.Coords, _nodeSlot.ID, targetAction,
            new CallbackContainer<int>(null, static error => Debug.LogErrorFormat("OnSetDockingCourseError {0}", error)));
    }

    void OnSetCourseResponse(long fleetId, bool success, bool isRecall)
    {
        if (success && fleetId == _selectedFleet?.ID)
            HideAllViewers();
    }
}
