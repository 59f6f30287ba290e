#nullable enable
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>Tells why the button beside it is off. While it can be pressed, this does nothing.</summary>
public class OffReason : TooltipTrigger, IPointerDownHandler
{
    bool _wasOff;

    /// <summary>A button that has just taken the click may be off by the end of it, and a busy one isn't off.</summary>
    public void OnPointerDown(PointerEvent e) => _wasOff = GetComponent<Button>() is { Interactable: false } && GetComponent<SemaphoreButtonListener>() is not { Interactable: true };

    public override void OnPointerClick(PointerEvent e)
    {
        if (_wasOff && (Header != null || Description != null))
            base.OnPointerClick(e);
    }
}
