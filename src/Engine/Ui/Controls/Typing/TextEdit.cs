using System;

namespace Vantro.Engine.Ui;

/// <summary>A text with a caret and a selection, as keys change it.</summary>
internal sealed class TextEdit
{
    private int caret;
    private int anchor;

    public string Text { get; private set; } = "";

    /// <summary>Where typing goes on; the selection reaches from <see cref="Anchor"/> to here.</summary>
    public int Caret => caret;

    public int Anchor => anchor;

    public int Start => Math.Min(caret, anchor);

    public int End => Math.Max(caret, anchor);

    public string Selected => Text[Start..End];

    public bool HasSelection => caret != anchor;

    public void Set(string text)
    {
        Text = text;
        MoveTo(Math.Min(caret, text.Length), select: false);
    }

    public void MoveTo(int to, bool select)
    {
        caret = Math.Clamp(to, 0, Text.Length);
        anchor = select ? Math.Clamp(anchor, 0, Text.Length) : caret;
    }

    public void Select(int from, int to) => (anchor, caret) = (Math.Clamp(from, 0, Text.Length), Math.Clamp(to, 0, Text.Length));

    /// <summary>Puts characters in place of the selection, as far as the rule and the limit allow. If they allow none, the selection stays.</summary>
    /// <param name="limit">Most characters in the whole text; 0 for any number.</param>
    public bool Insert(ReadOnlySpan<char> typed, CharacterValidator allow, int limit)
    {
        var (before, from, to, isAccepted) = (Text, anchor, caret, false);
        DeleteSelection();
        foreach (var rune in typed.EnumerateRunes())
        {
            var accepted = allow(Text, caret, rune);
            if (accepted.Value != 0 && (limit <= 0 || Text.Length + accepted.Utf16SequenceLength <= limit))
            {
                Text = Text.Insert(caret, accepted.ToString());
                MoveTo(caret + accepted.Utf16SequenceLength, select: false);
                isAccepted = true;
            }
        }

        if (!isAccepted)
        {
            Text = before;
            Select(from, to);
        }

        return before != Text;
    }

    /// <summary>Deletes the selection, or else what lies between the caret and another place.</summary>
    public bool Delete(int to)
    {
        if (!HasSelection)
        {
            MoveTo(to, select: true);
        }

        return DeleteSelection();
    }

    /// <summary>The start of the next or the previous word.</summary>
    public int NextWord(int step)
    {
        var at = caret;
        if (step < 0)
        {
            for (; at > 0 && !char.IsLetterOrDigit(Text[at - 1]); at--) { }
            for (; at > 0 && char.IsLetterOrDigit(Text[at - 1]); at--) { }
            return at;
        }

        for (; at < Text.Length && char.IsLetterOrDigit(Text[at]); at++) { }
        for (; at < Text.Length && !char.IsLetterOrDigit(Text[at]); at++) { }
        return at;
    }

    /// <summary>Selects the word around a place.</summary>
    public void SelectWord(int around)
    {
        var (from, to) = (around, around);
        for (; from > 0 && char.IsLetterOrDigit(Text[from - 1]); from--) { }
        for (; to < Text.Length && char.IsLetterOrDigit(Text[to]); to++) { }
        Select(from, to);
    }

    private bool DeleteSelection()
    {
        if (!HasSelection)
        {
            return false;
        }

        var (from, to) = (Start, End);
        Text = Text.Remove(from, to - from);
        MoveTo(from, select: false);
        return true;
    }
}
