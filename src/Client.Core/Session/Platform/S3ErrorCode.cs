/*
 * Names the errors that S3Error can report. It compares the reply's Code element with these names
 * exactly, case included, so each must be spelled as the store sends it. The number of a name is
 * its position and becomes the error's Code, so a name put in the middle shifts all numbers after
 * it.
 */
namespace Vantro.OrvexPlatform.Models;

/// <summary>What the file store says by name, then our own two.</summary>
public enum S3ErrorCode
{
    /// <summary>
    /// AccessDenied is 0 and thus the enum's default, which is why S3Error sets its ErrorCode to
    /// Unknown at the start.
    /// </summary>
    AccessDenied, AccountProblem, AllAccessDisabled, AmbiguousGrantByEmailAddress, AuthorizationHeaderMalformed, BadDigest, BucketAlreadyExists,
    BucketAlreadyOwnedByYou, BucketNotEmpty, CredentialsNotSupported, CrossLocationLoggingProhibited, EntityTooSmall, EntityTooLarge, ExpiredToken,
    IllegalVersioningConfigurationException, IncompleteBody, IncorrectNumberOfFilesInPostRequest, InlineDataTooLarge, InternalError,
    InvalidAccessKeyId, InvalidAddressingHeader, InvalidArgument, InvalidBucketName, InvalidBucketState, InvalidDigest,
    InvalidEncryptionAlgorithmError, InvalidLocationConstraint, InvalidObjectState, InvalidPart, InvalidPartOrder, InvalidPayer,
    InvalidPolicyDocument, InvalidRange, InvalidRequest, InvalidSecurity, InvalidSOAPRequest, InvalidStorageClass, InvalidTargetBucketForLogging,
    InvalidToken, InvalidURI, KeyTooLongError, MalformedACLError, MalformedPOSTRequest, MalformedXML, MaxMessageLengthExceeded,
    MaxPostPreDataLengthExceededError, MetadataTooLarge, MethodNotAllowed, MissingAttachment, MissingContentLength, MissingRequestBodyError,
    MissingSecurityElement, MissingSecurityHeader, NoLoggingStatusForKey, NoSuchBucket, NoSuchBucketPolicy, NoSuchKey, NoSuchLifecycleConfiguration,
    NoSuchUpload, NoSuchVersion, NotImplemented, NotSignedUp, OperationAborted, PermanentRedirect, PreconditionFailed, Redirect,
    RestoreAlreadyInProgress, RequestIsNotMultiPartContent, RequestTimeout, RequestTimeTooSkewed, RequestTorrentOfBucketError,
    SignatureDoesNotMatch, ServiceUnavailable, SlowDown, TemporaryRedirect, TokenRefreshRequired, TooManyBuckets, UnexpectedContent,
    /// <summary>
    /// Unknown also covers names missing here; ClientSideError is for failures found without asking
    /// the store.
    /// </summary>
    UnresolvableGrantByEmailAddress, UserKeyMustBeSpecified, ServerSideEncryptionConfigurationNotFoundError, Unknown, ClientSideError,
}
