namespace Vantro.Orvex.Cursor;

/// <summary>Lets the mouse tell what a click or a drag would do.</summary>
public class CursorManager : MonoSingleton<CursorManager>
{
    [Stored(Optional = true)] CursorDefinition? _none;
    [Stored(Optional = true)] CursorDefinition? _resizeHorizontal;
    [Stored(Optional = true)] CursorDefinition? _choose;
    [Stored(Optional = true)] CursorDefinition? _attack;
    [Stored(Optional = true)] CursorDefinition? _write;

    readonly MouseCursor?[] _cursors = new MouseCursor?[5];
    SceneObject? _hovered;

    public enum CursorType
    {
        None = 0,
        ResizeHorizontal = 1,

        /// <summary>Something of the map.</summary>
        Choose = 2,

        /// <summary>The same, and it is hostile.</summary>
        Attack = 3,

        /// <summary>A text that can be changed.</summary>
        Write = 4,
    }

    /// <summary>The one that shows.</summary>
    public CursorType Current { get; private set; }

    /// <summary>Null for a type that has none.</summary>
    public CursorDefinition? GetCursorDefinition(CursorType type) => type switch
    {
        CursorType.None => _none,
        CursorType.ResizeHorizontal => _resizeHorizontal,
        CursorType.Choose => _choose,
        CursorType.Attack => _attack,
        CursorType.Write => _write,
        _ => null,
    };

    public void SetCursor(CursorType type)
    {
        Current = type;
        Mouse.Cursor = _cursors[(int)type];
    }

    public void Reset() => SetCursor(CursorType.None);

    /// <summary>Takes back the caller's own: another one's stays.</summary>
    public void Reset(CursorType type)
    {
        if (Current == type)
            Reset();
    }

    protected override void Initialize()
    {
        for (var i = 0; i < _cursors.Length; i++)
            _cursors[i] = GetCursorDefinition((CursorType)i) is { } shown ? new MouseCursor(shown.Texture, shown.Hotspot) : null;
        Reset();
    }

    protected override void OnUpdate()
    {
        var hovered = EventSystem.Current == null ? null : EventSystem.Current.Hovered;
        if (ReferenceEquals(hovered, _hovered))
            return;

        _hovered = hovered;
        if (hovered != null && hovered.GetComponentInParent<TextField>() is { } field && field.IsInteractable())
            SetCursor(CursorType.Write);
        else
            Reset(CursorType.Write);
    }

    protected override void OnDestroyed() => Mouse.Cursor = null;
}
