namespace Vantro.Networking.Core;

/// <summary>The dispatcher as its jobs see it: it sends their requests and takes the answers.</summary>
public interface IRequestDispatcherActions
{
    void SendRequest(RequestDispatcherJob job);
    void HTTPCallback(RequestDispatcherJob job);
}

/// <summary>One request and its reply. Repeated attempts use the same job.</summary>
public class RequestDispatcherJob
{
    readonly IRequestDispatcherActions _requestDispatcherActions;

    public RequestDispatcherJob(IRequestDispatcherActions actions)
    {
        _requestDispatcherActions = actions;
        HTTPCompleteCallback = HTTPCompleteCallbackInternal;
    }

    /// <summary>Set before the job is sent.</summary>
    public HttpRequest Request { get => Late.Of(field); set; }
    /// <summary>Set before anybody hears of the reply.</summary>
    public HttpResponse Response { get => Late.Of(field); set; }
    public OnRequestComplete HTTPCompleteCallback { get; }

    public virtual void Send() => _requestDispatcherActions.SendRequest(this);

    protected virtual void HTTPCompleteCallbackInternal(HttpResponse response)
    {
        // The reply came, but reading it takes long. That is no failure: the reader says how it went.
        if (response.Error.Is(HTTPClientError.HTTPClientErrorCode.AsyncCallbackTimeout))
            return;
        Response = response;
        _requestDispatcherActions.HTTPCallback(this);
    }
}

public class RequestDispatcherJob<T> : RequestDispatcherJob
{
    public RequestDispatcherJob(IRequestDispatcherActions actions) : base(actions)
    {
    }

    /// <summary>Set by whoever makes the job.</summary>
    public T Params { get; set; } = default!;
}
