namespace Vantro.Orvex.Officers;

/// <summary>A seat of a ship's crew, free, taken, or not open yet. Whoever owns it decides what a tap does.</summary>
public class CrewTileHandler : UiBehaviour
{
    static readonly int ShipSmall = NameHash.Of("ShipSmall");
    static readonly int Refresh = NameHash.Of("Refresh");
    static readonly int IsHighlighted = NameHash.Of("IsHighlighted");
    static readonly int Unlock = NameHash.Of("Unlock");

    /// <summary>Shown while the ship's level is too low for the seat, with the level.</summary>
    [Stored(Optional = true)] SceneObject? _lockedObject;
    [Stored(Optional = true)] SceneObject? _notUnlockableObject;
    [Stored(Optional = true)] SceneObject? _officerObject;
    [Stored] OfficerAssignmentTileWidget _officerAssignmentTile;
    [Stored] Button _button;
    [Stored(Optional = true)] TextLocalizer? _unlockLevelText;
    [Stored(Optional = true)] Animator? _animator;

    /// <summary>Calls the player to the seat.</summary>
    [Stored(Optional = true)] SceneObject? _vfxHolder;

    IDataContextProvider? _provider;
    LockState _lockState;

    public HubEvent<CrewTileHandler> CrewTileSelectedEvent;

    public Officer? OfficerAssigned { get; private set; }
    public int Index { get; private set; }

    /// <summary>0 for a seat that never opens.</summary>
    public int LockLevel { get; private set; }
    public bool IsLocked => _lockState != LockState.Unlocked;

    protected override void OnEnabled() => OnClick(_button, HandleOnClick);

    public void Setup(int index, IDataContextProvider provider) => (Index, _provider) = (index, provider);

    public void SetLockedState(LockState state, int level)
    {
        (_lockState, LockLevel) = (state, level);
        if (state == LockState.LockedByLevel && _unlockLevelText != null)
            _unlockLevelText.SetTextParameters(level);
        ShowAs(state);
    }

    /// <summary>Seats an officer, also where a ship no longer opens the seat.</summary>
    /// <param name="officer">Null empties the seat.</param>
    public void SetOfficer(Officer? officer)
    {
        if (OfficerAssigned != null && !ReferenceEquals(officer, OfficerAssigned))
            TileAnimator.SetTriggerSafe(Refresh);
        OfficerAssigned = officer;
        _officerAssignmentTile.Present(_provider, officer);
        if (IsLocked)
            ShowAs(officer == null ? _lockState : LockState.Unlocked);
        if (officer != null)
            TileAnimator.SetBoolSafe(ShipSmall, IsLocked);
    }

    public void ReleaseDataContext() => _officerAssignmentTile.Drop();

    public void SetSelectedState(bool selected) => _animator.SetBoolSafe(IsHighlighted, selected);

    /// <summary>Whether this is where the chosen officer would go.</summary>
    public void SetCalledOut(bool isCalled)
    {
        if (_vfxHolder != null)
            _vfxHolder.SetActive(isCalled);
    }

    public void ForceSelectedAnimationState(bool selected)
    {
        _officerAssignmentTile.ForceSelectedAnimationState(selected);
        if (selected)
            GameEvents.OFFICERMANAGEMENT_SELECT_OFFICER.Post();
    }

    public void StartUnlockFX() => _animator.SetTriggerSafe(Unlock);

    Animator? TileAnimator => _officerAssignmentTile.Animator;

    void ShowAs(LockState state)
    {
        Show(_lockedObject, LockState.LockedByLevel);
        Show(_notUnlockableObject, LockState.LockedForever);
        Show(_officerObject, LockState.Unlocked);
        _button.Interactable = state != LockState.LockedForever;

        void Show(SceneObject? part, LockState when)
        {
            if (part != null)
                part.SetActive(state == when);
        }
    }

    void HandleOnClick() => CrewTileSelectedEvent.Raise(this);
}
