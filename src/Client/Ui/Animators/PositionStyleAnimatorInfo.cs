/*
 * Holds an animator's integer parameter for an element's position, looked up once and moved to
 * another animator by Rebind.
 */
namespace Vantro.Client.UI;

/// <summary>Draws an element by its place among others.</summary>
public struct PositionStyleAnimatorInfo
{
    AnimatorBinding _binding;
    AnimatorParameterInfo _parameter;

    public PositionStyleAnimatorInfo(Animator? animator)
    {
        _binding = new AnimatorBinding(animator, null);
        _parameter = _binding.Find("PositionStyle", rebindAnimator: true);
    }

    public int PositionStyle
    {
        readonly get => _binding.Get(_parameter, 0);
        set => _binding.Animator.SetParameter(_parameter, value);
    }

    public bool TrySetAnimatorPositionValue(int value)
    {
        // The plain setter makes neither of these checks. The result tells a caller whether the
        // value was passed on, so that it can try again once the animator is initialised.
        if (!_parameter.IsPresent || !_binding.Animator.IsInitialised)
            return false;

        PositionStyle = value;
        return true;
    }

    public void Rebind(Animator? animator)
    {
        _binding.Rebind(animator, false);
        _parameter.Rebind(animator, false);
    }
}
