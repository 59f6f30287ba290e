namespace Vantro.Orvex.Officers;

/// <summary>Another officer comes. The animator's "Wait" is true until they can be seen.</summary>
public class OfficerShowcaseSwap : DirectorCommandReceiver
{
    static readonly int Wait = NameHash.Of("Wait");

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => animator.SetBoolSafe(Wait, IsAwaited);

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer) => animator.SetBoolSafe(Wait, IsAwaited);

    bool IsAwaited => _director != null && _director.ActiveStoryboard != null && _director.ActiveStoryboard.IsLoading;
}
