using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Dialogue;

/// <summary>At the end of a speech somebody asks for something, and the player gives it or doesn't.</summary>
public class MissionDialogueActionViewController : ViewController<DialogueData>, IActionHandler
{
    [Stored] ActionElementWidget _actionElement;
    [Stored] BaseDialogViewController _dialogHandler;
    [Stored] GenericButtonWidget _cancelButton;

    /// <summary>What the speaker asks for.</summary>
    [Stored] BaseListContainer _donations;

    /// <summary>Whether the speaker has asked; before that there is nothing to give.</summary>
    bool IsAsked => m_context is { Type: DialogueDataType.Donate } && m_canvasController.EntryPoint > 0;
    static MissionManager Missions => MissionManager.Instance;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Ready;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, target.GetActionCost(type)?.ToList() ?? [], behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if ((object)Missions is not IActionHandler missions
            || !missions.RequestAction(target, type, index, costs, behaviourMask ^ ActionBehaviour.RequestConfirmation, callback))
            return false;

        _dialogHandler.TriggerSkip();
        return true;
    }

    protected override void OnDidBindCanvasContext()
    {
        if (m_context.DialogueObjective is not IActionData objective)
            return;

        ActionLocaleSetting? words = null;
        if (Missions.DomainLocaleSettings != null && Missions.DomainLocaleSettings.TryGetSettingsForType(m_context.DialogueObjective.TargetAction, ref words))
            _actionElement.LocaleSettings = words;
        _actionElement.BindDataContext(this, objective);
        _donations.ClearAndGenerateContents(this, m_context.RequiredDonations ?? []);
    }

    protected override void OnAboutToReleaseCanvasContext() => _actionElement.ReleaseDataContext();

    protected override void AboutToShow()
    {
        if (!IsAsked)
            return;
        OnClick(_cancelButton, _dialogHandler.TriggerSkip);
        SemaphoreManager.RaiseSemaphore(MilitaryMightWidget.BlockingHash);
    }

    protected override void AboutToHide() => SemaphoreManager.ClearSemaphore(MilitaryMightWidget.BlockingHash, SemaphoreManager.Reason.Success);
}
