/*
 * Models emoji as groups that hold subgroups, which in turn hold the emoji. Place and identity are
 * fixed at construction, while labels, tags, shortcodes and subgroup names stay empty until
 * UpdateLocale sets them, and can be replaced again. A subgroup is filled with Add and then put in
 * order with Sort.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Emojis;

/// <summary>A sign that players can write. Its words are those of the player's language.</summary>
public sealed class Emoji(string hexCode, string unicode, int order, EmojiGroup group, EmojiSubgroup subgroup) : IComparable<Emoji>
{
    public string HexCode => hexCode;
    public string Unicode => unicode;
    public int Order => order;
    public EmojiGroup Group => group;
    public EmojiSubgroup Subgroup => subgroup;
    public string Label { get; private set; } = "";
    public IReadOnlyList<string> Tags { get; private set; } = [];
    public IReadOnlyList<string> Shortcodes { get; private set; } = [];

    /// <summary>
    /// Compares the order alone, so 0 does not mean the same emoji. Null sorts before everything.
    /// </summary>
    public int CompareTo(Emoji? other) => other == null ? 1 : order.CompareTo(other.Order);

    internal void UpdateLocale(EmojisLocalizationConfiguration.LocaleEmojiData words) => (Label, Tags, Shortcodes) = (words.Label, words.Tags, words.Shortcodes);
}

public sealed class EmojiGroup(string id, int order, LocaleTextContext nameContext, List<EmojiSubgroup> subgroups) : IComparable<EmojiGroup>
{
    public string Id => id;
    public int Order => order;
    public LocaleTextContext NameContext => nameContext;
    /// <summary>
    /// This is the very list given to the constructor, so later changes to it show here and in
    /// Emojis.
    /// </summary>
    public IReadOnlyList<EmojiSubgroup> Subgroups => subgroups;
    /// <summary>
    /// Walks the subgroups anew on each enumeration.
    /// </summary>
    public IEnumerable<Emoji> Emojis => subgroups.SelectMany(static subgroup => subgroup.Emojis);

    public int CompareTo(EmojiGroup? other) => other == null ? 1 : order.CompareTo(other.Order);
}

public sealed class EmojiSubgroup(string id, int order) : IComparable<EmojiSubgroup>
{
    readonly List<Emoji> _emojis = [];

    public string Id => id;
    public int Order => order;
    public string Name { get; private set; } = "";
    public IReadOnlyList<Emoji> Emojis => _emojis;

    public void UpdateLocale(string name) => Name = name;

    public int CompareTo(EmojiSubgroup? other) => other == null ? 1 : order.CompareTo(other.Order);

    /// <summary>
    /// Appends without ordering, so Sort has to follow the last Add.
    /// </summary>
    internal void Add(Emoji emoji) => _emojis.Add(emoji);
    internal void Sort() => _emojis.Sort();
}
