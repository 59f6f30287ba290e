using System.Runtime.Serialization;

namespace Vantro.OrvexPlatform.Models;

/// <summary>A server's error for the log collector.</summary>
[DataContract]
public class PlatformGSErrorMessage : PlatformLogMessage
{
    [DataMember(Name = "error_type")] public string? ErrorType { get; set; }
    [DataMember(Name = "error_code")] public int ErrorCode { get; set; }
    [DataMember(Name = "error_category")] public string? ErrorCategory { get; set; }
    [DataMember(Name = "error_request_url")] public string? ErrorRequestUrl { get; set; }
    [DataMember(Name = "error_response_code")] public int ErrorResponseCode { get; set; }
    [DataMember(Name = "error_transaction_id")] public string? ErrorTransactionId { get; set; }
    [DataMember(Name = "error_handling_type")] public string? ErrorHandlingType { get; set; }
}
