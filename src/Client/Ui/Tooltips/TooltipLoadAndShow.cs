using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Opens the one tooltip of the game.</summary>
public class TooltipLoadAndShow : LoadAndShowUI<ITooltipContext>
{
    public void Show(ITooltipContext tooltipContext) => LoadAndShowWithContext(tooltipContext);

    public void Show(Vector2 position, LocaleTextContext? header, LocaleTextContext? description) => Show(new TooltipContext(position, header, description));

    public void Show(RectTransform uiElement, LocaleTextContext? header, LocaleTextContext? description) => Show(uiElement.AnchoredPosition, header, description);
}
