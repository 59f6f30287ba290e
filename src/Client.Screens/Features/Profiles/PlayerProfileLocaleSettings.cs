using System;

namespace Vantro.Orvex.PlayerProfile;

/// <summary>What players are called on displays, and how their page names its parts.</summary>
public class PlayerProfileLocaleSettings : LocaleSettings
{
    public const string PlayerNameCategory = "player";
    public const string StatEntryCategory = "events";

    [Stored] LocaleTextContext _nameOnly = Text("name_only");
    [Stored] LocaleTextContext _nameAndLevel = Text("name_and_level");

    /// <summary>Gets tag, name and the sign of how both alliances stand.</summary>
    [Stored] LocaleTextContext _nameWithTag = Text("name_with_tag");
    [Stored] LocaleTextContext _nameAndDiplomacyStatus = Text("name_with_diplomacy");
    [Stored] LocaleTextContext _nameWithRivalServer = Text("name_with_server");
    [Stored] LocaleTextContext _nameWithTagAndRivalServer = Text("name_with_tag_and_server");

    /// <summary>Gets name, level, tag, sign and server.</summary>
    [Stored] LocaleTextContext _allInfo = Text("name_all");

    /// <summary>Stand in place of a name that nobody knows, of one on its way, and of one that is kept secret.</summary>
    [Stored] LocaleTextContext _unknown = Text("name_unknown");
    [Stored] LocaleTextContext _fetching = Text("name_fetching");
    [Stored] LocaleTextContext _hidden = Text("name_hidden");

    /// <summary>The names of those who are no players. Each takes the text id of the name.</summary>
    [Stored] LocaleTextContext _marauderNameContext = new("marauder_name_only_{0}", "navigation") { OverrideBaseIdentifier = true };
    [Stored] LocaleTextContext _npcNameContext = new("title_{0}", "entity") { OverrideBaseIdentifier = true, ForceLocalizeParams = true };
    [Stored] LocaleTextContext _level = Text("level");
    [Stored] LocaleTextContext _statGroupTitle = Text("stat_group_{0}_title");
    [Stored] LocaleTextContext _statEntryTitle = new("{0}_title", StatEntryCategory) { OverrideBaseIdentifier = true };

    public LocaleTextContext Unknown => _unknown;
    public LocaleTextContext Fetching => _fetching;
    public LocaleTextContext Hidden => _hidden;
    public LocaleTextContext MarauderNameContext => _marauderNameContext;
    public LocaleTextContext NpcNameContext => _npcNameContext;
    public LocaleTextContext Level => _level;
    public LocaleTextContext StatGroupTitle => _statGroupTitle;
    public LocaleTextContext StatEntryTitle => _statEntryTitle;

    public LocaleTextContext GetNameStyleTemplate(UserProfileWidget.NameStyle style) => style switch
    {
        UserProfileWidget.NameStyle.Default or UserProfileWidget.NameStyle.NameWithTag => _nameWithTag,
        UserProfileWidget.NameStyle.NameOnly => _nameOnly,
        UserProfileWidget.NameStyle.NameAndLevel => _nameAndLevel,
        UserProfileWidget.NameStyle.NameWithDiplomacy => _nameAndDiplomacyStatus,
        UserProfileWidget.NameStyle.NameWithRivalServer => _nameWithRivalServer,
        UserProfileWidget.NameStyle.NameWithTagAndRivalServer => _nameWithTagAndRivalServer,
        UserProfileWidget.NameStyle.AllInfo => _allInfo,
        _ => throw new ArgumentOutOfRangeException(nameof(style), style, null)
    };

    protected override bool GenerateIdsInternal(ref string message)
    {
        _nameOnly = _nameAndLevel = _nameWithTag = _allInfo = _level = new LocaleTextContext("", PlayerNameCategory);
        _statGroupTitle = Text("stat_group_{0}_title");
        _statEntryTitle = new LocaleTextContext("{0}_title", StatEntryCategory) { OverrideBaseIdentifier = true };
        message = "New locale text context generated successfully.";
        return true;
    }

    protected override bool ExportIdsInternal(ref string exportResult) => false;

    static LocaleTextContext Text(string identifier) => new(identifier, PlayerNameCategory) { OverrideBaseIdentifier = true };
}
