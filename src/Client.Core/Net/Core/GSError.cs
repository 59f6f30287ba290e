using System.Collections.Generic;
using System.Text;

namespace Vantro.Networking.Core;

/// <summary>The one error of all requests. Its code and category say which error it is.</summary>
public class GSError
{
    public enum ErrorType
    {
        NETWORK = 1, PLATFORM = 2, SERVER = 3, CLIENT = 4, UNKNOWN = 5, S3 = 7
    }

    public const int MaxRequestUrlToStringLength = 120;

    public GSError() => Type = ErrorType.UNKNOWN;

    public GSError(int code, string? message, string? category, string? requestUrl, ErrorType errorType, string? transactionId, int httpResponseCode)
    {
        Code = code;
        Message = message;
        Category = category;
        RequestUrl = requestUrl;
        Type = errorType;
        TransactionId = transactionId;
        HttpResponseCode = httpResponseCode;
    }

    public ErrorType Type { get; set; }
    public int Code { get; set; }
    public string? Category { get; set; }
    public string? Message { get; set; }
    public string? RequestUrl { get; set; }
    public int HttpResponseCode { get; set; }

    /// <summary>The beginning is enough to find the request in the server's log. Whoever has the whole id gets its answer once more, and players send their logs to others.</summary>
    public string? TransactionId { get; set => field = value is { Length: > 8 } ? value[..8] : value; }

    public Dictionary<string, string>? Data { get; set; }
    public CallbackErrorHandling CallbackErrorHandling { get; set; }

    public string DebugPrintRequestUrl
    {
        get
        {
            string url = SecretMask.Apply(RequestUrl) ?? "null";
            return url.Length <= MaxRequestUrlToStringLength ? url : url.Substring(0, MaxRequestUrlToStringLength) + "...";
        }
    }

    /// <summary>Whether the same request is on its way already, as after a double press: that one's answer counts.</summary>
    public bool IsOfTwin => Code == (int)DefaultErrorCodes.DUPLICATE_REQUEST && Category == "default";

    /// <summary>The session has ended: the game tells the player, and begins anew.</summary>
    public bool IsSignedOut => Code is (int)DefaultErrorCodes.INVALID_SESSION or (int)DefaultErrorCodes.SERVER_WENT_BACK && Category == "user_authentication";

    /// <summary>The player is on another server by now, and the game is about to follow.</summary>
    public bool HasMoved => Code == 232 && Category == "server_transfer";

    /// <summary>A derived error equals only itself, but may equal a plain one.</summary>
    public override bool Equals(object? obj) =>
        ReferenceEquals(this, obj) ||
        obj?.GetType() == typeof(GSError) && obj is GSError other && Code == other.Code && Category == other.Category;

    public override int GetHashCode() => Category == null ? Code : Code ^ Category.GetHashCode();

    public override string ToString() => SecretMask.Apply(
        $"GSError: {BuildErrorMessage()}\nType=`{Type}` Code=`{Code}` Category=`{Category}` RequestUrl=`{DebugPrintRequestUrl}` " +
        $"TransactionId=`{TransactionId}` ResponseCode=`{HttpResponseCode}`");

    public string BuildErrorMessage()
    {
        var builder = new StringBuilder(500);
        if (!string.IsNullOrEmpty(Message))
            builder.Append("Message: ").Append(Message).Append('\n');
        if (Data is { Count: > 0 })
        {
            builder.Append("Extra Error Info:\n");
            foreach (KeyValuePair<string, string> entry in Data)
                builder.Append(entry.Key).Append(" => ").Append(entry.Value).Append('\n');
        }
        BuildSpecificErrorMessage(builder);
        if (builder.Length == 0)
            builder.Append("Message: No Error Info in response!");
        if (builder[^1] == '\n')
            builder.Length--;
        return builder.ToString();
    }

    protected virtual void BuildSpecificErrorMessage(StringBuilder builder)
    {
    }
}
