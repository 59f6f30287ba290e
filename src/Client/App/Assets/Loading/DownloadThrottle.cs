using System;

namespace Vantro.Client.AssetBundles;

/// <summary>How many downloads run at once: fewer when some stall, and more again when all places were used well.</summary>
sealed class DownloadThrottle(int ceiling)
{
    const int Floor = 3;
    const double CoolDownAfterLowering = 45;
    const double CoolDownAfterRaising = 12.5;

    double _lastChange;
    bool _loweredLast = true;
    bool _readyToRaise;

    public int Cap { get; private set; } = ceiling;
    public int Ceiling { get; private set; } = ceiling;

    public void SetCeiling(int value)
    {
        Ceiling = value;
        Cap = Math.Min(Cap, value);
    }

    public bool TryLower(double now)
    {
        if (Cap <= Floor)
            return false;

        Cap--;
        (_lastChange, _loweredLast, _readyToRaise) = (now, true, false);
        return true;
    }

    /// <param name="parallelDownloads">How many ran beside one that has just succeeded.</param>
    /// <param name="now">In seconds.</param>
    public void TryRaise(int parallelDownloads, double now)
    {
        _readyToRaise = Cap < Ceiling && (_readyToRaise || parallelDownloads >= Cap);
        if (!_readyToRaise || now - _lastChange <= (_loweredLast ? CoolDownAfterLowering : CoolDownAfterRaising))
            return;

        Cap++;
        (_lastChange, _loweredLast, _readyToRaise) = (now, false, false);
    }
}
