/*
 * Shows the chance and the price of the next step and sends the try to the manager. SetWidgetData
 * draws from the chances object, while fleet changes refresh just the two buttons. No result is
 * handled here: it comes back through the manager's level and tier events.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>How likely the next step of a tech succeeds, what trying it costs, and the buttons that try.</summary>
public class ForbiddenTechUpgradeWidget : Widget<ForbiddenTechChances>
{
    static readonly int UpgradeType = NameHash.Of("UpgradeType");
    static readonly int LoadingState = NameHash.Of("LoadingState");
    static readonly int IsUpgradeAvailable = NameHash.Of("IsUpgradeAvailable");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _upgradeChance;
    [Stored] GenericButtonWidget _levelUpButton;
    [Stored] GenericButtonWidget _tierUpButton;
    [Stored(Optional = true)] ResourceCostWidget[] _resourceCostWidgets = [];

    protected override void OnDidBindContext()
    {
        OnClick(_levelUpButton, OnLevelUp);
        OnClick(_tierUpButton, OnTierUp);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnFleetsChanged);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(LoadingState, (int)m_context.FetchStatus);
        // The total is asked for without a consumable.
        _upgradeChance.SetTextParameters(m_context.GetTotalUpgradeChance(withConsumable: false));
        AwaitAnswer(_levelUpButton, ActionType.Upgrade);
        AwaitAnswer(_tierUpButton, ActionType.Promote);
        ShowWhetherAtHand();

        var costs = m_context.UpgradeResourceCostDatas;
        // With no costs listed, the cost widgets are left as they were.
        if (costs is { Count: > 0 })
        {
            // The widgets set the limit: with 3 widgets and 2 costs the third is hidden and gets
            // the default value; a fourth cost would have no widget.
            for (var i = 0; i < _resourceCostWidgets.Length; i++)
            {
                _resourceCostWidgets[i].SetShown(i < costs.Count);
                _resourceCostWidgets[i].Present(null, costs.ElementAtOrDefault(i));
            }
        }

        _animator.SetIntegerSafe(UpgradeType, (int)m_context.Type);
        // Missing costs count as affordable, because null is not false, and so does an empty list.
        // The minimum chance has to be met in either case.
        _animator.SetBoolSafe(IsUpgradeAvailable, m_context.MeetMinimumChance && costs?.All(static cost => cost.CanAfford) != false);
    }

    /// <summary>The button is busy until the answer comes.</summary>
    void AwaitAnswer(GenericButtonWidget? button, ActionType action)
    {
        // The identifier is made from the tech and the action, so levelling and tiering are told
        // apart.
        if (button != null && m_context.ForbiddenTechInventoryItem?.ForbiddenTech is { } tech)
            button.SemaphoreButtonListener.SetSemaphoreIdentifiers(tech.GetCategoryHash(action), 0);
    }

    void OnFleetsChanged(List<FleetPlayerData> fleets) => ShowWhetherAtHand();

    /// <summary>Nobody works on a tech whose ship is out.</summary>
    void ShowWhetherAtHand()
    {
        // A tech that sits in no fleet gives no match and counts as being at hand, so both buttons
        // stay usable.
        var isOut = m_context.ForbiddenTechInventoryItem?.ForbiddenTech is { } tech && ForbiddenTechManager.Instance.GetFleetDataByForbiddenTechId(tech.Id) is { IsDeployed: true };
        _levelUpButton.OverrideInteractable(!isOut);
        _tierUpButton.OverrideInteractable(!isOut);
    }

    void OnLevelUp() => Request(ActionType.Upgrade);
    void OnTierUp() => Request(ActionType.Promote);

    void Request(ActionType action)
    {
        // Without a tech a click does nothing.
        if (m_context?.ForbiddenTechInventoryItem?.ForbiddenTech is { } tech)
            ForbiddenTechManager.Instance.RequestAction(tech, action, 0, ActionBehaviour.Default, null);
    }
}
