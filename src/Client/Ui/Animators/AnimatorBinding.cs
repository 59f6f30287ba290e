using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.UI;

/// <summary>
/// The part that all records of animator parameters share: their animator, perhaps a layer of it, and the names that a
/// custom id puts a prefix to. What the animator lacks is skipped without a word.
/// </summary>
struct AnimatorBinding
{
    public const string CustomIdFormat = "{0}.{1}";

    AnimatorLayerInfo _layer;

    public AnimatorBinding(Animator? animator, string? layerName, string customId = "")
    {
        Animator = animator;
        CustomId = customId;
        _layer = layerName == null ? default : new AnimatorLayerInfo(animator, Named(customId, layerName), true);
    }

    /// <summary>Whoever finds a layer or a parameter present has one.</summary>
    [AllowNull] public Animator Animator { get; private set; }
    public string CustomId { get; }
    public readonly int LayerIndex => _layer.Index;
    public readonly bool HasLayer => _layer.IsPresent;

    public readonly float Weight
    {
        get => HasLayer ? Animator.GetLayerWeight(LayerIndex) : 0;
        set
        {
            if (HasLayer)
                Animator.SetLayerWeightWrapper(LayerIndex, value);
        }
    }

    public readonly AnimatorParameterInfo Find(string parameterName, bool rebindAnimator = false) =>
        new(Animator, Named(CustomId, parameterName), rebindAnimator);

    public readonly int Get(AnimatorParameterInfo parameter, int missing) =>
        parameter.IsPresent ? Animator.GetInteger(parameter.ParameterNameHash) : missing;

    public readonly float GetFloat(AnimatorParameterInfo parameter) =>
        parameter.IsPresent ? Animator.GetFloat(parameter.ParameterNameHash) : 0;

    public readonly bool Get(AnimatorParameterInfo parameter) => parameter.IsPresent && Animator.GetBool(parameter.ParameterNameHash);

    /// <summary>False without such a trigger.</summary>
    public readonly bool Trigger(AnimatorParameterInfo parameter)
    {
        if (parameter.IsPresent)
            Animator.SetTriggerWrapper(parameter.ParameterNameHash);
        return parameter.IsPresent;
    }

    public readonly bool TryGetState(ref AnimatorStateInfo stateInfo, bool next = false)
    {
        stateInfo = !HasLayer ? default : next ? Animator.GetNextState(LayerIndex) : Animator.GetCurrentState(LayerIndex);
        return HasLayer;
    }

    /// <summary>Look the parameters up anew after it.</summary>
    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        Animator = animator;
        _layer.Rebind(animator, rebindAnimator);
    }

    static string Named(string customId, string name) => string.IsNullOrEmpty(customId) ? name : string.Format(CustomIdFormat, customId, name);
}
