using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Threading.Tasks;

namespace Vantro.Networking.Core;

/// <summary>One request on its way through the client. Reused.</summary>
public class HttpJob
{
    HttpResponse? _response;

    /// <summary>Like callback and response it is there from when the job leaves the pool until it goes back.</summary>
    [AllowNull] public HttpRequest Request { get => Late.Of(field); set; }
    [AllowNull] public OnRequestComplete Callback { get => Late.Of(field); set; }
    [AllowNull] public HttpResponse Response { get => Late.Of(_response); set => _response = value; }
    public WebRequest? WebRequest { get; set; }

    /// <summary>The body as it was received; null for requests that keep none.</summary>
    public Stream? DownloadStream { get; set; }

    /// <summary>The copy on disk while it is being read; null without one.</summary>
    public Task<byte[]?>? CachedBody { get; set; }

    /// <summary>The server was told which copy is there, and may leave out the body.</summary>
    public bool MayLackBody { get; set; }

    /// <summary>The body while it is being compressed.</summary>
    public Task<byte[]?>? Compression { get; set; }

    /// <summary>The caller takes long with the reply. Later replies don't wait for it any more.</summary>
    public bool IsOverdue { get; set; }

    /// <summary>The player knows that there is no answer yet.</summary>
    public bool IsLate { get; set; }

    public HttpJobState State { get; private set; }
    public double StateStartTime { get; private set; }
    public ulong LastDownloadValue { get; set; }
    public double LastDownloadTime { get; set; }

    /// <summary>Seconds. Real ones when no frames run.</summary>
    public static double GetTime() => Loop.IsPlaying ? Clock.UnscaledTime : Clock.RealTime;

    /// <summary>False once the job has gone back to the pool, also when it serves another request already.</summary>
    public bool IsAnsweredBy(HttpResponse response) => _response == response;

    public void SetState(HttpJobState state)
    {
        State = state;
        StateStartTime = GetTime();
        if (state is HttpJobState.RequestSending or HttpJobState.ResponseReceiving)
            LastDownloadTime = StateStartTime;
    }

    public void Fail(HTTPClientError.HTTPClientErrorCode code) => Response.Error = new HTTPClientError(code);

    public void Reset()
    {
        Request = null;
        Callback = null;
        Response = null;
        WebRequest = null;
        DownloadStream = null;
        CachedBody = null;
        Compression = null;
        IsOverdue = false;
        IsLate = false;
        LastDownloadValue = 0;
        LastDownloadTime = 0;
    }

    public override string ToString() => $"HTTPJob: State: {State}, Request Priority: {Request.Priority}";
}
