namespace Vantro.Orvex.Tournaments;

/// <summary>The whole ranking of an event: its best, or the members of the player's alliance.</summary>
public class TournamentLeaderboardViewController : ViewController<LeaderboardContext>
{
    static readonly int _errorMessageVisibleParameter = NameHash.Of("ErrorMessageVisible");
    static readonly int _unreachableParameter = NameHash.Of("Unreachable");
    static readonly int _withoutAllianceParameter = NameHash.Of("WithoutAlliance");

    [Stored] Animator _animator;
    [Stored] Dropdown _dropdown;

    /// <summary>The best, then the members.</summary>
    [Stored] GenericButtonContext[] _dropdownChoices = [];

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, HandleReactive);
        var choice = m_context.ActiveRankList == ParticipantList.AllianceMember ? 1 : 0;
        _dropdown.SetOptions(_dropdownChoices, choice);
        _dropdown.SetTitle(_dropdownChoices[choice].MainTextContext);
        Hear(ref _dropdown.OnSelectedOptionChangeEvent, OnSelectedOptionChangeEventHandler);
        HandleReactive(0);
    }

    void HandleReactive(int flags)
    {
        var isWithoutAlliance = m_context.ActiveRankList == ParticipantList.AllianceMember && !LocalPlayer.HasAlliance;
        _animator.SetBoolSafe(_withoutAllianceParameter, isWithoutAlliance);
        _animator.SetBoolSafe(_errorMessageVisibleParameter, !isWithoutAlliance && m_context is { IsEmpty: true, IsUnreachable: false });
        _animator.SetBoolSafe(_unreachableParameter, !isWithoutAlliance && m_context is { IsEmpty: true, IsUnreachable: true });
    }

    void OnSelectedOptionChangeEventHandler(int newIndex, int oldIndex)
    {
        if (newIndex < 0)
            return;
        _dropdown.SetTitle(_dropdownChoices[newIndex].MainTextContext);
        m_context.ActiveRankList = newIndex == 0 ? ParticipantList.TopRanks : ParticipantList.AllianceMember;
    }
}
