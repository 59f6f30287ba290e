namespace Vantro.Client.UI;

/// <summary>Where the bubble lies, seen from the point that it is about.</summary>
public enum TooltipAnchor
{
    Undefined = -1, TopLeft, TopCenter, TopRight, MidLeft, MidRight, BottomLeft, BottomCenter, BottomRight
}
