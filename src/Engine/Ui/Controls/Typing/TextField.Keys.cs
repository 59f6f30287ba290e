/*
 * Turns the keyboard's strokes into edits of the field's text. OnUpdateSelected hands characters
 * to Type and other keys to Press, which moves the caret, edits, or ends the input. Edits happen
 * in the TextEdit first; Change then calls Take, which makes the result the field's text, shows it
 * and tells listeners. Press runs only while nothing is being composed, so an index in the label's
 * layout is also an index in the edited text.
 */
using System.Numerics;
using Vantro.Engine.Input;

namespace Vantro.Engine.Ui;

/// <summary>What keys do in a text field.</summary>
public partial class TextField
{
    public void OnUpdateSelected(UiEvent e)
    {
        if (!IsFocused)
        {
            return;
        }

        if (composing != Keyboard.Composition)
        {
            composing = readOnly ? "" : Keyboard.Composition;
            ShowText();
        }

        foreach (var stroke in Keyboard.Strokes)
        {
            // An earlier stroke, such as enter or escape, may have ended the input; the strokes
            // after it are dropped.
            if (!IsFocused)
            {
                break;
            }

            if (stroke.Key == Key.None)
            {
                Type(stroke.Text);
            }
            else if (TakeKey?.Invoke(stroke.Key) == true)
            {
                continue;
            }
            else if (stroke.Key == Key.Tab)
            {
                // Leads to the next control, as everywhere.
                return;
            }
            else if (composing.Length == 0)
            {
                Press(Keyboard.ByLetter(stroke.Key));
            }
        }

        // Not reached for tab, which leaves the event unused for whoever moves the selection.
        e.Use();
    }

    private void Press(Key key)
    {
        var (byWord, select, command) = (Keyboard.Ctrl || Keyboard.Alt, Keyboard.Shift, Keyboard.Command);
        var layout = label != null ? label!.Layout : null;
        var caret = edit.Caret;
        // Where the letters at the caret read from right to left, the next index lies to the left,
        // so the arrows trade places before the switch.
        if (layout?.CaretAt(caret).ReadsFromRight == true)
        {
            key = key switch { Key.LeftArrow => Key.RightArrow, Key.RightArrow => Key.LeftArrow, _ => key };
        }

        switch (key)
        {
            // Without shift, an arrow collapses the selection to its edge instead of stepping on
            // from the caret, even when Ctrl or Alt is held.
            case Key.LeftArrow when edit.HasSelection && !select:
                Move(edit.Start);
                break;
            case Key.RightArrow when edit.HasSelection && !select:
                Move(edit.End);
                break;
            case Key.LeftArrow:
                Move(byWord ? edit.NextWord(-1) : layout?.PreviousCaret(caret) ?? caret - 1);
                break;
            case Key.RightArrow:
                Move(byWord ? edit.NextWord(1) : layout?.NextCaret(caret) ?? caret + 1);
                break;
            case Key.UpArrow:
                Move(lines == TextLines.Single ? 0 : LineFrom(caret, -1));
                break;
            case Key.DownArrow:
                Move(lines == TextLines.Single ? text.Length : LineFrom(caret, 1));
                break;
            case Key.Home:
                Move(byWord ? 0 : LineEdge(caret, atEnd: false));
                break;
            case Key.End:
                Move(byWord ? text.Length : LineEdge(caret, atEnd: true));
                break;
            case Key.Backspace when !readOnly:
                // With a selection, Delete ignores the place given here and removes just what is
                // selected.
                Change(edit.Delete(byWord ? edit.NextWord(-1) : layout?.PreviousCaret(caret) ?? caret - 1));
                break;
            case Key.Delete when !readOnly:
                Change(edit.Delete(byWord ? edit.NextWord(1) : layout?.NextCaret(caret) ?? caret + 1));
                break;
            case Key.A when command:
                SelectAll();
                break;
            // Hidden text never reaches the clipboard from here. The copy comes before the
            // deletion, which empties the selection; a read-only field copies on X but deletes
            // nothing.
            case Key.C or Key.X when command && edit.HasSelection && !IsHidden:
                Clipboard.Text = edit.Selected;
                Change(key == Key.X && !readOnly && edit.Delete(caret));
                break;
            case Key.V when command:
                // A lone carriage return would be refused by Allow as a control character, running
                // two lines together.
                Type(Clipboard.Text.ReplaceLineEndings("\n"));
                break;
            case Key.Enter or Key.NumpadEnter when lines == TextLines.MultiNewline:
                Type("\n");
                break;
            case Key.Enter or Key.NumpadEnter:
                // Comes before Unfocus, so that Submitted is heard before Ended.
                submitted.Invoke(text);
                Unfocus();
                break;
            case Key.Escape:
                if (restoreOnCancel)
                {
                    // Raises Changed if the text differs, and precedes Unfocus so that Ended
                    // carries the restored text.
                    Text = before;
                }

                Unfocus();
                break;
        }

        void Move(int to)
        {
            edit.MoveTo(to, select);
            ShowText();
        }
    }

    private void Type(string typed)
    {
        if (!readOnly)
        {
            Change(edit.Insert(typed, allow, limit));
        }
    }

    private void Change(bool isNew)
    {
        if (isNew)
        {
            Take(tell: true);
        }
    }

    /// <summary>
    /// Aims at the middle of the neighbouring line: with a height of 20, step -1 looks 30 above the
    /// caret's foot and step 1 looks 10 below it.
    /// </summary>
    private int LineFrom(int caret, int step)
    {
        if (label == null)
        {
            return caret;
        }

        var place = label!.Layout.CaretAt(caret);
        return label.Layout.CaretIndexAt(place.Foot + new Vector2(0, place.Height * (0.5f - step)));
    }

    private int LineEdge(int caret, bool atEnd)
    {
        if (label == null)
        {
            return atEnd ? text.Length : 0;
        }

        var all = label!.Layout.Lines;
        for (var i = 0; i < all.Length; i++)
        {
            var isLast = i == all.Length - 1;
            if (caret < all[i].End || isLast)
            {
                return !atEnd ? all[i].Start : isLast ? text.Length : label.Layout.PreviousCaret(all[i].End);
            }
        }

        return caret;
    }
}
