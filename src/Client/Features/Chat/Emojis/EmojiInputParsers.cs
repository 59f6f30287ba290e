using System.Text;

namespace Vantro.Orvex.Emojis;

/// <summary>Follows one text field at a time and puts emoji into it.</summary>
public abstract class EmojiInputParser
{
    TextField? _inputField;

    public void Initialize(TextField inputField)
    {
        if (_inputField != null)
            return;
        _inputField = inputField;
        OnAttached(inputField);
        inputField.Changed.Add(OnChanged);
    }

    public void Release()
    {
        if (_inputField == null)
            return;
        _inputField.Changed.Remove(OnChanged);
        OnReleased(_inputField);
        _inputField = null;
    }

    protected virtual void OnAttached(TextField inputField)
    {
    }

    protected virtual void OnReleased(TextField inputField)
    {
    }

    /// <returns>Whether the text is another one now.</returns>
    protected abstract bool Parse(ref string text, ref int position);

    void OnChanged(string text)
    {
        var (field, position) = (_inputField!, _inputField!.CaretPosition);
        if (!Parse(ref text, ref position))
            return;

        EmojiInputHelper.SetInputText(field, text);
        field.CaretPosition = position;
    }
}

/// <summary>A smile of signs becomes its emoji as soon as a space follows.</summary>
public sealed class EmoticonInputParser : EmojiInputParser
{
    const int Space = 32;

    bool _incomingSpace;

    protected override void OnAttached(TextField inputField)
    {
        _incomingSpace = false;
        inputField.Validate += NoteSpace;
    }

    protected override void OnReleased(TextField inputField) => inputField.Validate -= NoteSpace;

    protected override bool Parse(ref string text, ref int position)
    {
        if (!_incomingSpace)
            return false;
        _incomingSpace = false;
        return EmojiInputHelper.ParseForEmoticons(ref text, ref position, false);
    }

    Rune NoteSpace(string text, int position, Rune character)
    {
        _incomingSpace |= character.Value == Space;
        return character;
    }
}

/// <summary>A code between colons becomes its emoji with the second colon.</summary>
public sealed class ShortcodeInputParser : EmojiInputParser
{
    protected override bool Parse(ref string text, ref int position) => EmojiInputHelper.ParseForShortcodes(ref text, ref position);
}
