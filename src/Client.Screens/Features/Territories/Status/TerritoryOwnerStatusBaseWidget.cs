namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Whose a territory is. It asks for what the context lacks, and follows every change.</summary>
public abstract class TerritoryOwnerStatusBaseWidget : Widget<TerritoryContext>
{
    [Stored] protected AllianceProfileWidget _allianceProfileWidget;

    /// <summary>Leads to the owner.</summary>
    [Stored(Optional = true)] Button? _allianceProfileLinkButton;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnCreated()
    {
        if (_allianceProfileLinkButton != null)
            _allianceProfileLinkButton.Clicked.Add(OpenProfile);
    }

    protected abstract void SetIsPlayerAllianceState(bool isPlayerAlliance);

    protected abstract void SetLoadingState(DataStatus dataStatus);

    protected abstract void SetOwnedState(bool isOwned);

    protected override void OnDidBindContext()
    {
        if (m_context.Territory is not { } territory)
        {
            Debug.LogError("TerritoryOwnerStatusWidget:: Context has not territory specified.");
            SetLoadingState(DataStatus.Error);
            return;
        }

        Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, OnOwnerUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, RefreshAppearance);
        SetLoadingState(DataStatus.Loading);
        if (m_context.TerritoryOwner != null)
            return;

        if (Territories.TryGetTerritoryOwnerData(territory.TerritoryId, out var owner))
            m_context.TerritoryOwner = owner;
        else
            Territories.RequestTerritoryOwnerData(territory.TerritoryId, new CallbackContainer<TerritoryOwner>(OnOwnerUpdated, _ => SetLoadingState(DataStatus.Error)));
    }

    protected override void OnAboutToReleaseContext() => _allianceProfileWidget.Drop();

    protected override void SetWidgetData()
    {
        if (m_context.TerritoryOwner is not { } owner)
            return;

        if (owner.TerritoryHasOwner)
            _allianceProfileWidget.Present(m_provider, Alliances.GetAllianceProfile(owner.OwnerId));
        SetLoadingState(DataStatus.Done);
        SetIsPlayerAllianceState(owner.TerritoryHasOwner && owner.OwnerId == LocalPlayer.AllianceId);
        SetOwnedState(owner.TerritoryHasOwner);
    }

    void OnOwnerUpdated(TerritoryOwner? owner)
    {
        if (owner == null || m_context == null || owner.TerritoryId != m_context.TerritoryId)
            return;

        m_context.TerritoryOwner = owner;
        RefreshAppearance();
    }

    void OpenProfile()
    {
        if (m_context?.TerritoryOwner is { TerritoryHasOwner: true } owner)
            Alliances.ShowAllianceCard(owner.OwnerId);
    }
}
