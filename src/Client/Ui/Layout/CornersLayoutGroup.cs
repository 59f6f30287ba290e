/*
 * Matches the instances of a dynamic list to corners by index whenever RefreshAppearance is
 * called; nothing here runs by itself. One event goes out before the first entry moves and one
 * after the last. AttachAnchors places a single entry and raises neither event when called alone.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Pins each entry of a list to a corner of its parent.</summary>
public class CornersLayoutGroup : Behaviour, IRefreshHandler, ISceneComponent
{
    [Stored] DynamicListContainer m_container;

    /// <summary>The corner of the first entry, of the second, and so on. Entries beyond stay where they are.</summary>
    [Stored] Corner[] m_playerCorners = [];

    Action<IRefreshHandler>? _aboutToRefresh;
    Action<IRefreshHandler>? _didRefresh;

    public enum Corner
    {
        UpperLeft = 0, UpperRight = 1, LowerLeft = 2, LowerRight = 3
    }

    public event Action<IRefreshHandler> AboutToRefreshEvent
    {
        // Taking the handler out before adding it means that one who subscribes twice is still
        // called once.
        add => _aboutToRefresh = _aboutToRefresh - value + value;
        remove => _aboutToRefresh -= value;
    }

    public event Action<IRefreshHandler> DidRefreshEvent
    {
        add => _didRefresh = _didRefresh - value + value;
        remove => _didRefresh -= value;
    }

    public void RefreshAppearance()
    {
        _aboutToRefresh?.Raise(this);
        for (var i = 0; i < Math.Min(m_container.Instances.Count, m_playerCorners.Length); i++)
            AttachAnchors((RectTransform)m_container.Instances[i].Transform, m_playerCorners[i]);
        _didRefresh?.Raise(this);
    }

    public void AttachAnchors(RectTransform element, Corner ancorCorner)
    {
        // An undefined value leaves anchors and pivot alone, and only the offset is cleared.
        // LowerRight, for example, puts all three at (1, 0).
        if (Enum.IsDefined(ancorCorner))
        {
            var right = ancorCorner is Corner.UpperRight or Corner.LowerRight;
            var upper = ancorCorner is Corner.UpperLeft or Corner.UpperRight;
            element.AnchorMin = element.AnchorMax = element.Pivot = new Vector2(right ? 1 : 0, upper ? 1 : 0);
        }

        element.AnchoredPosition = Vector2.Zero;
    }
}
