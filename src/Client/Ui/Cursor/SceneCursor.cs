using static Vantro.Orvex.Cursor.CursorManager;

namespace Vantro.Orvex.Cursor;

/// <summary>Has the mouse show what of a scene a click would choose.</summary>
public abstract class SceneCursor : Behaviour
{
    /// <summary>Seconds after which a resting mouse looks again, as things pass below it.</summary>
    const double Rest = 0.25;

    CursorType _shown;
    double _next;

    /// <summary>Finds the cursor for what lies under the mouse, which is over no element of the interface.</summary>
    protected abstract CursorType Find();

    protected override void OnUpdate()
    {
        if (!Mouse.IsPresent || Mouse.Delta == default && Clock.UnscaledTime < _next)
            return;

        _next = Clock.UnscaledTime + Rest;
        // Whoever drags the view chooses nothing.
        var isFree = !Mouse.IsDown(MouseButton.Left) && EventSystem.Current != null && EventSystem.Current.Hovered == null;
        Show(isFree ? Find() : CursorType.None);
    }

    protected override void OnDisabled() => Show(CursorType.None);

    void Show(CursorType type)
    {
        if (_shown == type)
            return;

        if (type == CursorType.None)
            CursorManager.Instance.Reset(_shown);
        else
            CursorManager.Instance.SetCursor(type);
        _shown = type;
    }
}
