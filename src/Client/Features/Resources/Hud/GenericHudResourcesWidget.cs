namespace Vantro.Orvex.HUD;

/// <summary>The bar of resources within a screen: those that its owner names, or the ones that the HUD always shows.</summary>
public class GenericHudResourcesWidget : Widget<GenericHudResourcesData>
{
    [Stored] BaseListContainer _softResources;
    [Stored(Optional = true)] ResourceWidget? _hardResource;
    [Stored(Optional = true)] GenericButtonWidget? _shopButton;

    /// <summary>Needs nobody to bind it.</summary>
    [Stored] bool _displayDefaultHud;
    [Stored(Optional = true)] Animator? _animator;

    CanvasController? _canvasController;
    RefreshableAnimatorInfo _refreshable;
    bool _needsRefresh;
    bool _needsRebuild;

    protected override void OnStarted()
    {
        _canvasController = GetComponentInParent<CanvasController>(true);
        _refreshable = new RefreshableAnimatorInfo(_animator);
        if (!_displayDefaultHud)
            return;

        // The first one has no limit here.
        var soft = PlayerResourcesManager.Instance.GetDefaultHUDResourcesWithCaps(true, 0, true);
        if (soft.Count > 0)
            soft = [new HudResourceData(soft[0].Resource), .. soft[1..]];
        BindDataContext((_canvasController == null ? null : _canvasController.DataProvider)!, GenericHudResourcesData.WithHardCurrency(soft));
        _needsRefresh = true;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        OnClick(_shopButton, OpenShop);
        Hear(ref Sections.OnEnterSection, OnEnterSection);
    }

    protected override void OnLateUpdate()
    {
        if (!_needsRefresh || _canvasController == null)
            return;

        _needsRefresh = false;
        _canvasController.RefreshAppearance(SceneObject);
    }

    protected override void OnDidBindContext()
    {
        Hear(ref m_context.OnUpdatedEvent, OnUpdated);
        _needsRebuild = true;
    }

    protected override void OnAboutToReleaseContext()
    {
        _softResources.ClearContents();
        if (_hardResource != null)
            _hardResource.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (!_needsRebuild)
            return;

        (_needsRefresh, _needsRebuild) = (false, false);
        _softResources.ClearAndGenerateContents(DataProvider, m_context.SoftResources);
        if (_canvasController != null)
            _canvasController.RefreshAppearance(_softResources.SceneObject);
        if (_hardResource == null)
            return;

        var hasCurrency = m_context.HardResource is not null;
        _hardResource.SceneObject.SetActive(hasCurrency);
        if (_shopButton != null)
            _shopButton.SceneObject.SetActive(hasCurrency);
        if (!hasCurrency)
            return;
        _hardResource.BindDataContext(DataProvider, m_context.HardResource!);
        _hardResource.RefreshAppearance();
    }

    void OpenShop() => Sections.WhenThere(ShortcutsManager.Instance.OnShopOffersAction, this);

    void OnUpdated(int changed)
    {
        _needsRebuild = true;
        if (changed != 0 && !_refreshable.TriggerRefresh(0))
            RefreshAppearance();
    }

    void OnResourcesChanged(PlayerResources resources) => _needsRefresh = true;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        _needsRebuild |= phase == SectionEnterPhases._04_SectionActivated;
        return CheckFeedback.Ok;
    }
}
