/*
 * Drives one target's button, mark, health bar and alert from two states, visibility and
 * selection. A click selects the target and raises an event, by which AimTargetsController
 * deselects the others. When a hit begins, the controller calls OnTargetHitStarted, and when the
 * fire ends, DamageTarget. The end of the health bar's animation then raises
 * TargetHitFinishedEvent, whereupon the controller has the target destroy itself if no health is
 * left. SetTargetState doesn't protect the Destroyed state, so the methods that bring a target
 * back check for it first.
 */
using System.Collections;
using System.Numerics;
using Vantro.Orvex.Minigames.Game.Utils;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>A part of the enemy that the player can aim at: a mark over the place, and what is left of the part.</summary>
public class AimTarget : Behaviour
{
    /// <summary>
    /// The button works only in VisibleAndActive and VisibleAndInactive; SetTargetState turns it
    /// off in the others.
    /// </summary>
    public enum VisibilityState
    {
        VisibleAndActive,

        /// <summary>The target is being hit.</summary>
        VisibleAndActiveAndDisabled,

        /// <summary>Dim: the weapon rests.</summary>
        VisibleAndInactive,
        VisibleAndDisabled, Hidden,

        /// <summary>The target doesn't come back.</summary>
        Destroyed
    }

    public enum SelectState
    {
        Selected, Deselected
    }

    const float ActiveFadeAmount = 1;
    const float FadeTime = 0.5f;

    // The mark calls now and then while it can be hit. In seconds
    const float AlertPause = 2;
    const float PunchScaleDuration = 2.5f;
    const float Elasticity = 0.2f;
    const float ColorScaleDuration = 1.25f;
    const int Vibrations = 3;

    static readonly Vector3 PunchScaleVector = new(0.5f, 0.5f, 0.5f);
    static readonly Color AlertColor = new(1, 0.25f, 0.2f);

    [Stored] int _id;
    [Stored] WorldPositionCanvasElement _worldPosition;
    [Stored] SceneObject _selectedFrame;
    [Stored] SceneObject _disabledState;
    [Stored] SceneObject _visibleState;
    [Stored] CanvasGroup _visibleGroup;
    [Stored] Button _button;
    [Stored] float _inactiveFadeAmount = 0.45f;
    [Stored] CanvasGroup _disabledText;
    [Stored] Graphic _outerRing;
    [Stored] CanvasGroup _healthBarGroup;
    [Stored] HealthBarEffect _healthBar;

    /// <summary>Tells that it shields the others.</summary>
    [Stored] SceneObject _defenseSign;

    /// <summary>
    /// The scale before any alert, to which StopAlert returns.
    /// </summary>
    Vector3 _initialScale = Vector3.One;
    Sequence? _alert;
    /// <summary>
    /// The wait that ends in the target's return during a hit. Null when none is running.
    /// </summary>
    Routine? _showing;

    public int Id => _id;
    public float Hp { get; private set; }

    /// <summary>What every hit on the ship loses while this part stands.</summary>
    public float Defense { get; private set; }
    public VisibilityState Visibility { get; private set; } = VisibilityState.Hidden;
    /// <summary>
    /// A selected target can't be selected again until something deselects it.
    /// </summary>
    public SelectState SelectionState { get; private set; } = SelectState.Deselected;

    /// <summary>Shots are under way.</summary>
    public bool WaitForFireEnd { get; set; }

    static WeaponsController Weapons => Game.WeaponsController;
    static GameManager Game => GameManager.Instance;

    protected override void OnCreated()
    {
        // Must be read before the first alert, which changes this scale.
        _initialScale = _visibleState.Transform.LocalScale;
        _selectedFrame.SetActive(false);
        SetTargetState(VisibilityState.Hidden);
    }

    protected override void OnStarted() => _button.Clicked.Add(OnClicked);

    protected override void OnDestroyed()
    {
        StopAlert();
        _button.Clicked.Remove(OnClicked);
    }

    /// <summary>Where shots go.</summary>
    public Transform GetWorldPosition() => _worldPosition.GetTargetTransform();
    public bool IsTargetDestroyed() => Visibility == VisibilityState.Destroyed;
    public bool IsHpZero() => Hp <= 0;
    /// <summary>
    /// The "or" belongs to the pattern, so the other two conditions hold for both visible states. A
    /// target can thus be chosen during a cooldown, but not twice, nor while shots are under way.
    /// </summary>
    public bool IsTargetSelectable() =>
        Visibility is VisibilityState.VisibleAndActive or VisibilityState.VisibleAndInactive && SelectionState == SelectState.Deselected && !WaitForFireEnd;

    public void Initialize(float hp, float defense)
    {
        (Hp, Defense) = (hp, defense);
        _healthBar.Initialize(hp);
        _defenseSign.SetActive(defense > 0);
        ResetToDefault();
    }

    public void ResetToDefault()
    {
        if (IsTargetDestroyed())
            return;
        // Deselecting hides only the frame, so the visibility has to be set separately.
        SetSelection(SelectState.Deselected);
        SetTargetState(Weapons.IsSelectedWeaponOnCooldown() ? VisibilityState.VisibleAndInactive : VisibilityState.VisibleAndActive);
    }

    public void DeselectTarget()
    {
        if (IsTargetDestroyed())
            return;
        SetSelection(SelectState.Deselected);
        SetTargetState(VisibilityState.VisibleAndInactive);
    }

    public void OnWeaponSelected(bool onCooldown)
    {
        if (IsTargetDestroyed())
            return;
        SetSelection(SelectState.Deselected);
        // A target that is being hit keeps its state, and its button stays off, when the player
        // changes weapons.
        if (Visibility != VisibilityState.VisibleAndActiveAndDisabled)
            SetTargetState(onCooldown ? VisibilityState.VisibleAndInactive : VisibilityState.VisibleAndActive);
    }

    public void Disable()
    {
        if (!IsTargetDestroyed())
            SetTargetState(VisibilityState.VisibleAndDisabled);
    }

    /// <summary>
    /// Deselecting leaves the visibility to the caller, whereas selecting sets it here: disabled
    /// with a frame during a cooldown, hidden when the weapon is ready.
    /// </summary>
    public void SetSelection(SelectState state)
    {
        SelectionState = state;
        if (state == SelectState.Deselected)
        {
            _selectedFrame.SetActive(false);
            return;
        }

        // Stopped here because neither state set below would stop it.
        StopAlert();
        var onCooldown = Weapons.IsSelectedWeaponOnCooldown();
        _selectedFrame.SetActive(onCooldown);
        MinigameEvents.TriggerAimTargetSelectedStateEnter(onCooldown);

        // The dial opens in its place.
        SetTargetState(onCooldown ? VisibilityState.VisibleAndDisabled : VisibilityState.Hidden);
    }

    public void SetTargetState(VisibilityState state)
    {
        // Set before all else: SetVisibility reads it, and the count sent with the destroyed event
        // must already include this target.
        Visibility = state;
        switch (state)
        {
            case VisibilityState.VisibleAndActive or VisibilityState.VisibleAndActiveAndDisabled or VisibilityState.VisibleAndInactive or VisibilityState.VisibleAndDisabled:
                SetVisibility(true, false);
                SetOpacity(state is VisibilityState.VisibleAndActive or VisibilityState.VisibleAndActiveAndDisabled);
                // The text is left alone in VisibleAndDisabled, since OnClicked decides whether it
                // shows there.
                if (state != VisibilityState.VisibleAndDisabled)
                    SetDisabledText(false);
                break;
            default:
                SetVisibility(false, true);
                break;
        }

        SetInteractable(state is VisibilityState.VisibleAndActive or VisibilityState.VisibleAndInactive);
        if (state == VisibilityState.VisibleAndActive)
            StartAlert();
        else if (state == VisibilityState.Destroyed)
            MinigameEvents.TriggerAimTargetDestroyed(0, _id, Game.AimTargetsController!.GetDestroyedTargetsCount());
    }

    public void SetOpacity(bool active)
    {
        var opacity = active ? ActiveFadeAmount : _inactiveFadeAmount;
        Fade(_visibleGroup, opacity);
        Fade(_healthBarGroup, opacity);
    }

    public void SetVisibility(bool visible, bool hidden)
    {
        _visibleState.SetActive(visible);
        // Shows only if both arguments are false and the target still stands. SetTargetState
        // always passes one of them as true.
        _disabledState.SetActive(!visible && !hidden && !IsTargetDestroyed());
        _healthBarGroup.SceneObject.SetActive(visible);
    }

    public void SetDisabledText(bool show) => Fade(_disabledText, show ? 1 : 0);
    public void SetInteractable(bool interactable) => _button.Interactable = interactable;

    /// <summary>Hides the target until the dial has closed.</summary>
    public void OnTargetHitStarted()
    {
        if (IsTargetDestroyed())
            return;
        // The hiding was done by SetSelection; this only starts the wait for the return.
        StopAlert();
        StopRoutine(_showing);
        _showing = StartRoutine(ShowSoon());
    }

    public void DamageTarget(float damage)
    {
        // May fall below zero, as 10 less 15 gives -5, which IsHpZero also counts as zero.
        // Destruction waits until the bar has finished its animation.
        Hp -= damage;
        _healthBar.Hit(Hp, OnDamageAnimationFinished);
    }

    public void OnTargetHitFinished()
    {
        if (IsHpZero())
            DestroyTarget();
    }

    public void DestroyTarget()
    {
        MinigameEvents.TriggerTargetDestroyed();
        SetTargetState(VisibilityState.Destroyed);
    }

    public void StartAlert()
    {
        StopAlert();
        _alert = Tweens.Sequence();
        _alert.Wait(AlertPause);
        _alert.Append(Tweens.PunchScale(_visibleState.Transform, PunchScaleVector, PunchScaleDuration, Vibrations, Elasticity));
        _alert.Join(Tweens.Tint(_outerRing, AlertColor, ColorScaleDuration));
        // Timed from the start of the sequence. The ring turns red from 2 to 3.25 seconds and
        // white again until 4.5, just when the punch ends.
        _alert.Insert(AlertPause + ColorScaleDuration, Tweens.Tint(_outerRing, Color.White, ColorScaleDuration));
        _alert.Repeat(-1);
    }

    public void StopAlert()
    {
        if (_alert == null)
            return;
        _alert.Kill();
        _alert = null;
        // Killing the sequence halfway would leave the mark swollen or tinted, so both are put
        // back.
        _visibleState.Transform.LocalScale = _initialScale;
        _outerRing.Color = Color.White;
    }

    static void Fade(CanvasGroup group, float opacity)
    {
        // An older fade is ended even if the opacity already fits, or it would go on to its own
        // goal.
        Tweens.Kill(group);
        if (group.Alpha != opacity)
            Tweens.Fade(group, opacity, FadeTime);
    }

    IEnumerator ShowSoon()
    {
        yield return Game.QteController.QTEWaitTime;
        _showing = null;
        // The target may have been destroyed during the wait, and must not reappear.
        if (!IsTargetDestroyed())
            SetTargetState(VisibilityState.VisibleAndActiveAndDisabled);
    }

    void OnDamageAnimationFinished()
    {
        // If the bar finishes before the wait does, the late return would undo the reset below.
        StopRoutine(_showing);
        _showing = null;
        // Goes before the reset: the controller uses this event to clear WaitForFireEnd and to
        // destroy a target without health, which ResetToDefault then leaves alone.
        MinigameEvents.TriggerTargetHitFinished(_id);
        ResetToDefault();
    }

    void OnClicked()
    {
        if (!Game.IsPlaying())
            return;
        if (IsTargetSelectable())
        {
            SetSelection(SelectState.Selected);
            MinigameEvents.TriggerAimTargetSelected((RectTransform)Transform, _id);
        }

        // Shows the text after a click during a cooldown, as selecting has just made the target
        // VisibleAndDisabled. Otherwise the text fades out.
        SetDisabledText(Visibility == VisibilityState.VisibleAndDisabled);
    }
}
