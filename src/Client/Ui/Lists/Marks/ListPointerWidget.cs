/*
 * Places a pointer at the horizontal middle of one element. Binding takes the first selection from
 * the context and draws it; later SetSelectedIndex only stores an index, and the pointer moves
 * when SetWidgetData next runs.
 */
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Moves a pointer under the middle of the selected element of a row.</summary>
public class ListPointerWidget : Widget<ListPointerData>
{
    int _selectedIndex;

    /// <summary>The owner refreshes the widget afterwards.</summary>
    public void SetSelectedIndex(int newIndex)
    {
        // An index outside the list leaves the former selection in place.
        if (IsInList(newIndex))
            _selectedIndex = newIndex;
    }

    protected override void OnDidBindContext()
    {
        if (m_context.TransformList is not { Count: > 0 })
            return;

        if (!IsInList(m_context.FirstSelectionIndex))
            m_context.FirstSelectionIndex = 0;
        _selectedIndex = m_context.FirstSelectionIndex;
        RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        var pointer = m_context.PointerTransform;
        if (pointer == null || !IsInList(_selectedIndex) || m_context.TransformList[_selectedIndex] == null)
            return;

        var area = m_context.TransformList[_selectedIndex].RectTransformToScreenSpace();
        // Only X changes: an area that begins at 100 and is 40 wide puts the pointer at 120.
        pointer.Position = new Vector3(area.Min.X + area.Width / 2, pointer.Position.Y, pointer.Position.Z);
    }

    /// <summary>
    /// A missing context or list counts as empty, so no index passes.
    /// </summary>
    bool IsInList(int index) => index >= 0 && index < (m_context?.TransformList?.Count ?? 0);
}
