/*
 * Holds the stored tables that EmojiManager.Build turns into its catalogue. They refer to each
 * other by text ids: an emoji names its group and subgroup, a group lists its subgroups, and the
 * words of a language find their emoji by hex code. Nothing is checked here; the ids are resolved
 * only when the manager reads them.
 */
using System;

namespace Vantro.Orvex.Emojis;

/// <summary>All emoji that players can pick, by groups, and what they are called in each language.</summary>
public class EmojisConfiguration : SettingsAsset
{
    [Stored] EmojiData[] _emojiDataList = [];
    [Stored] EmojiGroupData[] _emojiGroupDataList = [];
    [Stored] EmojiSubgroupData[] _emojiSubgroupDataList = [];
    [Stored] EmojisLocalizationConfiguration[] _localesList = [];

    /// <summary>What is written more often than meant.</summary>
    [Stored] string[] _emoticonsToIgnore = [];

    public EmojiData[] EmojiDataList => _emojiDataList;
    public EmojiGroupData[] EmojiGroupDataList => _emojiGroupDataList;
    public EmojiSubgroupData[] EmojiSubgroupDataList => _emojiSubgroupDataList;
    public EmojisLocalizationConfiguration[] LocalesList => _localesList;
    public string[] EmoticonsToIgnore => _emoticonsToIgnore;

    [Serializable]
    public class EmojiData
    {
        /// <summary>
        /// The key for the words of a language; it is compared with EmojiHexCode sign for sign, so
        /// the case has to match.
        /// </summary>
        [Stored] public string HexCode = "";
        [Stored] public string Emoji = "";
        [Stored] public int Order;
        [Stored] public string GroupId = "";
        [Stored] public string SubgroupId = "";

        /// <summary>What becomes the emoji when it is typed.</summary>
        [Stored] public string[] Emoticons = [];
    }

    [Serializable]
    public class EmojiGroupData
    {
        [Stored] public string Id = "";
        [Stored] public int Order;
        /// <summary>
        /// Ids from the subgroup table. One that isn't there makes Build throw, while an emoji with
        /// an unknown subgroup is only skipped.
        /// </summary>
        [Stored] public string[] Subgroups = [];
    }

    [Serializable]
    public class EmojiSubgroupData
    {
        [Stored] public string Id = "";
        [Stored] public int Order;
    }
}

/// <summary>The words of one language.</summary>
public class EmojisLocalizationConfiguration : SettingsAsset
{
    /// <summary>
    /// Compared without regard to case; the manager falls back to "en".
    /// </summary>
    [Stored] string _languageCode = "";
    [Stored] LocaleEmojiData[] _localeEmojiDataList = [];

    public string LanguageCode => _languageCode;
    public LocaleEmojiData[] LocaleEmojiDataList => _localeEmojiDataList;

    [Serializable]
    public class LocaleEmojiData
    {
        [Stored] public string EmojiHexCode = "";
        [Stored] public string Label = "";
        [Stored] public string[] Tags = [];
        [Stored] public string[] Shortcodes = [];
    }
}
