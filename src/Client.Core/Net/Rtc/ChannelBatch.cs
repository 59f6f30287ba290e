using System.Collections.Generic;
using System.Linq;

namespace Vantro.Networking.RTC;

/// <summary>Channels that wait for one kind of request, and those that it is out for. After a refusal it waits longer each time.</summary>
sealed class ChannelBatch
{
    const int MaxDelaySeconds = 60;

    readonly HashSet<string> _pending = new();
    int _failures;

    /// <summary>Real seconds since the start; nothing is sent before.</summary>
    double _notBefore;

    /// <summary>Null while no request is out.</summary>
    public List<string>? InFlight { get; private set; }

    public bool IsDue => InFlight == null && _pending.Count > 0 && Clock.RealTime >= _notBefore;

    public void Add(string channel) => _pending.Add(channel);

    public void Remove(string channel) => _pending.Remove(channel);

    public List<string> Begin() => InFlight = _pending.ToList();

    public void Succeed()
    {
        _pending.ExceptWith(InFlight ?? []);
        Forget();
    }

    public void Fail()
    {
        InFlight = null;
        _notBefore = Clock.RealTime + DelayCalculator.ExponentialDelay(++_failures + 1, MaxDelaySeconds).TotalSeconds;
    }

    /// <summary>The request that is out changes nothing any more. Its channels go on waiting.</summary>
    public void Forget()
    {
        InFlight = null;
        _failures = 0;
        _notBefore = default;
    }
}
