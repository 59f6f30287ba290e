using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>
/// Shows and hides through the visibility layer of an animator, and says from the animator's progress how far that is.
/// It changes while it is used: keep it in a field that isn't read-only.
/// </summary>
public struct VisibilityAnimatorInfo
{
    public const string CustomIdFormat = "{0}.{1}";
    public const string VisibilityLayerName = "Visibility";
    public const string ShowSpeedName = "ShowSpeed";
    public const string HideSpeedName = "HideSpeed";
    public const string ShowTriggerName = "ShowTrigger";
    public const string HideTriggerName = "HideTrigger";
    public const string EntryPointName = "EntryPoint";
    public const string ExitPointName = "ExitPoint";
    public const string InstantBoolName = "Instant";
    public const string VisibilityStateName = "VisibilityState";

    public static readonly int VisibleStateHash = NameHash.Of("Visible");
    public static readonly int HiddenStateHash = NameHash.Of("Hidden");
    public static readonly int ShowStateHash = NameHash.Of("Show");
    public static readonly int HideStateHash = NameHash.Of("Hide");
    public static readonly int ShowSpeedHash = NameHash.Of(ShowSpeedName);
    public static readonly int HideSpeedHash = NameHash.Of(HideSpeedName);
    public static readonly int ShowTriggerHash = NameHash.Of(ShowTriggerName);
    public static readonly int HideTriggerHash = NameHash.Of(HideTriggerName);
    public static readonly int EntryPointHash = NameHash.Of(EntryPointName);
    public static readonly int ExitPointHash = NameHash.Of(ExitPointName);
    public static readonly int InstantBoolHash = NameHash.Of(InstantBoolName);
    public static readonly int VisibilityStateHash = NameHash.Of(VisibilityStateName);

    // Whoever finds a layer or a parameter present has one.
    [AllowNull] Animator _animator;
    int _lastStateHash;
    AnimatorLayerInfo _animatorLayerInfo;
    AnimatorParameterInfo _showSpeedParameter;
    AnimatorParameterInfo _hideSpeedParameter;
    AnimatorParameterInfo _showTriggerParameter;
    AnimatorParameterInfo _hideTriggerParameter;
    AnimatorParameterInfo _entryPointParameter;
    AnimatorParameterInfo _exitPointParameter;
    AnimatorParameterInfo _instantBoolParameter;
    AnimatorParameterInfo _visibilityStateParameter;
    VisibilityState _targetState;

    public VisibilityAnimatorInfo(Animator? animator) : this(animator, "")
    {
    }

    /// <param name="customId">Stands before all names, for animators with several such layers.</param>
    public VisibilityAnimatorInfo(Animator? animator, string customId)
    {
        _animator = animator;
        _lastStateHash = 0;
        _targetState = VisibilityState.Unknown;
        _animatorLayerInfo = new AnimatorLayerInfo(animator, Named(VisibilityLayerName), true);
        _showSpeedParameter = Find(ShowSpeedName, ShowSpeedHash);
        _hideSpeedParameter = Find(HideSpeedName, HideSpeedHash);
        _showTriggerParameter = Find(ShowTriggerName, ShowTriggerHash);
        _hideTriggerParameter = Find(HideTriggerName, HideTriggerHash);
        _entryPointParameter = Find(EntryPointName, EntryPointHash);
        _exitPointParameter = Find(ExitPointName, ExitPointHash);
        _instantBoolParameter = Find(InstantBoolName, InstantBoolHash);
        _visibilityStateParameter = Find(VisibilityStateName, VisibilityStateHash);

        string Named(string name) => string.IsNullOrEmpty(customId) ? name : string.Format(CustomIdFormat, customId, name);

        AnimatorParameterInfo Find(string name, int hash) =>
            new(animator, string.IsNullOrEmpty(customId) ? hash : NameHash.Of(Named(name)));
    }

    public readonly int LayerIndex => _animatorLayerInfo.Index;
    public readonly int LastStateHash => _lastStateHash;

    /// <summary>What the last trigger aims at.</summary>
    public VisibilityState TargetState
    {
        readonly get => _targetState;
        set => _targetState = value;
    }

    /// <summary>Writing either value switches the layer on and aims at nothing.</summary>
    public bool Enabled
    {
        readonly get => LayerIndex == 0 || Weight > 0;
        set
        {
            Weight = 1;
            _targetState = VisibilityState.Unknown;
        }
    }

    /// <summary>The base layer's can't be written.</summary>
    public float Weight
    {
        readonly get => LayerIndex < 0 ? 0 : _animator.GetLayerWeight(LayerIndex);
        set
        {
            if (LayerIndex > 0)
                _animator.SetLayerWeightWrapper(LayerIndex, value);
        }
    }

    public float ShowSpeed
    {
        readonly get => _showSpeedParameter.IsPresent ? _animator.GetFloat(_showSpeedParameter.ParameterNameHash) : 1;
        set => _animator.SetParameter(_showSpeedParameter, value);
    }

    public float HideSpeed
    {
        readonly get => _hideSpeedParameter.IsPresent ? _animator.GetFloat(_hideSpeedParameter.ParameterNameHash) : 1;
        set => _animator.SetParameter(_hideSpeedParameter, value);
    }

    public int EntryPoint
    {
        readonly get => _entryPointParameter.IsPresent ? _animator.GetInteger(_entryPointParameter.ParameterNameHash) : 0;
        set => _animator.SetParameter(_entryPointParameter, value);
    }

    public int ExitPoint
    {
        readonly get => _exitPointParameter.IsPresent ? _animator.GetInteger(_exitPointParameter.ParameterNameHash) : 0;
        set => _animator.SetParameter(_exitPointParameter, value);
    }

    public bool Instant
    {
        readonly get => _instantBoolParameter.IsPresent && _animator.GetBool(_instantBoolParameter.ParameterNameHash);
        set => _animator.SetParameter(_instantBoolParameter, value);
    }

    public VisibilityState State
    {
        get
        {
            if (_visibilityStateParameter.IsPresent)
                return (VisibilityState)_animator.GetInteger(_visibilityStateParameter.ParameterNameHash);

            var state = VisibilityState.Unknown;
            EvaluateState(ref state);
            return state;
        }
    }

    /// <summary>False for an animator that can neither show nor hide.</summary>
    public bool TriggerShow() => Trigger(VisibilityState.Visible, _showTriggerParameter, _hideTriggerParameter);

    /// <inheritdoc cref="TriggerShow"/>
    public bool TriggerHide() => Trigger(VisibilityState.Hidden, _hideTriggerParameter, _showTriggerParameter);

    /// <summary>Takes back a show on which the animator hasn't entered yet.</summary>
    public readonly void ForgetShow()
    {
        if (_showTriggerParameter.IsPresent)
            _animator.ResetTriggerWrapper(_showTriggerParameter.ParameterNameHash);
    }

    public readonly bool TryGetCurrentStateInfo(ref AnimatorStateInfo stateInfo)
    {
        stateInfo = LayerIndex < 0 ? default : _animator.GetCurrentState(LayerIndex);
        return LayerIndex >= 0;
    }

    public readonly bool TryGetNextStateInfo(ref AnimatorStateInfo stateInfo)
    {
        stateInfo = LayerIndex < 0 ? default : _animator.GetNextState(LayerIndex);
        return LayerIndex >= 0;
    }

    /// <summary>Whether it is there, by name or tag.</summary>
    public readonly bool IsInState(ref AnimatorStateInfo stateInfo, int state) => stateInfo.NameHash == state || stateInfo.TagHash == state;

    /// <summary>
    /// True when the animator came to another state on the way to the target. A state that leads elsewhere is left for
    /// later, when the target may allow it.
    /// </summary>
    public bool EvaluateState(ref VisibilityState state)
    {
        var current = default(AnimatorStateInfo);
        var changed = false;
        if (TryGetCurrentStateInfo(ref current) && current.NameHash != _lastStateHash)
        {
            var reached = Match(ref current, state);
            if (reached != VisibilityState.Unknown)
            {
                var towards = reached is VisibilityState.Show or VisibilityState.Visible ? VisibilityState.Visible : VisibilityState.Hidden;
                if (_targetState != VisibilityState.Unknown && _targetState != towards)
                    return false;

                state = reached;
                changed = true;
            }
        }

        _lastStateHash = current.NameHash;
        if (_visibilityStateParameter.IsPresent)
            _animator.SetInteger(_visibilityStateParameter.ParameterNameHash, (int)state);
        return changed;
    }

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        _animator = animator;
        _animatorLayerInfo.Rebind(animator, rebindAnimator);
        _showSpeedParameter.Rebind(animator, rebindAnimator);
        _hideSpeedParameter.Rebind(animator, rebindAnimator);
        _showTriggerParameter.Rebind(animator, rebindAnimator);
        _hideTriggerParameter.Rebind(animator, rebindAnimator);
        _entryPointParameter.Rebind(animator, rebindAnimator);
        _exitPointParameter.Rebind(animator, rebindAnimator);
        _instantBoolParameter.Rebind(animator, rebindAnimator);
        _visibilityStateParameter.Rebind(animator, rebindAnimator);
    }

    public void Release() => Rebind(null, false);

    bool Trigger(VisibilityState target, AnimatorParameterInfo wanted, AnimatorParameterInfo opposite)
    {
        if (!wanted.IsPresent && !opposite.IsPresent)
            return false;

        _targetState = target;
        if (opposite.IsPresent)
            _animator.ResetTriggerWrapper(opposite.ParameterNameHash);
        if (wanted.IsPresent)
            _animator.SetTriggerWrapper(wanted.ParameterNameHash);
        return true;
    }

    readonly VisibilityState Match(ref AnimatorStateInfo current, VisibilityState state)
    {
        if (IsInState(ref current, ShowStateHash))
            return VisibilityState.Show;
        if (IsInState(ref current, HideStateHash))
            return VisibilityState.Hide;
        if (state != VisibilityState.Visible && IsInState(ref current, VisibleStateHash))
            return VisibilityState.Visible;
        return state != VisibilityState.Hidden && IsInState(ref current, HiddenStateHash) ? VisibilityState.Hidden : VisibilityState.Unknown;
    }
}
