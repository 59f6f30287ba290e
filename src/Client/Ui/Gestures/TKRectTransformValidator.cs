using System.Numerics;
using Vantro.Engine;
using Vantro.Engine.Input;

/// <summary>Lets a gesture begin only on an element, or only beside it.</summary>
public class TKRectTransformValidator(RectTransform rectArea, bool outsideIsValid)
{
    public RectTransform rectArea { get; set; } = rectArea;

    /// <param name="touchPosition">In pixels of the screen.</param>
    public bool Validate(Vector2 touchPosition) => rectArea.ContainsScreenPoint(touchPosition) != outsideIsValid;

    public bool Validate(Touch touch) => Validate(touch.Position);
}
