namespace Vantro.Client.UI;

/// <summary>Explains a control to the mouse that rests there. A click does what the control does, and nothing else.</summary>
public class HoverTooltip : TooltipTrigger
{
    public override void OnPointerClick(PointerEvent? e)
    {
    }
}
