namespace Vantro.Engine.Ui;

public enum ScaleMatch
{
    /// <summary>Between width and height, as <see cref="CanvasScaler.Match"/> says.</summary>
    Blend,

    /// <summary>The reference size always fits; the canvas may be larger.</summary>
    Expand,

    /// <summary>The canvas is never larger than the reference size.</summary>
    Shrink,
}
