using System;
using System.Collections.Specialized;
using System.Net;
using System.Text;
using System.Threading;

namespace Halvane.Identity;

/// <summary>A web server for one visit, which no other machine can reach.</summary>
public class LocalHttpListener : IHttpListener
{
    /// <summary>Tried in this order: the page knows which ones the game may use.</summary>
    public static readonly int[] ListenerPorts = [60337, 51999, 39007, 53911, 47909];

    volatile HttpListener? _listener;
    volatile bool _hasStopped;
    volatile bool _isListening;

    public event Func<NameValueCollection, LocalAuthResponse>? OnRequestQueryReceived;

    public bool IsListening => _isListening;
    public bool IsFatalError { get; private set; }
    public int Port { get; private set; }

    public void Start()
    {
        _hasStopped = false;
        IsFatalError = !Array.Exists(ListenerPorts, TryOpen);
        if (IsFatalError)
            return;
        _isListening = true;
        new Thread(Serve) { IsBackground = true, Name = "Sign-in" }.Start();
    }

    public void Stop()
    {
        _hasStopped = true;
        try
        {
            _listener?.Close();
        }
        catch (Exception e) when (e is HttpListenerException or InvalidOperationException)
        {
            HalvaneIdentityInfo.LogWarning("There was an error while closing the localhost HTTP socket for authorization. This probably isn't fatal. The error was: " + e.Message);
        }
        _isListening = false;
    }

    bool TryOpen(int port)
    {
        Port = port;
        HalvaneIdentityInfo.LogVerbose($"Attempting to open listener on port {port}...");
        var listener = new HttpListener { Prefixes = { $"http://localhost:{port}/" } };
        try
        {
            listener.Start();
            _listener = listener;
            HalvaneIdentityInfo.LogVerbose($"Started listening on port {port}");
            return true;
        }
        catch (Exception e) when (e is HttpListenerException or System.Net.Sockets.SocketException)
        {
            if (port == ListenerPorts[^1])
                HalvaneIdentityInfo.LogError("Failed to open socket for receiving login redirects on any of the possible ports: " + e.Message);
            else
                HalvaneIdentityInfo.Log($"Failed to open socket for receiving login redirects on port {port}, will try another one...");
            return false;
        }
    }

    void Serve()
    {
        try
        {
            while (_listener is { } listener && !Answer(listener.GetContext()))
            {
            }
        }
        catch (Exception) when (_hasStopped)
        {
            // The wait ends like this.
        }
        catch (Exception e)
        {
            HalvaneIdentityInfo.LogError("Error handling local authorization HTTP request: " + e.Message);
        }
        if (!_hasStopped)
            Stop();
    }

    /// <summary>False for what browsers want beside the page, as its icon.</summary>
    bool Answer(HttpListenerContext visit)
    {
        using var response = visit.Response;
        if (visit.Request.Url is not { } address || address.AbsolutePath.Contains('.'))
        {
            response.StatusCode = (int)HttpStatusCode.NotFound;
            return false;
        }

        var answer = OnRequestQueryReceived?.Invoke(HttpParser.ParseQueryString(address.Query)) ?? new LocalAuthResponse();
        if (string.IsNullOrEmpty(answer.RedirectUrl))
        {
            var page = Encoding.UTF8.GetBytes(answer.Body);
            response.ContentType = "text/html; charset=utf-8";
            response.ContentLength64 = page.Length;
            response.OutputStream.Write(page);
        }
        else
        {
            response.Redirect(answer.RedirectUrl);
        }
        return true;
    }
}
