namespace Vantro.Networking.Core;

/// <summary>What went wrong on the way. The empty value means nothing did.</summary>
public readonly struct HTTPClientError
{
    public enum HTTPClientErrorCode
    {
        CompressionTimeout, RequestTimeout, ResponseTimeout, AsyncCallbackTimeout, ServerError, CallbackError, SerialisedCacheError,
        NetworkError, HTTPNotAllowed
    }

    public readonly bool IsError;
    public readonly HTTPClientErrorCode Code;

    public HTTPClientError(HTTPClientErrorCode code)
    {
        IsError = true;
        Code = code;
    }

    public bool Is(HTTPClientErrorCode code) => IsError && Code == code;
}
