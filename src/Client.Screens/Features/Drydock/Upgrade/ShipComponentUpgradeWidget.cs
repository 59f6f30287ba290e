namespace Vantro.Orvex.ShipManagement;

/// <summary>What a part would become, beside what it is, and the price. One that is as good as the tier allows is shown as it is.</summary>
public class ShipComponentUpgradeWidget : Widget<ComponentUpgradeContext>
{
    static readonly int Upgradable = NameHash.Of("Upgradable");

    [Stored] GenericButtonWidget _upgradeButton;
    [Stored] TextLocalizer _componentName;
    [Stored] TextLocalizer _componentDescription;
    [Stored] TextLocalizer _componentTier;
    [Stored] ImageSelector _image;
    [Stored] AbstractStatWidget _statGroupWidget;

    /// <summary>Suits parts that no figure tells of: the next tier takes them all the same.</summary>
    [Stored] SceneObject _forNextTier;
    [Stored] BaseListContainer _costs;
    [Stored] Animator _animator;

    protected override void OnDidBindContext()
    {
        var shown = m_context is { IsUpgraded: false, UpgradeSpec: { } better } ? better : m_context.Spec!;
        _componentName.SetIdentifierParams(shown.IdRefs.LocaId);
        _componentDescription.SetIdentifierParams(shown.IdRefs.LocaId);
        _componentTier.SetTextParameters(shown.Tier);
        _image.SetIdentifierParams(shown.IdRefs.ArtId);
        if (m_context.IsUpgraded)
            _statGroupWidget.ReleaseComparedData();
        else
            _statGroupWidget.Compare(m_context.UpgradeSpec);
        _statGroupWidget.Present(DataProvider, m_context.Spec);
        _forNextTier.SetActive(!m_context.IsUpgraded && m_context.Spec!.GetSupportedStats() is not { Length: > 0 });
        _costs.ClearAndGenerateContents(DataProvider, m_context.IsUpgraded ? [] : m_context.UpgradeCost?.ToList() ?? []);
        _upgradeButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(ShipComponentUpgradeViewController.Category, ShipComponentUpgradeViewController.LockOf(m_context.Ship!));
        OnClick(_upgradeButton, RequestUpgrade);
        if (m_context.Ship!.Fleet is { } fleet)
            Hear(ref fleet.OnStateChangedEvent, RefreshAppearance);
    }

    protected override void OnAboutToReleaseContext()
    {
        _statGroupWidget.ReleaseComparedData();
        _statGroupWidget.Drop();
        _costs.ClearContents();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var hindrance = m_context.Ship?.Fleet is { CanPerformFleetAction: false } fleet ? MessageUtility.WhyNoActionOnFleet(fleet.CurrentState) : null;
        _upgradeButton.OverrideInteractable(hindrance == null && !m_context.IsUpgraded && CostHelperUtility.MeetsNonConvertibleRequirements(m_context.UpgradeCost));
        _upgradeButton.SetOffReason(hindrance);
        _animator.SetBoolSafe(Upgradable, m_context.IsUpgraded);
    }

    void RequestUpgrade()
    {
        if (DataProvider is ShipComponentUpgradeViewController screen)
            screen.RequestUpgrade(m_context);
    }
}
