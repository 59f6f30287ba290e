namespace Vantro.Client.Animation;

/// <summary>A layer of an animator, looked up once.</summary>
public struct AnimatorLayerInfo
{
    int _index;

    public AnimatorLayerInfo(Animator? animator, string layerName, bool rebindAnimator)
    {
        LayerName = layerName;
        LayerNameHash = NameHash.Of(layerName);
        _index = -1;
        Rebind(animator, rebindAnimator);
    }

    public string LayerName { get; }

    /// <summary>Zero in a value that was never made.</summary>
    public int LayerNameHash { get; }
    public readonly int Index => LayerNameHash == 0 ? -1 : _index;
    public readonly bool IsPresent => Index >= 0;

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        if (animator == null)
        {
            _index = -1;
            return;
        }

        if (!animator.IsInitialised)
        {
            if (!rebindAnimator)
                return;
            animator.RebindWrapper();
        }

        _index = animator.LayerIndex(LayerName);
    }
}
