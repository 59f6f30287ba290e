/*
 * Builds channel names from a prefix, mostly followed by a server number and an id. Other parts of
 * the class cut the prefix off again to find listeners or to tell kinds of channel apart, so names
 * and prefixes have to change together.
 */
using System;
using System.Globalization;

namespace Vantro.OrvexPlatform.Services;

// How the channels are called.
public partial class ChatService
{
    /// <summary>
    /// PrefixOf cuts this many characters from a name to look up listeners, and
    /// RegisterChannelPrefixMessages ignores a prefix of any other length.
    /// </summary>
    public const int ChannelPrefixLength = 4;
    public const string StarSystemChannelPrefix = "sys_";
    public const string AllianceChannelPrefix = Message.AlliancePrefix;
    public const string UserChannelPrefix = Message.PrivatePrefix;
    public const string GalaxyChannelPrefix = "glx_";
    public const string FactionChannelPrefix = "fct_";
    public const string LanguageChannelPrefix = "lng_";
    public const string GeneralChannelPrefix = Message.GlobalPrefix;

    /// <summary>What the game itself has to say, in each language.</summary>
    public const string LiveOpsPrefix = "ops_";

    string _languagePrefix = "";

    public void SetLanguagePrefix(string languagePrefix) => _languagePrefix = languagePrefix;

    /// <summary>
    /// The server number ends this name, with no underscore or id after it.
    /// </summary>
    public string GetGeneralChannelName() => GeneralChannelPrefix + CurrentServer;
    /// <summary>
    /// Alliance, live-ops and star system names use the home server; galaxy, faction and language
    /// names use the current one.
    /// </summary>
    public string GetAllianceChannelName(long allianceID) => Name(AllianceChannelPrefix, HomeServer, Number(allianceID));
    public string GetLiveOpsChannelName() => Name(LiveOpsPrefix, HomeServer, _languagePrefix);
    public string GetStarSystemChannelName(long starSystemID) => Name(StarSystemChannelPrefix, HomeServer, Number(starSystemID));
    public string GetGalaxyChannelName(long galaxyID) => Name(GalaxyChannelPrefix, CurrentServer, Number(galaxyID));
    public string GetFactionChannelName(string factionID) => Name(FactionChannelPrefix, CurrentServer, factionID);
    public string GetLanguageChannelName(string languageID) => Name(LanguageChannelPrefix, CurrentServer, languageID);
    public string GetUserChannelName(string userID) => UserChannelPrefix + userID;
    public string GetLocalUserChannelName() => UserChannelPrefix + LocalUserId;

    /// <summary>
    /// Comparing with true makes a null channel count as not private.
    /// </summary>
    public bool IsPrivateChannel(string channelID) => channelID?.StartsWith(UserChannelPrefix, StringComparison.Ordinal) == true;

    /// <summary>
    /// Read anew for each name, so a name kept from earlier doesn't follow a change of server.
    /// </summary>
    string HomeServer => Number(_accountService.GetHomeServerInstanceId());
    string CurrentServer => Number(_accountService.GetCurrentServerInstanceId());

    /// <summary>
    /// For "sys_", server 7 and system 42 this gives "sys_7_42".
    /// </summary>
    static string Name(string prefix, string server, string id) => $"{prefix}{server}_{id}";

    static string Number(long number) => number.ToString(CultureInfo.InvariantCulture);
}
