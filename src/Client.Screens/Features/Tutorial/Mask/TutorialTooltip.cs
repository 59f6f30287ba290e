using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>What stands beside a target.</summary>
public class TutorialTooltipContext : ITooltipContext
{
    public TooltipAnchor Anchor { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 Size { get; set; }
    public LocaleTextContext? Header { get; set; }
    public LocaleTextContext? Description { get; set; }
    public bool ShouldOverrideDescriptionLocale => false;
    public string? DescriptionOverrideText => null;
}

/// <summary>The bubble with the words. A step without words has none.</summary>
public class TutorialTooltipWidget : TooltipWidget
{
    [Stored] SceneObject[] _parts = [];

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        foreach (var part in _parts)
            part.SetActive(m_context.Header != null || m_context.Description != null);
    }
}
