/*
 * Holds the setting names of the service addresses and the path templates that are appended to
 * them. A template is filled with string.Format in the order of its places, which differs between
 * similar paths, so check the numbers before swapping one for another. Too few arguments throw,
 * surplus ones are ignored, and nothing is escaped, so text for a query must be escaped
 * beforehand. Since these are constants, an assembly that uses them keeps the old value until it
 * is compiled again.
 */
namespace Vantro.OrvexPlatform;

/// <summary>The endpoints of the platform server and the paths below them; callers fill the numbered places.</summary>
public static class GamePlatformEndpoints
{
    /// <summary>
    /// The values ending in _KEY are names of settings, not addresses or paths.
    /// </summary>
    public const string SETTINGS_URL_KEY = "settings_url";
    public const string ACCOUNTS_URL_KEY = "accounts_url";
    public const string PAYMENTS_URL_KEY = "payments_url";
    public const string CONTENTS_URL_KEY = "contents_url";
    public const string GATEWAY_URL_KEY = "gateway_url";
    public const string CHAT_GATEWAY_URL_KEY = "chat_gateway_url";
    public const string CHAT_SERVICE_URL_KEY = "chat_service_url";
    public const string LOGGING_URL_KEY = "logging_url";
    public const string PRODUCT_CODE_KEY = "product_code";
    /// <summary>
    /// The templates below spell out their "v1/", so changing this constant does not change them.
    /// </summary>
    public const string VERSION_1 = "v1";
    public const string VERSION_2 = "v2";

    /// <summary>
    /// Templates that begin with the version have no leading slash, unlike the rest; whoever joins
    /// them to an address must supply it. This one differs from the next only by the store id in
    /// place {4}.
    /// </summary>
    public const string GET_STORE_BUNDLES_OF_STORE = "v1/accounts/{0}/bundles/store?master_session_id={1}&bundle_type={2}&category={3}&store_id={4}";
    public const string GET_STORE_BUNDLES = "v1/accounts/{0}/bundles/store?master_session_id={1}&bundle_type={2}&category={3}";
    public const string ORDER_CHEST = "v1/accounts/{0}/chests/orders";
    public const string ORDER_BUNDLES = "v1/accounts/{0}/bundles/multiorders";
    public const string GET_BUNDLES = "v1/bundles/orvex/{0}";

    public const string GET_GAME_INFO = "/game_info/{0}";
    /// <summary>
    /// Place {2} takes a whole query string without its question mark. In the template below, which
    /// has no category, the query is {1}.
    /// </summary>
    public const string GET_TRANSLATIONS_OF_CATEGORY = "/translations/{0}/{1}?{2}";
    public const string GET_TRANSLATIONS = "/translations/{0}?{1}";

    public const string LOGIN = "/accounts/login/{0}";
    public const string CREATE_ACCOUNT = "/accounts/create_account/{0}";
    public const string ACCOUNTS = "/accounts";
    /// <summary>
    /// The collection; INSTANCE_ACCOUNT below is the same path with one account's id added as {1}.
    /// </summary>
    public const string INSTANCE_ACCOUNTS = "/accounts/{0}/instance_accounts";
    public const string SESSIONS = "/sessions";
    public const string INSTANCE_SESSIONS = "/sessions/{0}/instances";
    public const string TRANSFER_INSTANCE_ACCOUNT = "/accounts/{0}/instance_accounts/{1}/transfer/{2}";
    public const string SERVER_TRANSFER_EVENT = "/server_transfer/{0}/event/{1}/instance/{2}";
    /// <summary>
    /// Takes the instance account as {0}, where the neighbouring paths have it as {1} after the
    /// owning account.
    /// </summary>
    public const string RECALL_HOME_SERVER = "/accounts/instance_accounts/{0}/recall_home_server";
    public const string ACCEPT_TERMS_OF_SERVICE = "/accounts/{0}/instance_accounts/{1}/tos";
    public const string INSTANCE_ACCOUNT = "/accounts/{0}/instance_accounts/{1}";
    public const string AUTH_METHODS = "/accounts/{0}/auth";
    /// <summary>
    /// The same three places as AUTH_METHOD, followed by "/delete", so both can be filled with the
    /// same arguments.
    /// </summary>
    public const string DELETE_AUTH_METHOD = "/accounts/{0}/auth/{1}/{2}/delete";
    public const string GET_AUTH_METHODS = "/accounts/{0}/auth?session_id={1}";
    public const string AUTH_METHOD = "/accounts/{0}/auth/{1}/{2}";
    /// <summary>
    /// Extends INSTANCE_SESSIONS by the id of one instance session.
    /// </summary>
    public const string HEARTBEAT = "/sessions/{0}/instances/{1}";
    public const string REPORT_HARDWARE = "/accounts/{0}/hardware";

    public const string GET_SIGNED_URLS = "/storage/{0}/signed_urls";

    /// <summary>
    /// Three ranking templates take five arguments in different meanings: {3} is the start here,
    /// the segment in the next one, and the start again in GET_EVENT_RANKINGS, where {4} is the
    /// account instead of the segment. A mix-up still formats without an error.
    /// </summary>
    public const string GET_EVENT_RANKINGS_OF_SEGMENT = "/products/orvex/event/rankings/{0}/{1}?count={2}&start={3}&segment={4}";
    public const string GET_EVENT_RANKINGS_AROUND_ACCOUNT_OF_SEGMENT = "/products/orvex/event/rankings/{0}/{1}?count={2}&segment={3}&account_id={4}";
    public const string GET_EVENT_LEADERBOARD = "/products/orvex/event/leaderboard/{0}/{1}";
    public const string GET_EVENT_RANKING = "/products/orvex/event/rankings/{0}/{1}/{2}";
    public const string GET_EVENT_RANKINGS_BY_GROUP = "/products/orvex/event/rankings/by_group/{0}/{1}/{2}";
    public const string GET_BATTLE_ACTIVITY = "/products/orvex/{0}/activity_tracking/system_battle_activity/top_entities";
    /// <summary>
    /// With a count of 20 and a start of 0, the query begins "count=20&amp;start=0" and ends with
    /// the account id.
    /// </summary>
    public const string GET_EVENT_RANKINGS = "/products/orvex/event/rankings/{0}/{1}?count={2}&start={3}&account_id={4}";
    public const string GET_TOURNAMENT = "/products/orvex/event/tournament/{0}/{1}?category={2}";
    /// <summary>
    /// Here and in the claim below, the master session is {2} and the instance session {3};
    /// exchanged, they still give a well-formed path.
    /// </summary>
    public const string REGISTER_FOR_EVENT = "/products/orvex/event/register/{0}/{1}?master_session_id={2}&instance_session_id={3}";
    public const string CLAIM_EVENT_REWARD = "/products/orvex/event/claim_reward/{0}/{1}?master_session_id={2}&instance_session_id={3}";

    public const string CHAT_SEND_MESSAGE = "/messages/{0}/send";
    public const string CHAT_SET_CHANNELS = "/channels/{0}/set";
    public const string CHAT_SYNC = "/messages/{0}/sync";
    public const string CHAT_GET_HISTORY = "/messages/{0}/history/{1}";
    public const string CHAT_PRIVATE_GROUP_MEMBER = "/private-group/{0}/{1}/{2}";
    /// <summary>
    /// Like CHAT_PRIVATE_GROUP_MEMBER with "/delete" at the end; CHAT_PRIVATE_GROUP has one place
    /// fewer.
    /// </summary>
    public const string CHAT_DELETE_PRIVATE_GROUP_MEMBER = "/private-group/{0}/{1}/{2}/delete";
    public const string CHAT_PRIVATE_GROUP = "/private-group/{0}/{1}";

    public const string GET_ALLIANCES = "v1/alliances/orvex/{0}";
    public const string LOOKUP_NAME = "/actions/lookup_name/{0}/{1}";
    /// <summary>
    /// Has no places to fill, so the names to look up do not go into the path.
    /// </summary>
    public const string LOOKUP_NAMES = "/account/lookup_names";
    /// <summary>
    /// The product is place {0} here, while the other paths under "/products" have it written in.
    /// </summary>
    public const string GET_PLAYER_STATS = "/products/{0}/player-stats/{1}/{2}?master_session_id={3}&account_id={4}";

    public const string GET_NEWS = "/news/{0}?session_id={1}";
    public const string LOG_EVENTS = "/events";
    public const string GET_MINIGAMES = "/mg/{0}/{1}/list";
    /// <summary>
    /// Shares its first two places with GET_MINIGAMES and adds the stage as {2}.
    /// </summary>
    public const string TRACK_MINIGAME_LIFECYCLE = "/mg/{0}/{1}/stage/{2}/track_lifecycle";
}
