/*
 * Ties one text field to the emoji parsers, to the search for shortcodes and to the lists of the
 * emoji manager. The window listener passes what is being searched to Offer, which fills _found;
 * Enter runs Take, which puts the first of _found in place of the search. Parsers and listener are
 * bound to the line in OnStarted and released in OnDestroyed.
 */
using System.Linq;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Emojis;

namespace Vantro.Client.Tools;

/// <summary>A line in which smiles and codes become emoji. Enter takes the first that is offered, or sends the line.</summary>
public sealed class EmojiSheet : Behaviour
{
    [Stored] TextField line = null!;
    [Stored] InputFieldKeyOverride keys = null!;
    [Stored] Label offered = null!;
    [Stored] Label recent = null!;
    [Stored] Label all = null!;

    readonly EmoticonInputParser _emoticons = new();
    readonly ShortcodeInputParser _shortcodes = new();
    readonly ShortcodeWindowListener _window = new();
    Emoji[] _found = [];

    static EmojiManager Emojis => EmojiManager.Instance;

    protected override void OnStarted()
    {
        // Comes first, since the groups and the recent emoji are read from the manager below.
        Emojis.Build();
        _emoticons.Initialize(line);
        _shortcodes.Initialize(line);
        _window.Initialize(line, Offer, () => Offer(null));
        line.Submitted.Add(Send);
        keys.AddAction(Key.Enter, Take);
        all.Text = string.Join('\n', Emojis.Groups.Select(static group => string.Join("  ", group.Emojis.Select(static emoji => emoji.Unicode))));
        ShowRecent();
    }

    protected override void OnDestroyed()
    {
        _emoticons.Release();
        _shortcodes.Release();
        _window.Release();
    }

    void Offer(string? search)
    {
        // Null ends the search and empties the offer. Otherwise a shortcode or tag must begin with
        // the search, in either case: "Smi" finds "smile" but not "bigsmile".
        _found = search == null ? [] : [.. Emojis.Emojis.Where(emoji => emoji.Shortcodes.Concat(emoji.Tags).Any(word => word.StartsWith(search, System.StringComparison.OrdinalIgnoreCase)))];
        offered.Text = string.Join("   ", _found.Select(static emoji => $"{emoji.Unicode} {emoji.Label}"));
    }

    bool Take()
    {
        // With nothing offered the line stays as it is, and false leaves Enter to send it.
        if (_found is not [var first, ..])
            return false;
        var position = line.CaretPosition;
        var text = ShortcodeWindowListener.ClearSearch(line.Text, ref position);
        line.Text = text.Insert(position, first.Unicode);
        // ClearSearch has moved the position to where the emoji goes. Length counts UTF-16 units:
        // an emoji of two units put in at 5 leaves the caret at 7.
        line.CaretPosition = position + first.Unicode.Length;
        return true;
    }

    void Send(string text)
    {
        EmojiInputHelper.ParseForEmoticons(ref text, true);
        Emojis.OnChatMessageSent(text);
        line.Text = "";
        ShowRecent();
    }

    void ShowRecent() => recent.Text = string.Join("  ", Emojis.RecentEmojis.Select(static emoji => emoji.Unicode));
}
