using System;

namespace Vantro.Orvex.Cosmetics;

/// <summary>The choices of the open tab. It begins at what the ship wears.</summary>
public class ShipCosmeticsManagementListViewController : ShipCosmeticsListViewController<ShipCosmeticsManagementContext>
{
    [Stored] SmartScrollerGrid _smartScroller;

    protected override void Fill()
    {
        var choices = CanvasContext.SelectedList;
        var worn = Math.Max(0, choices.FindIndex(static choice => choice.IsApplied));
        _smartScroller.SetStartingPositionIndex(worn);
        _selectableList.ClearAndGenerateContents(null, choices);
        if (choices.Count > 0)
            _selectableList.SelectElement((object)choices[worn]);
    }
}
