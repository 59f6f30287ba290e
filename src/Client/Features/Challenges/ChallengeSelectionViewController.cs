using System;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;
using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.Orvex.HUD;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Challenges;

/// <summary>The ladders to choose from.</summary>
public class ChallengeSelectionViewController : ViewController<ChallengesSelectionContext>, IDataContextProvider, IActionHandler
{
    static readonly int HasSlot = NameHash.Of("HasSlot");

    [Stored] Animator _animator = null!;
    [Stored] BaseListContainer _challengeSelectionScroller = null!;
    [Stored] GenericButtonWidget _infoButtonWidget = null!;
    [Stored] GenericButtonWidget _gotoButtonWidget = null!;
    [Stored] ChallengeLocaleSettings _challengeLocaleSettings = null!;
    [Stored] GenericHudResourcesWidget _resourcesWidget = null!;
    [Stored] ChallengeCommentSelector _challengeCommentSelector = null!;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => target?.GetActionStatus(type) ?? ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Hub.ResearchManager.RequestAction(target, type, index, behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData> costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Hub.ResearchManager.RequestAction(target, type, index, costs, behaviourMask, callback);

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _infoButtonWidget.SubscribeToOnClick(OnInfoClicked);
        _gotoButtonWidget.SubscribeToOnClick(GoToModule);
        _resourcesWidget.Present(this, m_context.ResourceList);
        m_context.DirtyFlagsObservable.Subscribe(OnContextChanged, ChallengesSelectionContext.DirtyFlagsConsts.REQUIRED_MODULE);
        if (m_context.IsRequiredModuleBuilt)
            _challengeSelectionScroller.ClearAndGenerateContents(this, m_context.ChallengeSelectionItemContexts.ToList());
        _challengeCommentSelector.SetState(ChallengeCommentState.ChallengeCommentStateType.LadderSelectionIdle);
        OnContextChanged(0);
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        if (m_context != null)
            OnContextChanged(0);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        _infoButtonWidget.UnsubscribeFromOnClick(OnInfoClicked);
        _gotoButtonWidget.UnsubscribeFromOnClick(GoToModule);
        _resourcesWidget.ReleaseDataContext();
        m_context.DirtyFlagsObservable.Unsubscribe(OnContextChanged);
        _challengeSelectionScroller.ClearContents();
        base.OnAboutToReleaseCanvasContext();
    }

    void OnContextChanged(int flags) => _animator.SetBoolSafe(HasSlot, m_context.IsRequiredModuleBuilt);
    void OnInfoClicked() => UIManager.Instance.ShowInfoBox(new GenericInfoPopupContext { Title = _challengeLocaleSettings.AboutTitle, Narrative = _challengeLocaleSettings.About });
    static void GoToModule() => Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_ModuleDetails, ModuleIDConsts.ChallengesBuildingId, false, false, false);
}
