namespace Vantro.Client.UI;

/// <summary>Shows that something is on its way, or that it failed.</summary>
public class LoadErrorIndicator : Behaviour
{
    static readonly int ErrorHash = NameHash.Of("Error");

    [Stored] Animator _animator;

    public void SetState(LoadErrorState state)
    {
        _animator.SetBoolWrapper(ErrorHash, state == LoadErrorState.Error);
    }
}
