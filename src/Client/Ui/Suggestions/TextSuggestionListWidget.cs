/*
 * Connects a TextSuggester to a fixed row of buttons. Binding listens for the suggester's status
 * and gives each button a context; a change of the typed text or of the status then runs Fill,
 * which searches and spreads the words over the buttons. A click goes back through OnButtonPressed
 * to the callback in the list's context.
 */
using System.Collections.Generic;

namespace Vantro.Client.UI;

/// <summary>Offers words under a field while the player types: as many as it has buttons.</summary>
public class TextSuggestionListWidget : Widget<TextSuggestionListWidgetContext>, IDataContextProvider
{
    [Stored] TextSuggestionButtonWidget[] _textSuggestionButtons = [];

    /// <summary>Says that words are being looked up, or that there is none.</summary>
    [Stored(Optional = true)] Label? _noSuggestionText;
    [Stored(Optional = true)] TextLocalizer? _noSuggestionTextLocalizer;

    readonly List<TextSuggestionButtonWidgetContext> _buttons = [];

    protected override void OnDidBindContext()
    {
        if (m_context.TextSuggester != null)
            Hear(ref m_context.TextSuggester.DataStatusUpdated, OnDataStatusUpdated);
        ShowMessage();

        // The contexts are made anew for each binding, at the same positions as the buttons, so
        // Fill can address a button by the index of its word.
        _buttons.Clear();
        for (var i = 0; i < _textSuggestionButtons.Length; i++)
        {
            var button = new TextSuggestionButtonWidgetContext { Index = i, OnButtonPressed = OnButtonPressed };
            _buttons.Add(button);
            _textSuggestionButtons[i].BindDataContext(this, button);
        }

        if (m_context.ShouldPopulateListAtStart)
            Fill();
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var button in _textSuggestionButtons)
        {
            if (button != null)
                button.ReleaseDataContext();
        }

        m_context.OnTextSuggestionButtonPressed = null;
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        // Other changes of the context don't start a search.
        if ((dirtyFlags & TextSuggestionListWidgetContext.ReactiveFlags.CurrentTypedText) != 0)
            Fill();
    }

    void OnDataStatusUpdated(DataStatus status)
    {
        // Chooses the wording first; Fill then decides whether the message is visible.
        ShowMessage();
        Fill();
    }

    /// <summary>
    /// Passes on only the word. Its place among all words can be found through SuggestionIndices.
    /// </summary>
    void OnButtonPressed(int index, string label) => m_context.OnTextSuggestionButtonPressed?.Invoke(label);

    void ShowMessage()
    {
        var isLoading = m_context.TextSuggester?.SuggestionsDataStatus == DataStatus.Loading;
        if (_noSuggestionTextLocalizer != null)
            _noSuggestionTextLocalizer.SetContext(isLoading ? m_context.LoadingSuggestionsTextLocaleContext : m_context.NoSuggestionsTextLocaleContext);
    }

    void Fill()
    {
        List<string> words = [];
        // Until the words are loaded, the list stays empty: the message shows, the buttons are
        // disabled, and SuggestionIndices keeps its last value.
        if (m_context.TextSuggester is { SuggestionsDataStatus: DataStatus.Done } suggester)
        {
            // Asks for no more words than there are buttons. The list belongs to the suggester and
            // is refilled by its next search, so it is used only within this call.
            words = suggester.RetrieveSuggestions(m_context.CurrentTypedText, out var indices, _buttons.Count);
            m_context.SuggestionIndices = indices;
        }

        if (_noSuggestionText != null)
            _noSuggestionText.Enabled = words.Count == 0;
        for (var i = 0; i < _buttons.Count; i++)
        {
            // With 5 buttons and 2 words, the first two get a label and are enabled. The other
            // three keep their old label but are disabled, which hides them.
            if (i < words.Count)
                _buttons[i].ButtonLabel = words[i];
            _buttons[i].Enabled = i < words.Count;
        }
    }
}
