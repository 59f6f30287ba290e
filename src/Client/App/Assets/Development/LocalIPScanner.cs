using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>Finds programs of this machine that serve bundles, for the developer's settings. It asks nobody else: other machines are none of its business.</summary>
public class LocalIPScanner : Behaviour
{
    const int LastHost = 254;
    const int _maxConcurrentWWW = 5;
    const double _wwwTimeout = 5;

    /// <summary>Gets the number of the host for "{0}". Each program may take one of the machine's own addresses.</summary>
    [Stored] string _ipTemplate = "http://127.0.0.{0}:" + Utility.AssetBundlesLocalServerPort;

    readonly List<string> _availableIps = new();
    bool _cancelled;

    public event Action<string>? OnIPFound;

    /// <summary>The addresses stand in the order in which they answered.</summary>
    public IReadOnlyList<string> AvailableIps => _availableIps;

    /// <summary>How much of the network was asked, from 0 to 1.</summary>
    public float ScanProgress { get; private set; }

    public void FindAllLocalIps()
    {
        ResetState();
        StartRoutine(CheckForLocalIps(DetectLocalIps()));
    }

    /// <summary>Forgets what was found, in the next frame.</summary>
    public void Cancel() => _cancelled = true;

    List<NetworkIpCheck> DetectLocalIps() =>
        Enumerable.Range(0, LastHost + 1).Select(host => new NetworkIpCheck(string.Format(CultureInfo.InvariantCulture, _ipTemplate, host))).ToList();

    void ResetState()
    {
        _availableIps.Clear();
        (_cancelled, ScanProgress) = (false, 0);
    }

    IEnumerator CheckForLocalIps(List<NetworkIpCheck> probes)
    {
        var waiting = new Queue<NetworkIpCheck>(probes);
        var running = new List<NetworkIpCheck>();
        try
        {
            do
            {
                yield return null;
                if (_cancelled)
                {
                    ResetState();
                    yield break;
                }

                while (running.Count < _maxConcurrentWWW && waiting.TryDequeue(out var next))
                {
                    next.Start();
                    running.Add(next);
                }

                running.RemoveAll(HasEnded);
                ScanProgress = 1 - (float)(waiting.Count + running.Count) / probes.Count;
            }
            while (waiting.Count + running.Count > 0);
        }
        finally
        {
            running.ForEach(static probe => probe.Stop());
        }
    }

    bool HasEnded(NetworkIpCheck probe)
    {
        if (!probe.Done && !probe.IsTimeout(_wwwTimeout))
            return false;

        var answered = probe is { Done: true, HasError: false };
        probe.Stop();
        if (answered)
        {
            _availableIps.Add(probe.Ip);
            OnIPFound?.Raise(probe.Ip);
        }

        return true;
    }

    sealed class NetworkIpCheck(string ip)
    {
        WebRequest? _www;
        double _startTime;

        public string Ip => ip;
        public bool Done => _www is { IsDone: true };
        public bool HasError => _www is { IsDone: true } and ({ IsNetworkError: true } or { ResponseCode: >= 400 });

        public bool IsTimeout(double seconds) => Clock.Time - _startTime > seconds;

        public void Start()
        {
            _startTime = Clock.Time;
            _www = new WebRequest(ip, "GET");
            _www.Send();
        }

        public void Stop()
        {
            _www?.Dispose();
            _www = null;
        }
    }
}
