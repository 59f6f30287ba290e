using System.Collections;

namespace Vantro.Networking.Core;

/// <summary>Steps a client once a frame, and begins again when a failure has ended that.</summary>
public class VantroHttpClientTicker
{
    const double WatchdogSeconds = 10;

    /// <summary>Seconds between two looks. Each would make a new object of a plain number.</summary>
    static readonly object Pause = 1;

    readonly ICoroutine _host;
    VantroHttpClient? _client;
    Routine? _controller;
    Routine? _watchdog;
    double _lastControllerLoop;

    public VantroHttpClientTicker(ICoroutine host) => _host = host;

    public void SetClient(VantroHttpClient client)
    {
        _client = client;
        RestartController();
    }

    public void RestartController()
    {
        _host.StopCoroutine(_controller);
        _host.StopCoroutine(_watchdog);
        _lastControllerLoop = HttpJob.GetTime();
        _watchdog = _host.StartCoroutine(Watch());
        _controller = _host.StartCoroutine(Control());
    }

    IEnumerator Control()
    {
        while (Loop.IsPlaying)
        {
            _client?.TickController();
            _lastControllerLoop = HttpJob.GetTime();
            yield return null;
        }
    }

    IEnumerator Watch()
    {
        while (Loop.IsPlaying)
        {
            yield return Pause;
            if (HttpJob.GetTime() - _lastControllerLoop > WatchdogSeconds)
            {
                RestartController();
                yield break;
            }
        }
    }
}
