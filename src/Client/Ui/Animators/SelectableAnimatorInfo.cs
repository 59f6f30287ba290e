/*
 * Holds an animator's boolean parameter for being selected, looked up once and moved to another
 * animator by Rebind.
 */
namespace Vantro.Client.UI;

/// <summary>Shows that an element is the chosen one.</summary>
public struct SelectableAnimatorInfo
{
    AnimatorBinding _binding;
    AnimatorParameterInfo _parameter;

    public SelectableAnimatorInfo(Animator? animator)
    {
        _binding = new AnimatorBinding(animator, null);
        _parameter = _binding.Find("Selected", rebindAnimator: true);
    }

    public bool Selected
    {
        readonly get => _binding.Get(_parameter);
        set => _binding.Animator.SetParameter(_parameter, value);
    }

    public bool TrySetAnimatorSelectedState(bool value)
    {
        // Selected itself writes without these checks. False means that nothing was written, so a
        // caller that needs the state shown has to call again later.
        if (!_parameter.IsPresent || !_binding.Animator.IsInitialised)
            return false;

        Selected = value;
        return true;
    }

    public void Rebind(Animator? animator)
    {
        _binding.Rebind(animator, false);
        _parameter.Rebind(animator, false);
    }
}
