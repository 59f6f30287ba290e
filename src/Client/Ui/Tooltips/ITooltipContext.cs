using System.Numerics;

namespace Vantro.Client.UI;

public interface ITooltipContext
{
    /// <summary>Undefined lets the tooltip find a place where there is room.</summary>
    TooltipAnchor Anchor { get; }

    /// <summary>In pixels of the screen.</summary>
    Vector2 Position { get; }

    /// <summary>0 keeps what the template says.</summary>
    Vector2 Size { get; }
    LocaleTextContext? Header { get; }
    LocaleTextContext? Description { get; }
    bool ShouldOverrideDescriptionLocale { get; }
    string? DescriptionOverrideText { get; }
}
