using System.Collections.Generic;
using Vantro.Engine;

namespace Vantro.Client.UI;

public class ListPointerData
{
    public RectTransform? PointerTransform;
    public List<RectTransform> TransformList = [];
    public int FirstSelectionIndex;
}
