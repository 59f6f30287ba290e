using static Vantro.Orvex.Minigames.WeaponSettings;
using WeaponType = Vantro.Orvex.Minigames.WeaponSettings.WeaponType;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>One of the player's two weapons, and its button. A second press fires it, when the dial is open.</summary>
public class Weapon : Behaviour
{
    public enum WeaponSelectionState
    {
        Selected, Deselected
    }

    public enum WeaponState
    {
        Available, OnCooldown,

        /// <summary>The weapon can't be used in the whole stage.</summary>
        Unavailable
    }

    [Stored] WeaponType _type;
    [Stored] Button _weaponButton;
    [Stored] CooldownTimer _weaponCooldownTimer;

    // How it looks: ready, or resting and locked; and the frames around it
    [Stored] SceneObject _defaultState;
    [Stored] SceneObject _disabledState;
    [Stored] SceneObject _selectedOverlayDefault;
    [Stored] SceneObject _selectedOverlayCooldown;
    [Stored] SceneObject _radialSelectedOverlay;
    [Stored] SceneObject _radialDeselectedOverlay;
    [Stored] SceneObject _timerLabel;
    [Stored] SceneObject _lockedContainer;

    /// <summary>What the gun is good at. While it is locked, the container says instead when it can be had.</summary>
    [Stored] SceneObject _usualWords;

    WeaponSettings? _settings;
    bool _locked;

    public WeaponType Type => _type;
    public float Damage { get; private set; }
    public WeaponSelectionState SelectionState { get; private set; } = WeaponSelectionState.Deselected;
    public WeaponState State { get; private set; }
    public CooldownTimer WeaponCooldownTimer => _weaponCooldownTimer;
    static GameManager Game => GameManager.Instance;

    protected override void OnCreated()
    {
        SetSelection(_type == WeaponType.Light ? WeaponSelectionState.Selected : WeaponSelectionState.Deselected);
        SetAvailability();
    }

    protected override void OnStarted() => _weaponButton.Clicked.Add(OnWeaponSelected);
    protected override void OnDestroyed() => _weaponButton.Clicked.Remove(OnWeaponSelected);

    public bool IsWeaponSelected() => SelectionState == WeaponSelectionState.Selected;
    public static bool IsTargetSelected() => Game.AimTargetsController != null && Game.AimTargetsController.IsTargetSelected();
    public bool IsWeaponOnCooldown() => _weaponCooldownTimer.OnCooldown;
    public bool CanExecuteAttack() => IsWeaponSelected() && IsTargetSelected() && !IsWeaponOnCooldown();
    public bool IsWeaponSelectable() => State != WeaponState.Unavailable && !IsWeaponSelected();
    public float GetDamageMultiplier(AttackPrecision precision) => _settings?.GetDamageMultiplier(precision) ?? 0;

    public void Initialize(WeaponSettings settings)
    {
        (_settings, Damage) = (settings, settings.Damage);
        _weaponCooldownTimer.Initialize(settings.Cooldown);
        if (!settings.StartOnCooldown || _locked)
            return;
        SetOnCooldown();
        SetWeaponState(WeaponState.OnCooldown);
        SetSelection(_type == WeaponType.Light ? WeaponSelectionState.Selected : WeaponSelectionState.Deselected);
    }

    /// <summary>The stage that is about to begin may lock the heavy one.</summary>
    public void SetAvailability()
    {
        _locked = _type == WeaponType.Heavy && MinigamesManager.Instance.StageLoader.CurrentLoadedStage is { GameSettings.HeavyWeaponLocked: true };
        SetWeaponState(_locked ? WeaponState.Unavailable : WeaponState.Available);
        _lockedContainer.SetActive(_locked);
        _usualWords.SetActive(!_locked);
    }

    public void SetSelection(WeaponSelectionState state)
    {
        SelectionState = state;
        var (isSelected, isResting) = (state == WeaponSelectionState.Selected, State == WeaponState.OnCooldown);
        _selectedOverlayDefault.SetActive(isSelected && !isResting);
        _selectedOverlayCooldown.SetActive(isSelected && isResting);
        _radialSelectedOverlay.SetActive(isSelected && isResting);
        _radialDeselectedOverlay.SetActive(!isSelected && isResting);
    }

    public void SetWeaponState(WeaponState state)
    {
        State = state;
        if (state == WeaponState.Unavailable)
        {
            SetDisabled();
            SetInteractable(false);
            return;
        }

        _defaultState.SetActive(state == WeaponState.Available);
        _disabledState.SetActive(state == WeaponState.OnCooldown);
        _timerLabel.SetActive(state == WeaponState.OnCooldown);
        SetInteractable(true);
    }

    public void SetDisabled()
    {
        foreach (var look in new[] { _defaultState, _timerLabel, _selectedOverlayDefault, _selectedOverlayCooldown, _radialSelectedOverlay, _radialDeselectedOverlay })
            look.SetActive(false);
        _disabledState.SetActive(true);
    }

    /// <summary>Looks like what its timer says.</summary>
    public void ResetSelection()
    {
        if (_locked)
            return;
        SetWeaponState(IsWeaponOnCooldown() ? WeaponState.OnCooldown : WeaponState.Available);
        SetSelection(SelectionState);
    }

    public void DeselectWeapon() => SetSelection(WeaponSelectionState.Deselected);
    public void SetOnCooldown() => _weaponCooldownTimer.SetOnCooldown();
    public void SetInteractable(bool interactable) => _weaponButton.Interactable = interactable;

    public void OnWeaponSelected()
    {
        if (!Game.IsPlaying())
            return;

        if (CanExecuteAttack())
        {
            OnAttackDone();
        }
        else if (State == WeaponState.Unavailable || IsWeaponSelected())
        {
            MinigameEvents.TriggerWeaponAlreadySelected(this);
        }
        else
        {
            SetSelection(WeaponSelectionState.Selected);
            MinigameEvents.TriggerWeaponSelected(this);
        }
    }

    public static void OnAttackDone() => Game.QteController.ExecuteAttack();
}
