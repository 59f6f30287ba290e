using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Chat;

/// <summary>Whom the player has blocked, and the way to hear them again.</summary>
public class ChatBlockUserViewController : ViewController<ChatSectionContext>, IActionHandler
{
    [Stored] BaseListContainer _blockUserList;

    /// <summary>Says that there is nobody.</summary>
    [Stored] SceneObject _none;

    protected override void AboutToShow()
    {
        Hear(ref ChatEvents.OnPlayerUnmutedEvent, OnPlayerUnmuted);
        Fill();
    }

    protected override void AboutToHide() => _blockUserList.ClearContents();

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        m_context?.Owner?.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Unknown;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        m_context?.Owner?.RequestAction(target, type, index, costs, behaviourMask, callback) == true;

    void OnPlayerUnmuted(string player)
    {
        m_context.MutedPlayers = ChatManager.Instance.GetMutedPlayers();
        Fill();
    }

    void Fill()
    {
        _blockUserList.ClearAndGenerateContents(this, m_context.MutedPlayers);
        _none.SetActive(m_context.MutedPlayers.Count == 0);
    }
}
