using System;

namespace Vantro.Client.UI;

/// <summary>Tells why the button beside it is off. While it can be pressed, this does nothing.</summary>
public class OffReason : TooltipTrigger
{
    bool _wasOff;

    /// <summary>Leads to what is missing, instead of only naming it.</summary>
    public Action? WayOut { get; set; }

    public override bool Explains => IsOff && base.Explains;

    /// <summary>A busy button isn't off.</summary>
    bool IsOff => GetComponent<Button>() is { Interactable: false } && GetComponent<SemaphoreButtonListener>() is not { Interactable: true };

    /// <summary>A button that has just taken the click may be off by the end of it.</summary>
    public override void OnPointerDown(PointerEvent e) => _wasOff = IsOff;

    public override void OnPointerClick(PointerEvent? e)
    {
        if (!_wasOff)
            return;
        if (WayOut != null)
            WayOut();
        else if (Header != null || Description != null)
            base.OnPointerClick(e);
    }
}
