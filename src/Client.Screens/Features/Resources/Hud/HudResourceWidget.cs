using System;
using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>One resource of the bar at the top: how much there is, how much there can be, and a tooltip that leads to more of it.</summary>
public class HudResourceWidget : Widget<HudResourceData>, IDataContextProvider, IActionHandler
{
    [Stored] ResourceWidget _resourceWidget;
    [Stored(Optional = true)] ProgressBarWidget? _progressBarWidget;
    [Stored(Optional = true)] GradeElement? _gradeElement;
    [Stored] TooltipTrigger _tooltipTrigger;
    [Stored(Optional = true)] TooltipActionTrigger? _tooltipActionTrigger;

    /// <summary>How the tooltip's button looks.</summary>
    [Stored(Optional = true)] ActionLocaleSetting? _purchaseSetting;

    /// <summary>Rewards fly to it.</summary>
    [Stored(Optional = true)] RegisterUITransform? _registerTransform;

    /// <summary>What it is for. Of a resource without a limit that is all there is to say.</summary>
    [Stored] LocaleTextContext _uncappedDescription = new();

    /// <summary>Gets what there is, what there can be, and at last what it is for.</summary>
    [Stored] LocaleTextContext _cappedDescription = new();

    /// <summary>Gets also what raiders can't take.</summary>
    [Stored] LocaleTextContext _protectedDescription = new();

    readonly object[] _descriptionParameters = new object[4];

    ActionStatus IActionHandler.GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        SectionSceneChangeController.IsOpen(SectionID.InventoryList) ? ActionStatus.Ready : ActionStatus.Disabled_Locked;

    bool IActionHandler.RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        HUDResourcesViewController.GetMore(m_context.Resource);
        return true;
    }

    protected override void OnDidBindContext()
    {
        _resourceWidget.BindDataContext(DataProvider, m_context.Resource);
        _resourceWidget.RefreshAppearance();

        if (_progressBarWidget != null)
        {
            _progressBarWidget.SceneObject.SetActive(m_context.Progress != null);
            if (m_context.Progress != null)
            {
                _progressBarWidget.BindDataContext(this, m_context.Progress);
                _progressBarWidget.RefreshAppearance();
            }
        }

        if (_registerTransform != null)
            _registerTransform.SetRegistryID(m_context.Resource.ID);
        Hear(ref m_context.DataChanged, RefreshAppearance);
    }

    protected override void OnAboutToReleaseContext()
    {
        _resourceWidget.ReleaseDataContext();
        if (_progressBarWidget != null)
            _progressBarWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        _resourceWidget.RefreshAppearance();
        FillTooltip();
        // A page answers only for what it does itself.
        if (_tooltipActionTrigger != null && _purchaseSetting != null && DataProvider is IActionHandler owner)
            _tooltipActionTrigger.SetupAction(owner is HUDResourcesViewController ? owner : this, m_context, _purchaseSetting, null);
        _gradeElement?.SetGradeValue(m_context.Progress, m_context.Resource.ResourceType);
    }

    protected override void ClearWidgetData() => _gradeElement?.SetGradeValue(null, ResourceSubtype.None);

    void FillTooltip()
    {
        object[] name = [m_context.Resource.Spec.IdRefs?.LocaId ?? 0];
        if (_tooltipTrigger.Header != null)
            _tooltipTrigger.Header.IdentifierParameters = name;
        var (progress, safe) = (m_context.Progress, BuffsManager.Instance.GetProtectedAmountByResourceID(m_context.Resource.ID));
        (_descriptionParameters[0], _descriptionParameters[1], _descriptionParameters[2]) = (progress?.CurrentValue ?? m_context.Resource.Amount, progress?.MaxValue ?? 0, safe);
        _descriptionParameters[3] = LocaleUtilities.Localize(new LocaleTextContext(_uncappedDescription) { IdentifierParameters = name }, false, false);
        var text = progress == null ? _uncappedDescription : safe > 0 ? _protectedDescription : _cappedDescription;
        text.IdentifierParameters = name;
        text.TextParameters = _descriptionParameters;
        _tooltipTrigger.Description = text;
    }
}
