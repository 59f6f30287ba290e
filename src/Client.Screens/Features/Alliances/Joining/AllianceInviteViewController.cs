namespace Vantro.Orvex.Alliances;

/// <summary>The alliances that want the player.</summary>
public class AllianceInviteViewController : AlliancePage
{
    static readonly int HasInvites = NameHash.Of("HasInvites");

    [Stored] Animator _animator;
    [Stored] BaseListContainer _inviteScroller;

    protected override void Open()
    {
        m_context.DirtyFlagsObservable.Subscribe(OnInvitesChanged, AllianceSectionContext.DirtyFlagsConsts.INVITES);
        GenerateListContents();
    }

    protected override void Close()
    {
        m_context.DirtyFlagsObservable.Unsubscribe(OnInvitesChanged);
        _inviteScroller.ClearContents();
    }

    void OnInvitesChanged(int flags) => GenerateListContents();

    void GenerateListContents()
    {
        var invites = m_context.Invites ?? [];
        _inviteScroller.ClearAndGenerateContents(this, invites);
        // Whoever has just accepted one has none any more, and waits for the alliance to open.
        _animator.SetBoolSafe(HasInvites, invites.Count > 0 || LocalPlayer.HasAlliance);
    }
}
