/*
 * Context of ListPointerWidget, which sets FirstSelectionIndex to 0 when it lies outside
 * TransformList.
 */
using System.Collections.Generic;

namespace Vantro.Client.UI;

public class ListPointerData
{
    public RectTransform? PointerTransform;
    public List<RectTransform> TransformList = [];
    public int FirstSelectionIndex;
}
