using System;

namespace Vantro.Orvex.Slots;

/// <summary>One more place of a kind, which the player could have.</summary>
public class UnlockSlotPopupContext(SlotSpec slotSpec, int amountOwned, Action? onPopupHidden)
{
    public SlotSpec SlotSpec => slotSpec;
    public int AmountOwned => amountOwned;
    public Action? OnPopupHidden => onPopupHidden;
}
