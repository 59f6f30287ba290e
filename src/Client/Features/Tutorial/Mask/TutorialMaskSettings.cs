using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>How a target is shown while the rest of the screen is dark. Offsets are in units of the screen.</summary>
public interface IMaskSettings
{
    MaskShape Shape { get; }
    Vector2 PositionOffset { get; }

    /// <summary>Added to the target's own size.</summary>
    Vector2 SizeOffset { get; }

    /// <summary>Undefined lets the words find a place where there is room.</summary>
    TooltipAnchor Anchor { get; }
    Vector2 TooltipPositionOffset { get; }
}

public class TutorialMaskSettings : SettingsAsset, IMaskSettings
{
    [Stored] MaskShape _shape = MaskShape.Rect;
    [Stored] Vector2 _positionOffset;
    [Stored] Vector2 _sizeOffset = new(0.5f, 0.5f);
    [Stored] TooltipAnchor _tooltipAnchor = TooltipAnchor.Undefined;
    [Stored] Vector2 _tooltipPositionOffset;

    public MaskShape Shape => _shape;
    public Vector2 PositionOffset => _positionOffset;
    public Vector2 SizeOffset => _sizeOffset;
    public TooltipAnchor Anchor => _tooltipAnchor;
    public Vector2 TooltipPositionOffset => _tooltipPositionOffset;

    public void ApplySettings(IMaskSettings settings) => (_shape, _positionOffset, _sizeOffset, _tooltipAnchor, _tooltipPositionOffset) =
        (settings.Shape, settings.PositionOffset, settings.SizeOffset, settings.Anchor, settings.TooltipPositionOffset);
}
