using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>What a tool stands in. Whoever grabs it beside its controls moves it, and a press brings it to the front.</summary>
public sealed class ToolWindow : Behaviour, IPointerDownHandler, IInitializeDragHandler, IDragHandler
{
    /// <summary>Units that a window leaves free around it, also in a small or upright game.</summary>
    const float Margin = 40;

    [Stored] string _title = "";
    [Stored] Sprite _icon;
    [Stored] ToolTime _shown;

    /// <summary>Opens and closes it: one of F1 to F11, or none.</summary>
    [Stored] Key _key;

    /// <summary>Makes room whenever the list of tools is opened or closed.</summary>
    [Stored] bool _goesWithList;

    /// <summary>The way from the pointer to the window; null when the pointer came down beside it.</summary>
    Vector2? _grabbed;

    Vector2 _size;

    public string Title => _title;

    public Sprite Icon => _icon;
    public Key Key => _key;

    public bool GoesWithList => _goesWithList;

    /// <summary>Stands on the tool's button, if there is news.</summary>
    public string Badge { get; set; } = "";

    public bool IsOpen => SceneObject.ActiveSelf;

    protected override void OnCreated() => _size = UiTransform!.SizeDelta;

    protected override void OnEnabled()
    {
        UiTransform!.SizeDelta = Vector2.Min(_size, ((RectTransform)Transform.Parent!).Size - new Vector2(2 * Margin));
        BringToFront();
    }

    public bool IsOfUse(ToolTime now) => _shown == ToolTime.Always || _shown == now;

    public void Toggle() => SceneObject.SetActive(!IsOpen);

    public void Open() => SceneObject.SetActive(true);

    public void Close() => SceneObject.SetActive(false);

    public void OnPointerDown(PointerEvent e) => BringToFront();

    public void OnInitializeDrag(PointerEvent e) => _grabbed = UiTransform!.ContainsScreenPoint(e.Position) ? UiTransform.AnchoredPosition - Place(e) : null;

    public void OnDrag(PointerEvent e)
    {
        if (_grabbed is { } grabbed)
            UiTransform!.AnchoredPosition = Place(e) + grabbed;
    }

    void BringToFront() => Transform.SiblingIndex = Transform.Parent!.Children.Count - 1;

    /// <summary>Never outside of the screen, so that the window can be grabbed again.</summary>
    Vector2 Place(PointerEvent e)
    {
        var screen = (RectTransform)Transform.Parent!;
        return Vector2.Clamp(screen.FromScreen(e.Position), screen.Rect.Min, screen.Rect.Max);
    }
}
