using System.Linq;

namespace Vantro.Client.Animation;

/// <summary>A parameter of an animator, looked up once.</summary>
public struct AnimatorParameterInfo
{
    AnimatorParameter? _parameter;

    /// <summary>Without an animator it isn't present until <see cref="Rebind"/> has found it.</summary>
    public AnimatorParameterInfo(string parameterName) => ParameterNameHash = NameHash.Of(parameterName);

    public AnimatorParameterInfo(Animator? animator, string parameterName, bool rebindAnimator = false)
        : this(animator, NameHash.Of(parameterName), rebindAnimator)
    {
    }

    public AnimatorParameterInfo(Animator? animator, int parameterHash, bool rebindAnimator = false)
    {
        ParameterNameHash = parameterHash;
        Rebind(animator, rebindAnimator);
    }

    public int ParameterNameHash { get; }
    public readonly bool IsPresent => _parameter != null;
    public readonly AnimatorParameterKind Type => _parameter?.Kind ?? AnimatorParameterKind.None;

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        if (animator == null)
        {
            _parameter = null;
            return;
        }

        if (!animator.IsInitialised)
        {
            if (!rebindAnimator)
                return;
            animator.RebindWrapper();
        }

        var hash = ParameterNameHash;
        _parameter = animator.Parameters.FirstOrDefault(parameter => parameter.Hash == hash) ?? _parameter;
    }
}
