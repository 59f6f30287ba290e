using Flags = Vantro.Orvex.Leaderboards.LeaderboardContext.DirtyFlagsConsts;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Says so when no member has given anything yet; the rows are shown by the ranking itself.</summary>
public class ContributionLeaderboardViewController : ViewController<LeaderboardContext>
{
    static readonly int HasItemsHash = NameHash.Of("HasItems");
    static readonly int UnreachableHash = NameHash.Of("Unreachable");

    [Stored] Animator _animator;

    protected override void OnDidBindCanvasContext()
    {
        m_context.DirtyFlagsObservable.Subscribe(HandleReactive, Flags.PARTICIPANT_LIST | Flags.LOADING_STATE);
        HandleReactive(Flags.Everything);
    }

    protected override void OnAboutToReleaseCanvasContext() => m_context.DirtyFlagsObservable.Unsubscribe(HandleReactive);

    void HandleReactive(int flags)
    {
        _animator.SetBoolSafe(HasItemsHash, !m_context.IsEmpty || m_context.IsUnreachable);
        _animator.SetBoolSafe(UnreachableHash, m_context is { IsEmpty: true, IsUnreachable: true });
    }
}
