/*
 * Names error codes as numbers, so that they can be cast into GSError.Code, as EnvelopeRegistry
 * does with CLIENT_GENERAL_ERROR.
 */
namespace Vantro.Networking.Core;

/// <summary>The codes that the client itself puts into a <see cref="GSError"/>.</summary>
public enum DefaultErrorCodes
{
    USER_INCONSISTENT = 0,
    CLIENT_SYSTEM_ERROR = 1,
    CLIENT_SIDE_TIMEOUT = 2,
    NETWORK_NOT_REACHABLE = 3,
    CLIENT_SIDE_SERIALISED_CACHE_ERROR = 4,
    CLIENT_GENERAL_ERROR = 5,
    NETWORK_GENERAL_ERROR = 6,
    DEEP_SPACE_NOT_ALLOWED = 7,
    RESPONSE_PARSING_ERROR = 8,
    WARP_TOLL_ERROR = 25,
    INVALID_SESSION = 102,
    REQUEST_TIMEOUT = 408,
    TOO_MANY_REQUESTS = 429,
    /// <summary>
    /// Equal to TOO_MANY_REQUESTS, so code can't tell the two apart and one switch can't have a
    /// case for each.
    /// </summary>
    DUPLICATE_REQUEST = 429,
    INTERNAL_SERVER_ERROR = 500,
    SERVICE_UNAVAILABLE = 503,
}
