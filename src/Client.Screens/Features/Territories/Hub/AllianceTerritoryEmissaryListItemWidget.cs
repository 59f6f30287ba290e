using System;
using ListFlags = Vantro.OrvexServer.Models.TerritoryCaptureServiceListData.ServiceListDirtyFlags;

namespace Vantro.Orvex.Alliances.TerritoryCapture;

/// <summary>An emissary with its territory: whose it is by now, when it is fought for, and what can be switched on there. Or a free place.</summary>
public class AllianceTerritoryEmissaryListItemWidget : Widget<AllianceTerritoryEmissaryListItemContext>
{
    const int NoServices = -1;

    static readonly int IsAssignedHash = NameHash.Of("IsAssigned");
    static readonly int BackgroundStatusHash = NameHash.Of("BackgroundLoadingStatus");
    static readonly int EmissaryStatusHash = NameHash.Of("EmissaryLoadingStatus");
    static readonly int ServicesStatusHash = NameHash.Of("ServicesLoadingStatus");
    static readonly int BoostEnabledHash = NameHash.Of("BoostEnabled");

    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _viewButtonWidget;
    [Stored] TerritorySpriteDisplayer _territorybackgroundDisplayer;
    [Stored] TerritorySpriteDisplayer _territoryEmissaryDisplayer;
    [Stored] CarouselId _carouselId;
    [Stored] TerritoryInfoWidget _territoryInfoWidget;
    [Stored] TerritoryTakeoverStatusBaseWidget _territoryTakeoverWidget;
    [Stored] TerritoryOwnerStatusBaseWidget _territoryOwnerWidget;
    [Stored] ServicesWidget[] _servicesWidgets = [];

    /// <summary>Gets how many services aren't shown.</summary>
    [Stored] TextLocalizer _servicesAmountNotShownTextLocalizer;

    TerritoryContext? _territoryContext;
    TerritoryCaptureServiceListData? _services;
    Routine? _boostWait;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override void OnCreated()
    {
        _territorybackgroundDisplayer.LoadingStatusUpdatedEvent += OnBackground;
        _territoryEmissaryDisplayer.LoadingStatusUpdatedEvent += OnPortrait;
        _viewButtonWidget.SubscribeToOnClick(View);
    }

    protected override void OnDestroyed()
    {
        Forget(_territorybackgroundDisplayer, release: true);
        Forget(_territoryEmissaryDisplayer, release: true);
        base.OnDestroyed();
    }

    protected override void OnDidBindContext()
    {
        Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, OnOwnerUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        _services = m_context.TerritoryCaptureServiceListData;
        Hear(_services?.DirtyFlagsObservable, OnServicesChanged);
    }

    protected override void OnAboutToReleaseContext()
    {
        _services = null;
        Forget(_territorybackgroundDisplayer, m_context.ReleaseBGResourceOnClear);
        Forget(_territoryEmissaryDisplayer, m_context.ReleaseBGResourceOnClear);
        Unassign();
    }

    protected override void SetWidgetData()
    {
        Unassign();
        if (m_context.IsAssigned)
            Assign();
        _animator.SetBoolSafe(IsAssignedHash, m_context.IsAssigned);
        RefreshServicesContent();
    }

    static void Forget(TerritorySpriteDisplayer picture, bool release)
    {
        picture.ResetLoading();
        picture.ClearSprite(release);
    }

    void Assign()
    {
        if (!Territories.TryGetTerritory(m_context.AssignedTerritoryId, out var territory))
        {
            Debug.LogErrorFormat("Failed to get assigned emissary territory: {0}", m_context.AssignedTerritoryId);
            return;
        }

        Territories.TryGetTerritoryTakeoverData(territory.TerritoryId, out var takeover);
        Territories.TryGetTerritoryOwnerData(territory.TerritoryId, out var owner);
        _territoryContext = new TerritoryContext(territory, takeover, owner);
        foreach (var part in (Widget[])[_territoryInfoWidget, _territoryOwnerWidget, _territoryTakeoverWidget])
            part.Present(m_provider, _territoryContext);
        _territorybackgroundDisplayer.SetSpriteResourceId(territory.ArtId, TerritorySpriteType.Small);
        _territoryEmissaryDisplayer.SetSpriteResourceId(territory.ArtId, TerritorySpriteType.EmissarySprite);
        ScheduleBoostModeStart();
    }

    void Unassign()
    {
        foreach (var part in (Widget[])[_territoryInfoWidget, _territoryOwnerWidget, _territoryTakeoverWidget, .. _servicesWidgets])
            part.Drop();
        _territoryContext = null;
        StopBoostWait();
    }

    void RefreshServicesContent()
    {
        Array.ForEach(_servicesWidgets, static sign => sign.SceneObject.SetActive(false));
        _servicesAmountNotShownTextLocalizer.SceneObject.SetActive(false);
        if (_services == null || _territoryContext == null)
        {
            _animator.SetIntegerSafe(ServicesStatusHash, NoServices);
            return;
        }

        var step = _services.RequestState.CurrentRequestState;
        var isKnown = step == ServiceDataRequestFlowStatus.ActiveServices || step == ServiceDataRequestFlowStatus.ServiceSlots && _services.FetchStatus == DataStatus.Done;
        _animator.SetIntegerSafe(ServicesStatusHash, (int)(_services.FetchStatus == DataStatus.Error ? DataStatus.Error : isKnown ? DataStatus.Done : DataStatus.Loading));
        if (!isKnown || _services.FetchStatus == DataStatus.Error)
            return;

        var isWhole = step == ServiceDataRequestFlowStatus.ActiveServices && _services.FetchStatus == DataStatus.Done;
        for (var i = 0; i < Math.Min(_services.Count, _servicesWidgets.Length); i++)
        {
            _servicesWidgets[i].SceneObject.SetActive(true);
            _servicesWidgets[i].Present(m_provider, new ServicesContext(_territoryContext.TerritoryOwner, _territoryContext.TerritoryTakeover, _services[i]));
            _servicesWidgets[i].Interactable = isWhole;
        }

        var hidden = _services.Count - _servicesWidgets.Length;
        _servicesAmountNotShownTextLocalizer.SceneObject.SetActive(hidden > 0);
        _servicesAmountNotShownTextLocalizer.SetTextParameters(hidden);
    }

    void OnServicesChanged(int flags)
    {
        if ((flags & (ListFlags.SERVICE_LIST | ListFlags.FETCH_STATUS)) != 0)
            RefreshServicesContent();
    }

    void OnOwnerUpdated(TerritoryOwner? owner)
    {
        if (owner == null || _territoryContext == null || owner.TerritoryId != _territoryContext.TerritoryId)
            return;

        _territoryContext.TerritoryOwner = owner;
        RefreshServicesContent();
    }

    void OnTakeoverUpdated(TerritoryTakeover? takeover)
    {
        if (takeover == null || _territoryContext == null || takeover.TerritoryId != _territoryContext.TerritoryId)
            return;

        _territoryContext.TerritoryTakeover = takeover;
        ScheduleBoostModeStart();
    }

    void ScheduleBoostModeStart()
    {
        StopBoostWait();
        if (_territoryContext is { TerritoryTakeover: { } takeover, TerritoryId: var territory } && Territories.IsTerritoryTakeoverActive(territory))
            _boostWait = StartRoutine(BoostMode.Follow(takeover, isOn => _animator.SetBoolSafe(BoostEnabledHash, isOn)));
    }

    void StopBoostWait()
    {
        if (_boostWait != null)
            StopRoutine(_boostWait);
        _boostWait = null;
        _animator.SetBoolSafe(BoostEnabledHash, false);
    }

    void OnBackground(SpriteResourceLoadingStatus status) => _animator.SetIntegerSafe(BackgroundStatusHash, (int)status);

    void OnPortrait(SpriteResourceLoadingStatus status) => _animator.SetIntegerSafe(EmissaryStatusHash, (int)status);

    void View()
    {
        if (_territoryContext == null)
        {
            Debug.LogError("Attempted to view Territory without territory info");
            return;
        }

        CarouselIndexPositionManager.Instance.AddCarouselIndexPosition(_carouselId, m_context.IndexPosition, overwriteExistingValue: true);
        SectionID.TerritoryCapture_Embassy.Enter(_territoryContext);
    }
}
