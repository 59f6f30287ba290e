/*
 * Drives the loading layer of an animator. The layer's weight decides whether it shows, and an
 * integer parameter tells how the loading stands. The two are independent: writing Status leaves
 * the weight alone, so a caller sets Enabled as well.
 */
namespace Vantro.Client.UI;

/// <summary>Shows that something is being loaded, and how that ended.</summary>
public struct LoadingAnimatorBlackboard
{
    public const string LoadingLayerName = "Loading";
    public const string StatusParameterName = "LoadingStatus";

    public static readonly int StatusParamHash = NameHash.Of(StatusParameterName);

    AnimatorBinding _binding;
    AnimatorParameterInfo _statusIntParameter;

    public LoadingAnimatorBlackboard(Animator? animator, string customId = "")
    {
        _binding = new AnimatorBinding(animator, LoadingLayerName, customId);
        _statusIntParameter = _binding.Find(StatusParameterName);
    }

    public readonly int LayerIndex => _binding.LayerIndex;

    public bool Enabled
    {
        // A weight partway through a fade, such as 0.3, already counts as enabled, whereas the
        // setter writes exactly 0 or 1.
        readonly get => Weight > 0;
        set => Weight = value ? 1 : 0;
    }

    public float Weight
    {
        readonly get => _binding.Weight;
        set => _binding.Weight = value;
    }

    public LoadingAnimatorStatus Status
    {
        readonly get => (LoadingAnimatorStatus)_binding.Get(_statusIntParameter, (int)LoadingAnimatorStatus.Unknown);
        set => _binding.Animator.SetParameter(_statusIntParameter, (int)value);
    }

    public readonly bool TryGetCurrentStateInfo(ref AnimatorStateInfo stateInfo) => _binding.TryGetState(ref stateInfo);
    public readonly bool TryGetNextStateInfo(ref AnimatorStateInfo stateInfo) => _binding.TryGetState(ref stateInfo, next: true);

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        _binding.Rebind(animator, rebindAnimator);
        // The caller's flag goes to the binding alone; the lookup is given false whatever the
        // caller asked.
        _statusIntParameter.Rebind(animator, false);
    }

    public void Release() => Rebind(null, false);
}
