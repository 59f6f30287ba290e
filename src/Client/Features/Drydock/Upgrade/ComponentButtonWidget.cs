using System;
using System.Collections.Generic;

namespace Vantro.Orvex.ShipManagement;

/// <summary>A part of the ship: what it is, and whether it can be improved now.</summary>
public class ComponentButtonWidget : Widget<ComponentUpgradeContext>
{
    public const int NoComponentState = -1;
    public const int ComponentUpgradedState = 0;
    public const int ComponentCanAffordState = 1;
    public const int ComponentCannotAffordState = 2;

    static readonly int State = NameHash.Of("State");
    static readonly int Rarity = NameHash.Of("Rarity");
    static readonly int Shine = NameHash.Of("TierUpMakeTilesShine");
    static readonly int ApplyComponent = NameHash.Of("ApplyComponent");

    [Stored] Animator _animator;
    [Stored] SemaphoreButtonListener _button;
    [Stored] ImageSelector _componentsImage;
    [Stored] TextLocalizer _name;

    readonly List<ResourceCostData> _followed = [];
    Action<ComponentUpgradeContext>? _onClickCallback;
    bool _dirty;

    public void SubscribeToOnClick(Action<ComponentUpgradeContext> callback)
    {
        _onClickCallback = callback;
        _button.SubscribeToEvent(OnClick);
    }

    public void UnSubscribeToOnClick() => _onClickCallback = null;

    /// <summary>Parts that the new tier lets grow catch the eye.</summary>
    public void TierUpMakeTilesShine()
    {
        if (Evaluate() == ComponentCanAffordState)
            _animator.SetTriggerSafe(Shine);
    }

    protected override void OnUpdate()
    {
        if (_dirty)
        {
            _dirty = false;
            RefreshAppearance();
        }

        m_context?.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    protected override void OnDidBindContext()
    {
        foreach (var cost in m_context.UpgradeCost ?? [])
        {
            cost.AddUpdateEvents(MarkDirty);
            _followed.Add(cost);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        _followed.ForEach(cost => cost.RemoveUpdateEvents(MarkDirty));
        _followed.Clear();
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        base.HandleReactiveInt(dirtyFlags);
        if ((dirtyFlags & ComponentUpgradeContext.UpgradedFlag) != 0 && m_context.IsUpgraded)
            _animator.SetTriggerSafe(ApplyComponent);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _componentsImage.SetIdentifierParams(m_context.Spec?.IdRefs?.ArtId ?? 0);
        _name.SetIdentifierParams(m_context.Spec?.IdRefs?.LocaId ?? 0);
        _animator.SetIntegerSafe(State, Evaluate());
        _animator.SetIntegerSafe(Rarity, (int)(m_context.Spec?.Rarity ?? 0));
    }

    protected override void ClearWidgetData() => _animator.SetIntegerSafe(State, NoComponentState);

    int Evaluate() => m_context == null ? ComponentCannotAffordState
        : m_context.IsUpgraded ? ComponentUpgradedState
        : m_context.Ship?.Fleet is not { CanPerformFleetAction: false } && m_context.UpgradeCost is { } price && ResourcesUtilities.CanAfford(price) ? ComponentCanAffordState
        : ComponentCannotAffordState;

    void MarkDirty() => _dirty = true;

    void OnClick()
    {
        if (m_context != null)
            _onClickCallback?.Invoke(m_context);
    }
}
