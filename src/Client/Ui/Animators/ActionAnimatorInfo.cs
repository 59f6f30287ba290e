namespace Vantro.Client.UI;

/// <summary>Shows what can be done with a thing, and answers when the player tries.</summary>
public struct ActionAnimatorInfo
{
    public const string ActionLayerName = "Action";
    public const string StatusParameterName = "Action.Status";
    public const string InteractionFeedbackParameterName = "Action.Feedback";

    public static readonly int StatusParameterHash = NameHash.Of(StatusParameterName);
    public static readonly int InteractionFeedbackParameterHash = NameHash.Of(InteractionFeedbackParameterName);

    AnimatorBinding _binding;
    AnimatorParameterInfo _statusParameter;
    AnimatorParameterInfo _interactionFeedbackParameter;

    public ActionAnimatorInfo(Animator? animator, string customId = "")
    {
        _binding = new AnimatorBinding(animator, ActionLayerName, customId);
        _statusParameter = _binding.Find(StatusParameterName);
        _interactionFeedbackParameter = _binding.Find(InteractionFeedbackParameterName);
        SetLayerWeight = true;
    }

    /// <summary>Whether a new status switches the layer on.</summary>
    public bool SetLayerWeight { get; set; }

    public bool Enabled
    {
        readonly get => Weight > 0;
        set => Weight = value ? 1 : 0;
    }

    public float Weight
    {
        readonly get => _binding.Weight;
        set => _binding.Weight = value;
    }

    public bool TrySetStatus(int status)
    {
        if (!_statusParameter.IsPresent)
            return false;

        if (SetLayerWeight)
            Enabled = true;
        _binding.Animator.SetParameter(_statusParameter, status);
        return true;
    }

    public readonly bool TryActionFeedback() => _binding.Trigger(_interactionFeedbackParameter);

    public readonly bool TryGetCurrentStateInfo(ref AnimatorStateInfo stateInfo) => _binding.TryGetState(ref stateInfo);
    public readonly bool TryGetNextStateInfo(ref AnimatorStateInfo stateInfo) => _binding.TryGetState(ref stateInfo, next: true);

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        _binding.Rebind(animator, rebindAnimator);
        _statusParameter.Rebind(animator, false);
        _interactionFeedbackParameter.Rebind(animator, false);
    }

    public void Release() => Rebind(null, false);
}
