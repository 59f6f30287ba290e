/*
 * Extends the common error with the platform's response codes and a table of details under text
 * keys. Each instance starts with the type PLATFORM. ErrorMessage and Message share one value, so
 * where a reply carries both keys, the one set last stays.
 */
using System.Collections.Generic;
using System.Text;

namespace Vantro.OrvexPlatform.Models;

/// <summary>What the platform server answers in place of data.</summary>
public partial class PlatformError : GSError
{
    /// <summary>What the server says in <see cref="GSError.Code"/>, also where nothing went wrong.</summary>
    public enum ReponseCodes
    {
        /// <summary>
        /// A name without a number is one more than the name before it: InvalidPassword is 11,
        /// InvalidBundleQuantity 24, MissingResource 404. A name inserted inside such a run shifts
        /// the rest of that run away from the server's numbers.
        /// </summary>
        DuplicateAccount = 10, InvalidPassword, UserNotFound, DuplicateInstanceAccountName, ValueError, InvalidAccountID,
        InvalidSessionID, InvalidEmail, DuplicateEmail, InvalidInstanceAccountName, UserBanned, AuthenticationMethodNotFound,
        ExpiredAuthentication, MissingDetails, InvalidBundleQuantity, InvalidOrderID = 31, DuplicateOrder, DuplicateUsername,
        InvalidScheduleId, InvalidVirtualGoodAmount, InvalidGameInstanceID = 40, InstanceClosed, InstanceInMaintenance,
        UnsupportedAuthenticationMethod = 50, EmptyChest = 60, InvalidEntityId = 70, ClaimTimeExpired = 80, RewardClaimSuccess,
        NameAlreadyChanged = 108, Ok = 200, AccountCreated, OkButMayNotProceed, AuthorizationInProgress = 210, OkButAlreadyExists = 220,
        ServerTransferComplete = 231, PaymentRequiresRetry = 301, FraudulentPurchaseTried, CannotGrantGoods,
        TransactionWasCancelled = 309, ServerTransferInProgress = 331, NotAuthenticated = 401, AccessDenied = 403, MissingResource,
        ProcessingInProgress, NothingToProcess, ServerTransferFailed = 431, UnknownError = 500, GameServiceError,
        CriticalServiceDown = 503, UnknownAuthenticationError = 510
    }

    public PlatformError() => Type = ErrorType.PLATFORM;

    public Dictionary<string, string[]>? Details { get; set; }

    /// <summary>The server writes the message under either of two keys.</summary>
    public string? ErrorMessage
    {
        get => Message;
        set => Message = value;
    }

    protected override void BuildSpecificErrorMessage(StringBuilder builder)
    {
        // Null and empty details both end here, so the heading is not written without entries
        // below it.
        if (Details is not { Count: > 0 })
            return;
        builder.Append("Platform Specific Error Info:\n");
        // The values "a" and "b" under "name" give the line "name => [a,b]"; a null array gives
        // empty brackets.
        foreach (KeyValuePair<string, string[]> entry in Details)
            builder.Append($"{entry.Key} => [{string.Join(",", entry.Value ?? System.Array.Empty<string>())}]\n");
    }
}
