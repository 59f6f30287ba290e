using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// Explains what the mouse rests on: what a click on a <see cref="TooltipTrigger"/> would tell, or a <see cref="Hint"/>, also of a scene. It takes no
/// clicks, and after one it waits until the mouse has moved.
/// </summary>
public class HoverTips : Behaviour
{
    /// <summary>Seconds without a movement.</summary>
    const float RestTime = 0.45f;

    /// <summary>The space between the bubble, what it explains, and the edge of the screen.</summary>
    const float Gap = 10;

    /// <summary>A bubble beyond the edge of a panel must still be seen to belong to its element.</summary>
    const float FarthestFromElement = 300;

    [Stored] RectTransform _bubble;
    [Stored] TextLocalizer _header;
    [Stored] TextLocalizer _description;

    SceneObject? _hovered;
    bool _hasMoved;
    float _rested;

    protected override void OnUpdate()
    {
        var hovered = FindHovered();
        if (!ReferenceEquals(hovered, _hovered) || hovered != null && !hovered.ActiveInHierarchy)
        {
            // The element under a held button isn't told.
            (_hovered, _rested, _hasMoved) = (hovered, 0, _hasMoved && hovered != null);
            _bubble.SceneObject.SetActive(false);
        }

        if (Mouse.Delta != Vector2.Zero)
            (_hasMoved, _rested) = (true, 0);
        // Whoever is shown what to press needs no other words.
        if (hovered == null || !_hasMoved || _rested > RestTime || TutorialManager.IsBlockingInput)
            return;

        _rested += Clock.UnscaledDelta;
        if (_rested > RestTime)
            Explain(hovered.Transform is RectTransform ? UiEvents.ListenerAbove<IPointerClickHandler>(hovered) : hovered);
    }

    /// <summary>What could be chosen in a scene has its name already.</summary>
    static SceneObject? FindHovered()
    {
        if (EventSystem.Current == null || EventSystem.Current.Hovered != null)
            return EventSystem.Current == null ? null : EventSystem.Current.Hovered;
        return Mouse.IsPresent && CursorManager.Instance.Current == CursorManager.CursorType.None && SceneHint.Under(Mouse.Position) is { } hint ? hint.SceneObject : null;
    }

    void Explain(SceneObject? element)
    {
        if (element == null)
            return;

        var trigger = element.GetComponent<TooltipTrigger>();
        var (header, description) = trigger != null && trigger.Explains ? (trigger.Header, trigger.Description)
            : element.GetComponent<Hint>() is { Enabled: true } hint ? (hint.Words, hint.More) : default;
        if (LocaleTextContext.IsNullOrEmpty(header) && LocaleTextContext.IsNullOrEmpty(description))
            return;

        _description.ClearTextOverride();
        Show(_header, header);
        Show(_description, description);
        if (trigger is { ShouldOverrideDescriptionLocale: true, DescriptionOverrideText: { Length: > 0 } words })
            _description.OverrideLocalizedText(words);
        _bubble.SceneObject.SetActive(true);
        UiLayout.RebuildNow(_bubble);
        PlaceBeside(element.Transform as RectTransform);
    }

    static void Show(TextLocalizer label, LocaleTextContext? text)
    {
        label.SceneObject.SetActive(!LocaleTextContext.IsNullOrEmpty(text));
        if (!LocaleTextContext.IsNullOrEmpty(text))
            label.SetContext(text);
    }

    /// <summary>Above what lies in the lower half of the screen, else below; and outside its panel, whose other values can still be read, where that is near.</summary>
    /// <param name="element">Null for the place of the mouse.</param>
    void PlaceBeside(RectTransform? element)
    {
        var canvas = (RectTransform)_bubble.Parent!;
        var own = canvas.FromScreen(element == null ? new Rect(Mouse.Position, Vector2.Zero) : element.ScreenRect);
        var (size, area) = (_bubble.Rect.Size, canvas.Rect);
        var room = new Rect(area.Min + new Vector2(Gap), Vector2.Max(area.Size - size - new Vector2(2 * Gap), Vector2.Zero));
        var middle = Vector2.Clamp(own.Center - size / 2, room.Min, room.Max);
        var place = new Vector2(middle.X, own.Center.Y < area.Center.Y ? own.Max.Y + Gap : own.Min.Y - Gap - size.Y);
        for (var parent = element == null ? null : element.Parent as RectTransform; parent != null; parent = parent.Parent as RectTransform)
        {
            if (parent.GetComponent<Box>() != null)
                place = Outside(canvas.FromScreen(parent.ScreenRect)) ?? place;
        }

        _bubble.AnchoredPosition = place + size / 2 - area.Center;

        Vector2? Outside(Rect panel)
        {
            var (nearest, found) = (FarthestFromElement, (Vector2?)null);
            Try(panel.Max.Y - own.Max.Y, new Vector2(middle.X, panel.Max.Y + Gap));
            Try(own.Min.Y - panel.Min.Y, new Vector2(middle.X, panel.Min.Y - Gap - size.Y));
            Try(own.Min.X - panel.Min.X, new Vector2(panel.Min.X - Gap - size.X, middle.Y));
            Try(panel.Max.X - own.Max.X, new Vector2(panel.Max.X + Gap, middle.Y));
            return found;

            void Try(float distance, Vector2 corner)
            {
                if (distance < nearest && Vector2.Clamp(corner, room.Min, room.Max) == corner)
                    (nearest, found) = (distance, corner);
            }
        }
    }
}
