/*
 * Builds lookup tables for emoji from the stored configuration and keeps the recently used ones in
 * the player's preferences. Build must run first: it fills groups, subgroups and emoji, then takes
 * the words of the language and the recent list, which both need those tables. UpdateLocalization
 * can run again after a change of language and renews only the words and the shortcode table.
 * Changes to the recent list end in TrimRecentEmojis, which also publishes RecentEmojis.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Emojis;

/// <summary>
/// All emoji with their words, and those that the player has used last. The chat doesn't use it yet: it is empty until somebody calls
/// <see cref="Build"/>.
/// </summary>
public class EmojiManager : MonoSingleton<EmojiManager>
{
    const string DefaultLanguageCode = "en";
    const string RecentEmojisPrefKey = "recent_emojis";

    [Stored] EmojisConfiguration _emojisConfiguration;
    [Stored] EmojisLocaleSettings _localeSettings = new();
    [Stored] int _maxRecentEmojis = 20;

    readonly List<Emoji> _emojis = [];
    readonly List<EmojiGroup> _groups = [];
    readonly List<EmoticonPattern> _emoticons = [];
    readonly Dictionary<string, Emoji> _emojisByUnicode = new(StringComparer.Ordinal);
    readonly Dictionary<string, Emoji> _emojisByHexCode = new(StringComparer.Ordinal);
    readonly Dictionary<string, Emoji> _emojisByShortcode = new(StringComparer.Ordinal);
    readonly Dictionary<string, EmojiGroup> _groupsById = new(StringComparer.Ordinal);
    readonly Dictionary<string, EmojiSubgroup> _subgroupsById = new(StringComparer.Ordinal);

    /// <summary>The oldest first.</summary>
    readonly List<Emoji> _recentEmojis = [];

    public IReadOnlyList<Emoji> Emojis => _emojis;
    public IReadOnlyList<EmojiGroup> Groups => _groups;
    public IReadOnlyList<EmoticonPattern> EmoticonPatterns => _emoticons;
    public IReadOnlyDictionary<string, Emoji> EmojisByShortcode => _emojisByShortcode;

    /// <summary>The newest first.</summary>
    public IReadOnlyList<Emoji> RecentEmojis { get; private set; } = [];
    public EmojisLocaleSettings LocaleSettings => _localeSettings;

    /// <summary>Fills the catalogue. What names an unknown group is left out.</summary>
    public void Build()
    {
        // A second call does nothing once there are emoji, since Add below would throw on ids that
        // are already there.
        if (_emojis.Count > 0)
            return;

        // Subgroups come first because the groups look theirs up by id; a group that names an
        // unknown subgroup throws below.
        foreach (var subgroup in _emojisConfiguration.EmojiSubgroupDataList)
            _subgroupsById.Add(subgroup.Id, new EmojiSubgroup(subgroup.Id, subgroup.Order));
        foreach (var group in _emojisConfiguration.EmojiGroupDataList)
        {
            // Each group gets a context of its own, made from the shared one, with its id as the
            // parameter.
            var name = new LocaleTextContext(_localeSettings.GroupsTextContext) { IdentifierParameters = [group.Id] };
            _groupsById.Add(group.Id, new EmojiGroup(group.Id, group.Order, name, group.Subgroups.Select(id => _subgroupsById[id]).Order().ToList()));
        }

        _groups.AddRange(_groupsById.Values.Order());
        foreach (var data in _emojisConfiguration.EmojiDataList)
        {
            if (!_groupsById.TryGetValue(data.GroupId, out var group) || !_subgroupsById.TryGetValue(data.SubgroupId, out var subgroup))
                continue;
            var emoji = new Emoji(data.HexCode, data.Emoji, data.Order, group, subgroup);
            _emojis.Add(emoji);
            // The text and the hex code must each be unique among the emoji that are kept, or Add
            // throws.
            _emojisByUnicode.Add(data.Emoji, emoji);
            _emojisByHexCode.Add(data.HexCode, emoji);
            subgroup.Add(emoji);
        }

        _emojis.Sort();
        foreach (var subgroup in _subgroupsById.Values)
            subgroup.Sort();
        // Emoticons are compared with the ignore list sign for sign, case included.
        _emoticons.AddRange(_emojisConfiguration.EmojiDataList.SelectMany(static data => data.Emoticons, static (data, emoticon) => (Emoticon: emoticon, data.Emoji))
            .Where(face => !_emojisConfiguration.EmoticonsToIgnore.Contains(face.Emoticon)).Select(static face => new EmoticonPattern(face.Emoticon, face.Emoji)));
        UpdateLocalization();
        LoadRecentEmojis();
    }

    /// <summary>Takes the words of the player's language, or else the English ones.</summary>
    public void UpdateLocalization()
    {
        // Until the LanguageManager is ready English is taken; a later call then picks up the
        // player's language.
        var selected = LanguageManager.Initialized ? LanguageManager.Instance.SelectedLanguageCode.ToLowerInvariant() : DefaultLanguageCode;
        var words = Find(selected);
        if (words == null)
            words = Find(DefaultLanguageCode);
        // With neither language there, words and shortcodes stay as they were.
        if (words == null)
            return;

        // An emoji without an entry in this language keeps the words it had, and entries with an
        // unknown hex code are skipped.
        foreach (var entry in words.LocaleEmojiDataList)
        {
            if (_emojisByHexCode.TryGetValue(entry.EmojiHexCode, out var emoji))
                emoji.UpdateLocale(entry);
        }

        // Emptied first, or shortcodes of the language before would still convert.
        _emojisByShortcode.Clear();
        foreach (var emoji in _emojis)
        {
            // When two emoji share a shortcode, the later one in _emojis wins, because the indexer
            // overwrites where Add would throw.
            foreach (var shortcode in emoji.Shortcodes)
                _emojisByShortcode[shortcode] = emoji;
        }

        EmojisLocalizationConfiguration? Find(string code) =>
            _emojisConfiguration.LocalesList.FirstOrDefault(locale => string.Equals(locale.LanguageCode, code, StringComparison.InvariantCultureIgnoreCase));
    }

    public Emoji? GetEmoji(string unicode) => _emojisByUnicode.GetValueOrDefault(unicode);
    public EmojiGroup? GetGroup(string id) => _groupsById.GetValueOrDefault(id);
    public EmojiSubgroup? GetSubgroup(string id) => _subgroupsById.GetValueOrDefault(id);

    /// <param name="shortcode">Without its colons.</param>
    public bool TryConvertShortcode(string shortcode, out Emoji? emoji) => _emojisByShortcode.TryGetValue(shortcode, out emoji);

    public void AddRecentEmoji(string unicode)
    {
        // Removing before adding moves the emoji to the end, the newest place, instead of listing
        // it twice.
        _recentEmojis.RemoveAll(emoji => emoji.Unicode == unicode);
        if (GetEmoji(unicode) is not { } used)
            return;
        _recentEmojis.Add(used);
        TrimRecentEmojis();
        SaveRecentEmojis();
    }

    /// <summary>Remembers the emoji of a text that was sent.</summary>
    public void OnChatMessageSent(object? text)
    {
        if (text is not string { Length: > 0 } sent || EmojiInputHelper.GetEmojisFromText(sent) is not { Count: > 0 } found)
            return;
        // The emoji move to the end in the order of the found list, so its last one becomes the
        // newest; those that the catalogue doesn't know fall out at OfType.
        _recentEmojis.RemoveAll(emoji => found.Contains(emoji.Unicode));
        _recentEmojis.AddRange(found.Select(GetEmoji).OfType<Emoji>());
        TrimRecentEmojis();
        SaveRecentEmojis();
    }

    void LoadRecentEmojis()
    {
        _recentEmojis.Clear();
        // Stored oldest first with commas between; GetEmoji gives null for an emoji that the
        // catalogue doesn't know, and it is dropped.
        _recentEmojis.AddRange(Preferences.GetText(RecentEmojisPrefKey).Split(',', StringSplitOptions.RemoveEmptyEntries).Select(GetEmoji).OfType<Emoji>());
        TrimRecentEmojis();
    }

    void TrimRecentEmojis()
    {
        // The oldest stand at the front and go first: with 23 emoji and a limit of 20, three are
        // removed. Below the limit Max gives 0, since a negative count would throw.
        _recentEmojis.RemoveRange(0, Math.Max(0, _recentEmojis.Count - _maxRecentEmojis));
        // A new list each time, so a reader that still holds the one before doesn't see it change.
        RecentEmojis = [.. Enumerable.Reverse(_recentEmojis)];
    }

    void SaveRecentEmojis() => Preferences.SetText(RecentEmojisPrefKey, string.Join(',', _recentEmojis.Select(static emoji => emoji.Unicode)));
}
