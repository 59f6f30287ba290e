/*
 * Adds a patron's skill trees, a count of upgradeable skills and a text about joining to the
 * showcase. AboutToShow wires the button and the context's dirty flags and then draws once; later
 * changes redraw everything through ShowSkills. The officer is read from the canvas context each
 * time and not kept here.
 */
namespace Vantro.Orvex.Drevaner;

/// <summary>What a patron has beside all that officers have: trees of skills, and for one who hasn't joined, what they are waiting for.</summary>
public class DrevanerShowcaseViewController : ViewController<OfficerInventorySectionContext>, IDataContextProvider
{
    [Stored] DynamicListContainer _skillTreeList;
    [Stored] GenericButtonWidget _skillTreesButton;

    /// <summary>How many skills the patron could learn now.</summary>
    [Stored] NotificationPipWidget _skillTreesButtonNotificationPipWidget;
    [Stored] TextLocalizer _joins;

    Officer? Selected => CanvasContext?.CurrentInventoryItem?.Officer;

    protected override void AboutToShow()
    {
        (_skillTreesButtonNotificationPipWidget.ControlledByPipManager, _skillTreesButtonNotificationPipWidget.IconType) = (false, PipNotificationIconType.Number);
        OnClick(_skillTreesButton, OpenSkills);
        // Action cost is heard besides the selection, so the trees and the count are fetched anew
        // even while the same patron stays selected.
        Hear(CanvasContext.DirtyFlagsObservable, OnContextUpdated, InventorySectionContext.DirtyFlags.Selection | OfficerInventorySectionContext.DirtyFlagsConsts.ActionCost);
        ShowSkills();
    }

    protected override void AboutToHide() => _skillTreeList.ClearContents();

    void OnContextUpdated(int flags) => ShowSkills();

    void ShowSkills()
    {
        // With no officer selected, whatever was drawn before stays.
        if (Selected is not { } patron)
            return;

        _joins.SetShown(patron.State == OfficerState.Locked);
        _joins.SetIdentifierParams(patron.Id);
        _skillTreeList.ClearAndGenerateContents(this, DrevanerManager.Instance.GetCommanderShowCaseSkillTreeContexts(patron));
        _skillTreesButtonNotificationPipWidget.Count = DrevanerManager.Instance.GetCommanderShowCaseSkillTreeUpgradeableCount(patron);
    }

    /// <summary>
    /// The officer travels as the trigger argument, which the director of the skill trees tries
    /// first.
    /// </summary>
    void OpenSkills() => SectionID.Drevaner_SkillTrees.Enter(Selected);
}
