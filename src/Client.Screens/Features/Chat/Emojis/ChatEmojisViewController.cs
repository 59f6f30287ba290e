/*
 * Connects the chat's text field with a searchable emoji list and a short row of offers. Nothing
 * is wired until TurnOn, which builds the emoji data, subscribes to the controls and starts two
 * parsers and a listener on the chat field; OnDestroyed releases them. The listener reports a
 * begun code to Offer, which fills the row, and the search field drives FillList. A pick from the
 * list, a pick from the row and the Enter key all end in Write, which changes the text at the
 * caret.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Chat;

/// <summary>
/// Emoji for the line that the player writes: smiles and codes turn into them, a code that was begun offers those that fit, and a list has all of them.
/// The chat leaves it off: there is nothing to see of it before <see cref="TurnOn"/>.
/// </summary>
public class ChatEmojisViewController : ViewController<ChatSectionContext>, ISmartScrollerPrefabProvider
{
    const int MostOffered = 4;

    /// <summary>Opens the list.</summary>
    [Stored] SceneObject _emojiToggle;
    [Stored] VisibilityController _emojiPanel;
    [Stored] SelectableList _emojiList;
    [Stored] RectTransform _headerTemplate;
    [Stored] TextField _searchInputField;
    [Stored] Button _clearSearchButton;
    [Stored] TextField _chatInputField;
    [Stored] InputFieldKeyOverride _chatInputKeyOverride;

    /// <summary>The emojis that fit the code being typed.</summary>
    [Stored] SelectableList _shortcodeList;

    readonly EmoticonInputParser _emoticonParser = new();
    readonly ShortcodeInputParser _shortcodeParser = new();
    readonly ShortcodeWindowListener _shortcodeWindow = new();
    /// <summary>
    /// Holds what the row shows now, best read together with the Enter action, which writes the
    /// first entry.
    /// </summary>
    readonly List<EmojiShortcodeButtonWidgetContext> _offered = [];
    bool _isOn;

    public bool UsesHeaders => true;
    public bool HasMultipleHeaderPrefabs => false;
    public string SearchText => _searchInputField.Text;
    public bool IsSearching => SearchText.Length > 0;

    static EmojiManager Emojis => EmojiManager.Instance;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        // The parsers, the listener and the game event are only connected by TurnOn, so without it
        // there is nothing to let go.
        if (!_isOn)
            return;
        _emoticonParser.Release();
        _shortcodeParser.Release();
        _shortcodeWindow.Release();
        GameEvents.UI_CHAT_ON_MESSAGE_SEND.Unsubscribe(OnSent);
    }

    public RectTransform GetPrefabForHeader(int index, object? data) => _headerTemplate;

    public void TurnOn()
    {
        // A second call would add every handler again, and one pick would then write its emoji
        // twice.
        if (_isOn)
            return;

        _isOn = true;
        Emojis.Build();
        _emojiToggle.SetActive(true);
        // Filled at each opening, so the recent group is read anew and a search text that was left
        // in the field still counts.
        _emojiPanel.AboutToShowEvent += (_, _) => FillList(SearchText);
        _emojiList.SelectedElementChangedEvent += (_, picked) => Write((picked as EmojiButtonWidgetContext)?.Emoji);
        _searchInputField.Changed.Add(FillList);
        _clearSearchButton.Clicked.Add(() => _searchInputField.Text = "");

        _emoticonParser.Initialize(_chatInputField);
        _shortcodeParser.Initialize(_chatInputField);
        _shortcodeWindow.Initialize(_chatInputField, Offer, () => Offer(null));
        _shortcodeList.SelectedElementChangedEvent += (_, picked) => Write((picked as EmojiShortcodeButtonWidgetContext)?.Emoji);
        // With nothing offered Write returns false, the key counts as not taken, and Enter stays
        // with the text field.
        _chatInputKeyOverride.AddAction(Key.Enter, () => Write(_offered.FirstOrDefault()?.Emoji));
        GameEvents.UI_CHAT_ON_MESSAGE_SEND.Subscribe(OnSent);
    }

    /// <summary>
    /// Matches the start of any shortcode or tag, whatever the case. It is evaluated lazily, so
    /// Offer stops looking after its fourth hit. An empty search would match every emoji that has a
    /// word, which is why FillList handles that case apart.
    /// </summary>
    static IEnumerable<Emoji> Find(string search) => Emojis.Emojis.Where(emoji => emoji.Shortcodes.Concat(emoji.Tags).Any(word => word.StartsWith(search, StringComparison.OrdinalIgnoreCase)));

    static void OnSent(HashedGameEvent gameEvent, object? text) => Emojis.OnChatMessageSent(text);

    void FillList(string search)
    {
        List<EmojiButtonWidgetContext> buttons = [];
        List<SimpleTuple<int, object>> headers = [];
        if (search.Length > 0)
        {
            Add(Emojis.LocaleSettings.GroupSearchResultsTextContext, Find(search));
        }
        else
        {
            Add(Emojis.LocaleSettings.GroupRecentTextContext, Emojis.RecentEmojis);
            foreach (var group in Emojis.Groups)
                Add(group.NameContext, group.Emojis);
        }

        _emojiList.ClearAndGenerateContents(this, buttons, headers);
        _emojiList.ResetSelection();

        void Add(LocaleTextContext name, IEnumerable<Emoji> emojis)
        {
            // A header is stored with the index of its first button. With 3 recent emojis and 5 in
            // the next group the headers sit at 0 and 3; a group that adds no button gets no
            // header.
            var first = buttons.Count;
            buttons.AddRange(emojis.Select(static emoji => new EmojiButtonWidgetContext(emoji.Unicode)));
            if (buttons.Count > first)
                headers.Add(new SimpleTuple<int, object>(first, new EmojiHeaderWidgetContext(name)));
        }
    }

    /// <param name="search">Null when no code was begun.</param>
    void Offer(string? search)
    {
        // Cleared before the null check, so that an ended code empties the row, hides it and
        // leaves Enter nothing to write.
        _offered.Clear();
        if (search != null)
            _offered.AddRange(Find(search).Take(MostOffered).Select(emoji => new EmojiShortcodeButtonWidgetContext(emoji.Unicode, emoji.Shortcodes.FirstOrDefault(emoji.Label), search)));
        _shortcodeList.SceneObject.SetActive(_offered.Count > 0);
        _shortcodeList.ClearAndGenerateContents(this, _offered);
        _shortcodeList.ResetSelection();
    }

    /// <summary>Writes an emoji in place of the code that was begun.</summary>
    /// <returns>False when there is none.</returns>
    bool Write(string? emoji)
    {
        if (emoji == null)
            return false;

        // ClearSearch moves the position to where the code began. For "hi :smi there" with the
        // caret at 7 it returns "hi  there" and 3; an emoji of two UTF-16 units goes in at 3, and
        // the caret ends at 5. With no code begun nothing is cut, and the emoji goes in at the
        // caret.
        var position = _chatInputField.CaretPosition;
        var text = ShortcodeWindowListener.ClearSearch(_chatInputField.Text, ref position);
        _chatInputField.Focus();
        EmojiInputHelper.SetInputText(_chatInputField, text.Insert(position, emoji));
        _chatInputField.CaretPosition = position + emoji.Length;
        _emojiList.ResetSelection();
        return true;
    }
}
