namespace Vantro.Orvex.Drevaner;

/// <summary>A seat for patrons: who is there, what they do, and what can be done with them.</summary>
public class DrevanerCrewTileHandler : Widget<CommanderTileContext>
{
    static readonly int s_isUnlocked = NameHash.Of("IsUnlocked");
    static readonly int s_canInvite = NameHash.Of("CanInvite");

    [Stored] public CrewTileHandler Tile;
    [Stored] CommanderSlotInfoPanelWidget _infoPanel;
    [Stored] Animator _animator;

    /// <summary>Who the patron is and what they do for all ships.</summary>
    [Stored] OfficerWidget _officer;

    public HubEvent<DrevanerCrewTileHandler> CrewTileSelectedEvent;
    public HubEvent<Officer?, EntitySlot?> CrewTileEmptied;
    public HubEvent<Officer?> CrewTileAssignedOfficerDetailsRequested;
    public HubEvent<Officer?> CrewTileAssignedOfficerSkillTreeRequested;
    public HubEvent<Officer?, EntitySlot?, DrevanerCrewTileHandler> CrewTileOfficerSlotted;

    public bool IsEmpty => m_context?.Officer == null;
    public bool IsInCooldown => m_context?.IsInCooldown == true;
    public bool IsLocked => m_context?.EntitySlot == null;

    /// <summary>Whether there is anybody who could come.</summary>
    public void SetCanInvite(bool canInvite) => _animator.SetBoolSafe(s_canInvite, canInvite);

    /// <summary>Shows that the picked patron would go here.</summary>
    public void SetSelectedState(bool isSelected) => Tile.SetSelectedState(isSelected);

    protected override void OnEnabled()
    {
        Hear(ref Tile.CrewTileSelectedEvent, HandleCrewTileSelected);
        Hear(ref _infoPanel.CommanderRemovedEvent, HandleCommanderRemoved);
        Hear(ref _infoPanel.CommanderDetailsRequestedEvent, HandleCommanderDetailsRequested);
        Hear(ref _infoPanel.CommanderSkillTreeRequestedEvent, HandleCommanderSkillTreeRequested);
        Hear(ref _infoPanel.CommanderConfirmedEvent, HandleCommanderConfirmed);

        base.OnEnabled();
    }

    protected override void OnDidBindContext()
    {
        _animator.SetBoolSafe(s_isUnlocked, m_context.EntitySlot != null);
        Tile.SetOfficer(m_context.Officer);
        Tile.SetLockedState(IsLocked ? LockState.LockedForever : LockState.Unlocked, 0);

        _officer.Present(m_provider, m_context.Officer);
        if (!ReferenceEquals(_infoPanel.Context, m_context))
            _infoPanel.BindDataContext(m_provider, m_context);
    }

    protected override void OnAboutToReleaseContext()
    {
        Tile.ReleaseDataContext();
        _infoPanel.Drop();
        _officer.Drop();
    }

    void HandleCrewTileSelected(CrewTileHandler tile) => CrewTileSelectedEvent.Raise(this);

    void HandleCommanderRemoved()
    {
        if (m_context is not { } context)
            return;

        var leaving = context.Officer;
        Tile.ReleaseDataContext();
        _infoPanel.Drop();
        context.Officer = null;
        Tile.SetOfficer(null);
        CrewTileEmptied.Raise(leaving, context.EntitySlot);
    }

    void HandleCommanderDetailsRequested()
    {
        if (m_context != null)
            CrewTileAssignedOfficerDetailsRequested.Raise(m_context.Officer);
    }

    void HandleCommanderSkillTreeRequested()
    {
        if (m_context != null)
            CrewTileAssignedOfficerSkillTreeRequested.Raise(m_context.Officer);
    }

    void HandleCommanderConfirmed()
    {
        if (m_context != null)
            CrewTileOfficerSlotted.Raise(m_context.Officer, m_context.EntitySlot, this);
    }
}
