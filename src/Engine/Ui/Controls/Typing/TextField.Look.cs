/*
 * Brings a text field's label, placeholder and cursor in line with its state. ShowText builds the
 * shown string after each change and ends in ShowCursor, which also runs on every late update
 * while the field is focused, for blinking and scrolling. ShowCursor first shifts the label until
 * the caret is in view, then lays the cursor over it, so both share the layout's coordinates.
 */
using System;
using System.Numerics;
using Vantro.Engine.Input;
using Vantro.Engine.Text;

namespace Vantro.Engine.Ui;

/// <summary>How a text field shows its text, caret and selection.</summary>
public partial class TextField
{
    /// <summary>Shows the text as it is now, with what is being composed in it.</summary>
    private void ShowText()
    {
        // Restarts the blinking, so the caret is visible right after each change.
        blinkStart = Clock.UnscaledTime;
        // One dot for each UTF-16 unit, so that caret indexes fit the dots as they fit the text.
        var visible = IsHidden ? new string('•', text.Length) : text;
        shown = composing.Length == 0 ? visible : visible.Insert(Math.Min(edit.Caret, visible.Length), composing);
        if (label != null)
        {
            label!.Wrap = lines != TextLines.Single;
            label.Text = shown;
        }

        if (placeholder != null)
        {
            placeholder!.Enabled = shown.Length == 0;
        }

        if (IsCreated && label != null)
        {
            ShowCursor();
        }
    }

    private void ShowCursor()
    {
        // Made on first focus; a field that never had the keyboard has no cursor object.
        if (cursor is null && IsFocused)
        {
            MakeCursor();
        }

        if (cursor is null)
        {
            return;
        }

        var layout = label!.Layout;
        var caret = Math.Min(edit.Caret + composing.Length, layout.Text.Length);
        // Must precede Follow, which copies the label's position after the shift.
        KeepInView(layout.CaretAt(caret));
        Follow(cursor.UiTransform!, label.UiTransform!);
        var place = layout.CaretAt(caret);
        if (place.Height == 0)
        {
            place = EmptyCaret();
        }

        var area = new Rect(place.Foot.X - caretWidth / 2, place.Foot.Y, caretWidth, place.Height);
        // On for the first half of each 1.06 seconds: 0.6 seconds after a change it is off, after
        // 1.1 on again.
        var isOn = IsFocused && (Clock.UnscaledTime - blinkStart) % (BlinkTime * 2) < BlinkTime;
        cursor.Show(isOn && !readOnly ? area : null, caretColor, selectionColor);
        // The marks are rebuilt only when caret, anchor or layout have changed, not with every
        // blink.
        if (marked != (caret, edit.Anchor, layout.Version))
        {
            marked = (caret, edit.Anchor, layout.Version);
            cursor.Mark(layout, edit.Start, IsFocused ? edit.End : edit.Start, edit.Caret, edit.Caret + composing.Length);
        }

        if (IsFocused)
        {
            TextInput.Area = Rect.Around(area, label.LayoutToScreen);
        }
    }

    /// <summary>
    /// The cursor gets the label's parent because Follow copies anchors and offsets, which mean the
    /// same only under the same parent. It takes no raycasts and no part in automatic layout.
    /// </summary>
    private void MakeCursor()
    {
        var home = label!.UiTransform!;
        var o = new SceneObject("cursor", ui: true);
        o.Transform.SetParent(home.Parent, keepWorldPlace: false);
        o.Transform.SiblingIndex = home.SiblingIndex;
        cursor = o.AddComponent<TextCursor>();
        cursor.RaycastTarget = false;
        o.AddComponent<LayoutElement>().IgnoreLayout = true;
    }

    /// <summary>Moves a text that is longer than the field, so that the caret is seen.</summary>
    private void KeepInView(TextCaret caret)
    {
        var area = label!.UiTransform!;
        var moved = area.AnchoredPosition - labelHome;
        var size = area.Size;
        if (!IsFocused)
        {
            moved = Vector2.Zero;
        }
        else if (lines == TextLines.Single)
        {
            // In a mirror the element moves the other way than the letters in it.
            moved.X = Fonts.Side * Math.Clamp(Fonts.Side * moved.X, -caret.Foot.X, Math.Max(-caret.Foot.X, size.X - caretWidth - caret.Foot.X));
            // A text that fits whole goes back to its home, so deleting leaves no stale shift.
            moved.X = label.Layout.Area.Width <= size.X ? 0 : moved.X;
        }
        else
        {
            // Offsets that put the caret's top at the field's upper edge, and its foot at the same
            // edge. With a field 100 high, a foot at -150 and a height of 20, the shift may be 50
            // to 130; from 0 it becomes 50, the smallest move that helps.
            var (top, bottom) = (-caret.Foot.Y - caret.Height, -caret.Foot.Y);
            // Min and Max keep the bounds in order when a line is taller than the field;
            // Math.Clamp throws if they are reversed.
            moved.Y = Math.Clamp(moved.Y, Math.Min(top, bottom - size.Y), Math.Max(top, bottom - size.Y));
            moved.Y = label.Layout.Area.Height <= size.Y ? 0 : moved.Y;
        }

        area.AnchoredPosition = labelHome + moved;
    }

    /// <summary>
    /// Stands in when the layout gives a caret without height. In a centred field 40 high with a
    /// line height of 24, the foot lies at -32, leaving 8 above and below.
    /// </summary>
    private TextCaret EmptyCaret()
    {
        var size = label!.UiTransform!.Size;
        var height = label.Size * 1.2f;
        var x = Fonts.SideOf(label.Align) switch
        {
            TextAlignment.Center => size.X / 2,
            TextAlignment.End or TextAlignment.Right => size.X,
            _ => 0,
        };
        var y = label.VerticalAlign switch
        {
            VerticalAlignment.Top => -height,
            VerticalAlignment.Bottom => -size.Y,
            _ => (-size.Y - height) / 2,
        };
        return new TextCaret(new Vector2(x, y), height);
    }

    private static void Follow(RectTransform to, RectTransform from)
    {
        (to.AnchorMin, to.AnchorMax, to.Pivot) = (from.AnchorMin, from.AnchorMax, from.Pivot);
        (to.SizeDelta, to.AnchoredPosition) = (from.SizeDelta, from.AnchoredPosition);
    }
}
