namespace Vantro.Orvex.TerritoryCapture;

/// <summary>When a territory is fought for next, or how long the fight still lasts.</summary>
public abstract class TerritoryTakeoverStatusBaseWidget : Widget<TerritoryContext>
{
    /// <summary>Otherwise the week's schedule is enough.</summary>
    [Stored] bool _requestDataIfNotCached;
    [Stored] SimpleTimerWidget _takeoverTimer;
    [Stored(Optional = true)] TextLocalizer? _takeoverTimeLabel;

    readonly LocaleTextContext _takeoverLabelActiveContext = new("territory_takeover_colon", "territory_capture") { OverrideBaseIdentifier = true };
    readonly LocaleTextContext _takeoverLabelUpcomingContext = new("territory_next_takeover_colon", "territory_capture") { OverrideBaseIdentifier = true };

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected abstract void SetLoadingState(DataStatus dataStatus);

    protected abstract void SetTakeoverActiveState(bool isActive);

    /// <summary>The player's alliance has the territory, or fights for it.</summary>
    protected abstract void SetPlayerInvolvedState(bool isPlayerInvolved);

    protected override void OnDidBindContext()
    {
        if (m_context.Territory is not { } territory)
        {
            Debug.LogError("TerritoryTakeoverStatusWidget:: Context has not territory specified.");
            SetLoadingState(DataStatus.Error);
            return;
        }

        SetLoadingState(DataStatus.Loading);
        if (m_context.TerritoryTakeover == null && Territories.TryGetTerritoryTakeoverData(territory.TerritoryId, out var takeover))
            m_context.TerritoryTakeover = takeover;
        else if (m_context.TerritoryTakeover == null && _requestDataIfNotCached)
        {
            Territories.RequestTerritoryTakeoverData(territory.TerritoryId, false,
                new CallbackContainer<TerritoryTakeover>(OnTakeoverUpdated, _ => RefreshAppearance()));
        }

        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.AllianceTerritorySlotsUpdatedEvent, OnSlotsUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, RefreshAppearance);
    }

    protected override void OnAboutToReleaseContext() => _takeoverTimer.Drop();

    protected override void SetWidgetData()
    {
        if (m_context.Territory is not { } territory)
        {
            SetLoadingState(DataStatus.Error);
            return;
        }

        var isActive = Territories.IsTerritoryTakeoverActive(territory.TerritoryId);
        Territories.TryGetTerritoryTime(territory.TerritoryId, out var time);
        _takeoverTimer.Present(null, isActive ? time.TakeoverEndTime : time.TakeoverStartTime);
        if (_takeoverTimeLabel != null)
            _takeoverTimeLabel.SetContext(isActive ? _takeoverLabelActiveContext : _takeoverLabelUpcomingContext);
        SetTakeoverActiveState(isActive);
        // A territory that nobody fights for has no times.
        SetLoadingState(time.TakeoverEndTime == null ? DataStatus.Error : DataStatus.Done);
        SetPlayerInvolvedState(Territories.IsEmissaryAssignedToTerritory(territory.TerritoryId));
    }

    void OnTakeoverUpdated(TerritoryTakeover? takeover)
    {
        if (m_context == null || takeover != null && takeover.TerritoryId != m_context.TerritoryId)
            return;

        m_context.TerritoryTakeover = takeover ?? m_context.TerritoryTakeover;
        RefreshAppearance();
    }

    void OnSlotsUpdated(AllianceTerritorySlots slots) => RefreshAppearance();
}
