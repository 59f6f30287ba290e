using System;
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Keeps at most one of several components of one kind on an object switched on.</summary>
public class SiblingController<T> where T : Behaviour
{
    readonly List<T> m_siblings;
    readonly T _widget;
    readonly Action<T>? _onEnabledActionOnSibling;

    /// <param name="onEnabledActionOnSibling">What the owner does with each of the others when it comes on. May be null.</param>
    public SiblingController(T containingWidget, Action<T>? onEnabledActionOnSibling)
    {
        _widget = containingWidget;
        _onEnabledActionOnSibling = onEnabledActionOnSibling;
        m_siblings = containingWidget.GetComponents<T>();
    }

    /// <summary>Writing true switches the others off.</summary>
    public bool selfEnabled
    {
        get => _widget.Enabled;
        set
        {
            if (!value)
                return;

            m_siblings.Remove(_widget);
            foreach (var sibling in m_siblings)
            {
                sibling.Enabled = false;
                _onEnabledActionOnSibling?.Invoke(sibling);
            }
        }
    }
}
