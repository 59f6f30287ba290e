/*
 * Shows a tech with its buffs and marks what the next step would bring. SetWidgetData does it in
 * one pass: loading state and item first, then the buff rows made from the tech and the type of
 * step, then the animator's counts.
 */
using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>A tech with all that it does, and what the next step would add.</summary>
public class ForbiddenTechUpgradePreviewWidget : Widget<ForbiddenTechChances>
{
    static readonly int UpgradeType = NameHash.Of("UpgradeType");
    static readonly int ActiveBuffsCount = NameHash.Of("ActiveBuffsCount");
    static readonly int UnlockNewBuff = NameHash.Of("UnlockNewBuff");
    static readonly int LockedBuffs = NameHash.Of("LockedBuffs");
    static readonly int LoadingState = NameHash.Of("LoadingState");

    [Stored] Animator _animator;
    [Stored] ForbiddenTechInventoryItemWidget _forbiddenTechWidget;
    [Stored] BaseListContainer _buffListScroller;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetIntegerSafe(LoadingState, (int)m_context.FetchStatus);
        _forbiddenTechWidget.Present(null, m_context.ForbiddenTechInventoryItem);
        // While there is no tech, the rows and the animator values below keep what they last had.
        if (m_context.ForbiddenTechInventoryItem?.ForbiddenTech is not { } tech)
            return;

        var bringsBuff = false;
        var rows = ForbiddenTechBuffRowContext.GenerateBuffListContext(tech, m_context.Type);
        // A level step gives false here even if a row is marked for the next tier.
        bringsBuff = m_context.Type == ForbiddenTechUpgradeType.ForbiddenTechUpgradeTier && rows.Any(static row => row.IsNextTierBuff);
        _buffListScroller.ClearAndGenerateContents(DataProvider, rows);

        _animator.SetIntegerSafe(UpgradeType, (int)m_context.Type);
        _animator.SetBoolSafe(UnlockNewBuff, bringsBuff);
        _animator.SetIntegerSafe(ActiveBuffsCount, tech.GetActiveBuffsAmount());
        // Locked buffs are those the tech can have but hasn't yet: of 5 with 2 active, 3 are
        // locked.
        _animator.SetIntegerSafe(LockedBuffs, tech.GetMaxBuffCount() - tech.GetActiveBuffsAmount());
    }
}
