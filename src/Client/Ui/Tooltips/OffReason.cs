#nullable enable
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>Tells why the button beside it is off. While it can be pressed, this does nothing.</summary>
public class OffReason : TooltipTrigger
{
    public override void OnPointerClick(PointerEvent e)
    {
        if (GetComponent<Button>() is { Interactable: false } && (Header != null || Description != null))
            base.OnPointerClick(e);
    }
}
