using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Lets a view scroll only while its content is larger than its window.</summary>
public class AutoScrollUnlocker : Behaviour
{
    [Stored] bool _verticalScroll;
    [Stored] bool _horizontalScroll;

    /// <summary>Puts the content back to its start when there is nothing to scroll.</summary>
    [Stored] bool _resetPosition = true;

    ScrollView? _scrollRect;

    protected override void OnCreated()
    {
        _scrollRect = GetComponent<ScrollView>();
        if (_scrollRect == null)
            Debug.LogError("Scroll Rect is unassigned!");
    }

    protected override void OnUpdate()
    {
        if (_scrollRect == null || _scrollRect.Content == null)
            return;

        var content = _scrollRect.Content;
        var hidden = content.Size - _scrollRect.Viewport.Size;
        if (_verticalScroll)
        {
            _scrollRect.Vertical = hidden.Y > 0;
            if (_resetPosition && !_scrollRect.Vertical && content.AnchoredPosition.Y > 0)
                content.AnchoredPosition *= Vector2.UnitX;
        }

        if (_horizontalScroll)
        {
            _scrollRect.Horizontal = hidden.X > 0;
            if (_resetPosition && !_scrollRect.Horizontal && content.AnchoredPosition.X > 0)
                content.AnchoredPosition *= Vector2.UnitY;
        }
    }
}
