using System.Numerics;

namespace Vantro.Client.UI;

public class TooltipContext(Vector2 position, LocaleTextContext? header, LocaleTextContext? description) : ITooltipContext
{
    public TooltipContext(LocaleTextContext? header, LocaleTextContext? description) : this(Vector2.Zero, header, description)
    {
    }

    public TooltipAnchor Anchor => TooltipAnchor.Undefined;
    public Vector2 Position { get; set; } = position;
    public Vector2 Size { get; set; }
    public LocaleTextContext? Header => header;
    public LocaleTextContext? Description => description;
    public bool ShouldOverrideDescriptionLocale => false;
    public string? DescriptionOverrideText => null;
    public IActionHandler? ActionHandler { get; set; }
}
