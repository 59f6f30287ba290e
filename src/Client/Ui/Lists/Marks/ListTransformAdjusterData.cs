using System.Collections.Generic;

namespace Vantro.Client.UI;

public class ListTransformAdjusterData
{
    public List<RectTransform> TransformsToAdjust = [];

    /// <summary>The elements that they are to span, in order.</summary>
    public List<RectTransform> TransformList = [];
    public ListTransformScaleMode ListTransformScaleMode;
    public ListTransformMovementMode ListTransformMovementMode;
}
