using System;
using System.Buffers;
using System.Collections.Generic;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;

namespace Vantro.Engine;

/// <summary>
/// One HTTP exchange. It runs beside the frames, which look at its counters and flags. Its reply is complete and belongs to
/// the main thread once <see cref="IsDone"/> is true or <see cref="Abort"/> was called.
/// </summary>
public sealed class WebRequest(string url, string method) : IDisposable
{
    private const int PieceSize = 65536;

    private static readonly HttpClient Http = new(new SocketsHttpHandler { UseCookies = false }) { Timeout = Timeout.InfiniteTimeSpan };

    private readonly Dictionary<string, string> headers = new(StringComparer.OrdinalIgnoreCase);
    private readonly CancellationTokenSource ending = new();
    private readonly Lock gate = new();
    private long downloaded;
    private long uploaded;
    private volatile bool isDone;
    private volatile bool isNetworkError;
    private int responseCode;

    public string Url { get; set; } = url;

    public string Method { get; set; } = method;

    /// <summary>Stands for the request where people read it; by default without its path, which may hold secrets.</summary>
    public string Name { get; set; } = method;

    public byte[]? UploadData { get; set; }

    public DownloadHandler? DownloadHandler { get; set; }

    public ulong UploadedBytes => (ulong)Interlocked.Read(ref uploaded);

    public ulong DownloadedBytes => (ulong)Interlocked.Read(ref downloaded);

    public bool IsDone => isDone;

    /// <summary>When it was done, in UTC. Frames may look at it much later.</summary>
    public DateTime EndTime { get; private set; }

    /// <summary>The end as a timestamp of <see cref="Clock.Source"/>, which nobody can set.</summary>
    public long EndTimestamp { get; private set; }

    /// <summary>The exchange broke. An answer that says "no" is none of these.</summary>
    public bool IsNetworkError => isNetworkError;

    /// <summary>The HTTP status, 0 before there is one.</summary>
    public long ResponseCode => Volatile.Read(ref responseCode);

    /// <summary>The headers as the server wrote them, under names in any case; null before there are any.</summary>
    public Dictionary<string, string>? ResponseHeaders { get; private set; }

    public void SetHeader(string name, string value) => headers[name] = value;

    public void Send() => Activity.Run(Name, Exchange);

    /// <summary>Ends the exchange. The download handler hears nothing more when this returns.</summary>
    public void Abort()
    {
        End(failed: true);
        ending.Cancel();
    }

    public void Dispose() => Abort();

    private async Task Exchange()
    {
        var piece = ArrayPool<byte>.Shared.Rent(PieceSize);
        try
        {
            using var request = CreateMessage();
            using var response = await Http.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, ending.Token).ConfigureAwait(false);
            Interlocked.Exchange(ref uploaded, UploadData?.Length ?? 0);
            Tell(response);
            using var body = await response.Content.ReadAsStreamAsync(ending.Token).ConfigureAwait(false);
            int length;
            while ((length = await body.ReadAsync(piece, ending.Token).ConfigureAwait(false)) > 0)
            {
                if (!Receive(piece, length))
                {
                    End(failed: true);
                    return;
                }
            }

            End(failed: false);
        }
        catch (Exception)
        {
            End(failed: true);
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(piece);
        }
    }

    private HttpRequestMessage CreateMessage()
    {
        var message = new HttpRequestMessage(new HttpMethod(Method), Url);
        if (UploadData is not null)
        {
            message.Content = new ByteArrayContent(UploadData);
        }

        foreach (var (name, value) in headers)
        {
            if (!message.Headers.TryAddWithoutValidation(name, value))
            {
                // A header of the body. Servers want the content type of requests without a body, too.
                message.Content ??= new ByteArrayContent([]);
                message.Content.Headers.Remove(name);
                message.Content.Headers.TryAddWithoutValidation(name, value);
            }
        }

        return message;
    }

    private void Tell(HttpResponseMessage response)
    {
        var received = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (name, value) in response.Headers.NonValidated)
        {
            received[name] = value.ToString();
        }

        foreach (var (name, value) in response.Content.Headers.NonValidated)
        {
            received[name] = value.ToString();
        }

        lock (gate)
        {
            if (isDone)
            {
                return;
            }

            ResponseHeaders = received;
            Volatile.Write(ref responseCode, (int)response.StatusCode);
            if (response.Content.Headers.ContentLength is { } length)
            {
                DownloadHandler?.ReceiveContentLength(length);
            }
        }
    }

    private bool Receive(byte[] piece, int length)
    {
        lock (gate)
        {
            if (isDone || DownloadHandler?.ReceiveData(piece, length) == false)
            {
                return false;
            }

            Interlocked.Add(ref downloaded, length);
            return true;
        }
    }

    private void End(bool failed)
    {
        lock (gate)
        {
            if (!isDone)
            {
                (EndTime, EndTimestamp) = (Clock.Source.GetUtcNow().UtcDateTime, Clock.Source.GetTimestamp());
                isNetworkError = failed;
                isDone = true;
            }
        }
    }
}
