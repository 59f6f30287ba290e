using System.Globalization;
using System.Linq;
using System.Text;

namespace Vantro.Client.UI;

/// <summary>Lets the player type one text, and refuses what the game's letters can't write.</summary>
public class InputFieldPopupViewController : ViewController<InputFieldPopupViewControllerContext>, IDataContextProvider
{
    const int EmojiMinCharValue = 65536;
    const int VariationSelector = 65039;
    const int CombiningEnclosingKeycap = 8419;
    const int MinEmojiModifier = 127995;
    const int MaxEmojiModifier = 127999;
    const int ZeroWidthJoiner = 8205;
    const int FirstMinSymbol = 8400;
    const int FirstMaxSymbol = 10239;
    const int SecondMinSymbol = 10496;
    const int SecondMaxSymbol = 11263;

    static readonly int HasSeveralLinesHash = NameHash.Of("HasSeveralLines");
    static readonly int[] OtherEmojiList = [169, 174, 8252, 8265, 12336, 12349, 12951, 12953];

    /// <summary>Makes room for several lines.</summary>
    [Stored(Optional = true)] Animator? _animator;
    [Stored] TextLocalizer _titleText;
    [Stored] InputFieldWidget _inputField;
    [Stored(Optional = true)] TextLocalizer? _characterLimitText;
    [Stored] GenericButtonWidget _confirmButton;
    [Stored(Optional = true)] TextSuggestionListWidget? _textSuggestionWidget;

    /// <summary>A press beside the box closes it, but never takes away what was typed.</summary>
    [Stored(Optional = true)] Button? _beside;

    /// <summary>The label whose font decides what can be written.</summary>
    [Stored] Label _inputFieldTextComponent;
    [Stored] LocaleTextContext _invalidCharactersTitle = new();
    [Stored] LocaleTextContext _invalidCharactersMessage = new();

    readonly InputFieldContext _inputFieldContext = new();
    string _outputText = "";

    TextSuggestionListWidgetContext? Suggestions => _textSuggestionWidget != null ? _textSuggestionWidget.Context : null;

    /// <summary>A field that isn't shown yet can't be written in.</summary>
    public override bool ResetFocus()
    {
        _inputField.Focus();
        return true;
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear(ref SectionManager.Leaving, CloseWithSection);
        Hear(ref m_context.OnTitleLocaleUpdatedEvent, ShowTitle);
        ShowTitle();
        BindInput();
        OnClick(_confirmButton, ConfirmInput);
        if (_textSuggestionWidget != null && m_context.TextSuggestionListContext is { } suggestions)
        {
            suggestions.OnTextSuggestionButtonPressed = OnSuggestionPressed;
            _textSuggestionWidget.BindDataContext(this, suggestions);
        }

        ShowState();
        m_context.OnBackButtonClicked -= Close;
        m_context.OnBackButtonClicked += Close;
    }

    /// <summary>Whoever has pressed something that takes no press goes on typing.</summary>
    protected override void OnUpdate()
    {
        if (canvasController.VisibilityState == VisibilityState.Visible && EventSystem.Current is { Selected: null })
            _inputField.Focus();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        m_context.OnBackButtonClicked -= Close;
        _inputFieldContext.OnValidateInput = null;
        _inputFieldContext.OnInputFieldValueChanged = null;

        _confirmButton.ReleaseDataContext();
        _inputField.Submitted.Remove(OnSubmitted);
        _inputField.Disable();
        _inputField.ReleaseDataContext();
    }

    internal bool HasInvalidCharacters(string input)
    {
        var label = _inputFieldTextComponent;
        if (label == null)
            return false;

        var runes = input.EnumerateRunes().ToArray();
        return runes.Where((rune, i) => !IsValid(label, rune, i + 1 < runes.Length ? runes[i + 1].Value : 0)).Any();
    }

    /// <summary>Letters of the font, signs that a later font may know, and the ends of lines, which only a field with several of them takes.</summary>
    static bool IsValid(Label label, Rune rune, int next) =>
        rune.Value == '\n' || Fonts.Layouter.Shaper.HasCharacter(label.Font, rune)
        || next is CombiningEnclosingKeycap or VariationSelector or (>= MinEmojiModifier and <= MaxEmojiModifier)
        || rune.Value is >= EmojiMinCharValue or ZeroWidthJoiner or VariationSelector or (>= FirstMinSymbol and <= FirstMaxSymbol) or (>= SecondMinSymbol and <= SecondMaxSymbol)
        || OtherEmojiList.Contains(rune.Value);

    void BindInput()
    {
        _outputText = m_context.InputText ?? "";
        _inputFieldContext.InitialText = _outputText;
        _inputFieldContext.PlaceholderText = m_context.PlaceHolderText;
        _inputFieldContext.OnValidateInput = m_context.OnValidateInput;
        _inputFieldContext.CharacterValidation = m_context.CharacterValidation;
        _inputFieldContext.ContentType = m_context.ContentType;
        _inputFieldContext.IsMultiLine = m_context.IsMultiLine;
        _animator.SetBoolSafe(HasSeveralLinesHash, m_context.IsMultiLine);
        _inputFieldTextComponent.VerticalAlign = m_context.IsMultiLine ? VerticalAlignment.Top : VerticalAlignment.Middle;
        _inputFieldContext.OnInputFieldValueChanged = OnInputFieldValueChanged;
        _inputField.Enable();
        _inputField.BindDataContext(this, _inputFieldContext);
        _inputField.Submitted.Add(OnSubmitted);
        _inputField.CharacterLimit = m_context.CharacterLimit;
        _inputField.RefreshAppearance();
        _inputField.Focus();
    }

    void OnInputFieldValueChanged(string text)
    {
        _outputText = text;
        if (Suggestions != null)
            Suggestions.CurrentTypedText = text;
        ShowState();
        m_context.OnInputValueChanged?.Invoke(text);
    }

    void ShowTitle()
    {
        if (m_context.TitleLocaleContext != null)
            _titleText.SetContext(m_context.TitleLocaleContext);
    }

    void ShowState()
    {
        var isKnown = m_context.CanConfirmInvalidText || Suggestions == null || Suggestions.SuggestionIndices.Count > 0;
        _confirmButton.OverrideInteractable(new StringInfo(_outputText.Trim()).LengthInTextElements >= m_context.CharacterMinimum && isKnown);
        if (_beside != null)
            _beside.Interactable = _outputText == (m_context.InputText ?? "");
        if (_characterLimitText != null)
            _characterLimitText.SetTextParameters(LocaleUtilities.LocalizeNumber(m_context.CharacterLimit - _outputText.Length));
    }

    void OnSuggestionPressed(string text)
    {
        _inputFieldContext.InitialText = text;
        _inputField.RefreshAppearance();
        OnInputFieldValueChanged(text);
        if (m_context.ConfirmOnSuggestionClicked)
            ConfirmInput();
    }

    void OnSubmitted(string text)
    {
        if (_confirmButton.Interactable)
            ConfirmInput();
    }

    void ConfirmInput()
    {
        if (HasInvalidCharacters(_outputText))
        {
            MessageBox.Show(MessageBoxContext.Message(_invalidCharactersTitle, _invalidCharactersMessage));
            return;
        }

        m_context.OnConfirmed?.Raise(_outputText);
        if (m_context.TextSuggestionListContext is { } suggestions)
            m_context.OnSuggestionsConfirmed?.Raise(_outputText, suggestions.SuggestionIndices);
        canvasController.Hide();
    }

    void Close()
    {
        m_context.OnClosed?.Raise();
        canvasController.Hide();
    }
}
