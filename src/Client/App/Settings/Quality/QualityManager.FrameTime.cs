using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

// Watches whether the graphics card keeps up, so that the player can be offered less detail.
public partial class QualityManager
{
    const int _timeCount = 100;

    readonly Queue<float> _gpuTimes = new(_timeCount);
    readonly float[] _gpuTimesSorted = new float[_timeCount];

    /// <summary>The player is asked once for each installation.</summary>
    public bool CanPromptQuality => !Preferences.Has(PlayerChosenQualityPrefsKey);

    /// <param name="seconds">Of the last frame.</param>
    public void UpdateGPUTime(float seconds)
    {
        if (_gpuTimes.Count == _timeCount)
            _gpuTimes.Dequeue();
        _gpuTimes.Enqueue(seconds);
    }

    public float MedianGPUTime()
    {
        _gpuTimes.CopyTo(_gpuTimesSorted, 0);
        Array.Sort(_gpuTimesSorted, 0, _gpuTimes.Count);
        return _gpuTimes.Count == 0 ? 0 : _gpuTimesSorted[_gpuTimes.Count / 2];
    }

    /// <summary>The first frames say little: shaders are made in them.</summary>
    public bool BelowTargetGPUTime() => _gpuTimes.Count == _timeCount && MedianGPUTime() > 1f / (int)Settings.GetSetting<TargetFPSUserSetting>().GetDefault();
}
