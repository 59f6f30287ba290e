using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>The latest failures of one server's requests, where a service fetches the error of its own.</summary>
public class ErrorContainer
{
    readonly int _maxCapacity;
    readonly IDateTimeFactory _datetimeFactory;

    public ErrorContainer(int maxCapacity, IDateTimeFactory datetimeFactory)
    {
        _maxCapacity = maxCapacity;
        _datetimeFactory = datetimeFactory;
    }

    /// <summary>The errors, by the id of the request.</summary>
    public Dictionary<string, GSError> Errors { get; set; } = new();

    public Queue<ErrorDescriptor> ErrorDetails { get; set; } = new();

    public void PushError(HttpRequest request, GSError error)
    {
        Errors[request.Uid] = error;
        ErrorDetails.Enqueue(new ErrorDescriptor { Error = error, Request = request, Timestamp = _datetimeFactory.UtcNow });
        while (ErrorDetails.Count > _maxCapacity)
            Errors.Remove(ErrorDetails.Dequeue().Request.Uid);
    }

    public GSError? FetchError(string requestId) => Errors.GetValueOrDefault(requestId);
}
