using System;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;

namespace Vantro.Client.UI;

/// <summary>
/// Explains what the mouse rests on: what a click on a <see cref="TooltipTrigger"/> would tell, or a <see cref="Hint"/>. It takes no clicks, and
/// after one it waits until the mouse has moved.
/// </summary>
public class HoverTips : Behaviour
{
    /// <summary>Seconds without a movement.</summary>
    const float RestTime = 0.45f;

    /// <summary>Between the bubble, what it explains, and the edge of the screen.</summary>
    const float Gap = 10;

    [Stored] RectTransform _bubble = null!;
    [Stored] TextLocalizer _header = null!;
    [Stored] TextLocalizer _description = null!;

    SceneObject? _hovered;
    bool _hasMoved;
    float _rested;

    protected override void OnUpdate()
    {
        var hovered = EventSystem.Current == null ? null : EventSystem.Current.Hovered;
        if (!ReferenceEquals(hovered, _hovered) || hovered != null && !hovered.ActiveInHierarchy)
        {
            // The element under a held button isn't told.
            (_hovered, _rested, _hasMoved) = (hovered, 0, _hasMoved && hovered != null);
            _bubble.SceneObject.SetActive(false);
        }

        if (Mouse.Delta != Vector2.Zero)
            (_hasMoved, _rested) = (true, 0);
        if (hovered == null || !_hasMoved || _rested > RestTime)
            return;

        _rested += Clock.UnscaledDelta;
        if (_rested > RestTime)
            Explain(UiEvents.ListenerAbove<IPointerClickHandler>(hovered));
    }

    void Explain(SceneObject? element)
    {
        if (element == null)
            return;

        var trigger = element.GetComponent<TooltipTrigger>();
        var (header, description) = trigger != null && trigger.Explains ? (trigger.Header, trigger.Description) : (element.GetComponent<Hint>()?.Words, null);
        if (LocaleTextContext.IsNullOrEmpty(header) && LocaleTextContext.IsNullOrEmpty(description))
            return;

        Show(_header, header);
        Show(_description, description);
        _bubble.SceneObject.SetActive(true);
        UiLayout.RebuildNow(_bubble);
        PlaceBeside(((RectTransform)element.Transform).ScreenRect);
    }

    static void Show(TextLocalizer label, LocaleTextContext? text)
    {
        label.SceneObject.SetActive(!LocaleTextContext.IsNullOrEmpty(text));
        if (!LocaleTextContext.IsNullOrEmpty(text))
            label.SetContext(text);
    }

    /// <summary>Above what lies in the lower half of the screen, else below.</summary>
    void PlaceBeside(Rect element)
    {
        var canvas = (RectTransform)_bubble.Parent!;
        var (low, high) = (canvas.FromScreen(element.Min), canvas.FromScreen(element.Max));
        var (size, area) = (_bubble.Rect.Size, canvas.Rect);
        var isAbove = (low.Y + high.Y) / 2 < area.Center.Y;
        var left = Math.Clamp((low.X + high.X - size.X) / 2, area.Min.X + Gap, Math.Max(area.Min.X + Gap, area.Max.X - size.X - Gap));
        var bottom = isAbove ? high.Y + Gap : low.Y - Gap - size.Y;
        _bubble.AnchoredPosition = new Vector2(left, bottom) + size / 2 - area.Center;
    }
}
