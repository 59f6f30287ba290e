/*
 * Plays a refresh animation on its own layer. TriggerRefresh turns the layer on, writes which
 * state to play and then fires the trigger. Nothing here turns the layer off again: the caller
 * follows the animation through the state queries, then sets Enabled to false and may reset the
 * state parameter.
 */
namespace Vantro.Client.UI;

/// <summary>Plays a short sign that something was redrawn, on a layer that is on only meanwhile.</summary>
public struct RefreshableAnimatorInfo
{
    public const string RefreshLayerName = "Refresh";
    public const string RefreshTriggerName = "RefreshTrigger";
    public const string RefreshStateName = "Refresh.State";
    public const string PlayStateName = "Play";
    public const string CustomIdFormat = AnimatorBinding.CustomIdFormat;

    public static readonly int RefreshTriggerHash = NameHash.Of(RefreshTriggerName);
    public static readonly int RefreshStateHash = NameHash.Of(RefreshStateName);
    public static readonly int PlayStateHash = NameHash.Of(PlayStateName);

    AnimatorBinding _binding;
    AnimatorParameterInfo _triggerParameter;
    AnimatorParameterInfo _stateParameter;

    public RefreshableAnimatorInfo(Animator? animator, string customId = "")
    {
        _binding = new AnimatorBinding(animator, RefreshLayerName, customId);
        _triggerParameter = _binding.Find(RefreshTriggerName);
        _stateParameter = _binding.Find(RefreshStateName);
        // A default struct doesn't run this constructor and so has false here, which makes the
        // Enabled setter do nothing.
        SetLayerWeight = true;
    }

    /// <summary>Whether it may switch the layer on and off.</summary>
    public bool SetLayerWeight { get; set; }

    public bool Enabled
    {
        readonly get => Weight > 0;
        set
        {
            // With SetLayerWeight false the request is dropped without a sign. Writing Weight
            // directly still works, as that setter doesn't look at the flag.
            if (SetLayerWeight)
                Weight = value ? 1 : 0;
        }
    }

    public float Weight
    {
        readonly get => _binding.Weight;
        set => _binding.Weight = value;
    }

    /// <summary>False for an animator without it.</summary>
    public bool TriggerRefresh(int state)
    {
        // This comes first so that an animator without the trigger keeps its layer weight and
        // state parameter unchanged.
        if (!_triggerParameter.IsPresent)
            return false;

        Enabled = true;
        // The state is written before the trigger fires, so that a transition started by the
        // trigger finds the new value and not the one from the last refresh.
        _binding.Animator.SetParameter(_stateParameter, state);
        return _binding.Trigger(_triggerParameter);
    }

    public readonly void ResetRefreshStateParameter() => _binding.Animator.SetParameter(_stateParameter, 0);

    public readonly bool TryGetCurrentStateInfo(ref AnimatorStateInfo stateInfo) => TryGetState(ref stateInfo, false);
    public readonly bool TryGetNextStateInfo(ref AnimatorStateInfo stateInfo) => TryGetState(ref stateInfo, true);

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        _binding.Rebind(animator, rebindAnimator);
        _triggerParameter.Rebind(animator, false);
        _stateParameter.Rebind(animator, false);
    }

    public void Release() => Rebind(null, false);

    readonly bool TryGetState(ref AnimatorStateInfo stateInfo, bool next)
    {
        // The state is asked for only with a layer present and the object active in the scene.
        // Otherwise the caller's struct is cleared, so it can't keep the state of an earlier
        // query.
        if (_binding.HasLayer && _binding.Animator.SceneObject.ActiveInHierarchy)
            return _binding.TryGetState(ref stateInfo, next);

        stateInfo = default;
        return false;
    }
}
