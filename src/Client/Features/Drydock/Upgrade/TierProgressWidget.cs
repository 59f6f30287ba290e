/*
 * Draws the context's completed slots as a segmented bar, then the ship's tier texts and tooltip.
 * The last slot has its own end segment, so the array only covers those before it.
 */
using System;

namespace Vantro.Orvex.ShipManagement;

/// <summary>How many parts of the ship are as good as its tier allows: a piece of the bar for each.</summary>
public class TierProgressWidget : Widget<ShipUpgradeContext>
{
    /// <summary>One for each part but the last.</summary>
    [Stored] Graphic[] _segments = [];
    [Stored] Graphic _endSegment;
    [Stored] Color _emptySlotColor = new(1, 1, 1, 0.3f);
    [Stored] TextLocalizer _tierProgressNumber;
    [Stored] TextLocalizer _tierCurrent;
    [Stored] TextLocalizer _tierNext;
    [Stored] TooltipTrigger _tooltipTrigger;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var (total, done) = (m_context.SlotCount, m_context.GetCompletedSlotCount());
        for (var i = 0; i < _segments.Length; i++)
        {
            // With 6 slots and 4 done, pieces 0 to 4 show and 0 to 3 take the colour; the end
            // segment waits for all 6.
            _segments[i].SceneObject.SetActive(i < total - 1);
            _segments[i].Color = i < done ? m_context.RarityColour : _emptySlotColor;
        }

        _endSegment.Color = done == total ? m_context.RarityColour : _emptySlotColor;
        _tierProgressNumber.SetTextParameters(done, total);
        // Without a ship, the tier texts and the tooltip keep their last state.
        if (m_context.CurrentShip is not { } ship)
            return;

        // A tier below 1 counts as 1.
        var tier = Math.Max(1, ship.Tier);
        _tierCurrent.SetTextParameters(tier);
        _tierNext.SetShown(tier < ship.MaxTier);
        _tierNext.SetTextParameters(tier + 1);
        _tooltipTrigger.Enabled = tier < ship.MaxTier && ship.NextBaseShipTierSpec != null;
        if (_tooltipTrigger.Enabled && _tooltipTrigger.Description is { } description)
            description.TextParameters = [ship.NextBaseShipTierSpec!.MaxShipLevel];
    }
}
