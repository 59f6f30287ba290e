using System;
using System.Linq;

namespace Vantro.Client.Settings.Runtime;

public class TargetFPSUserSetting : NumberUserSetting<TargetFPS>
{
    int _maxSupportedFrameRate;

    public override TargetFPS GetDefault() => TargetFPS.FPS30;

    /// <summary>The fastest that the display can show.</summary>
    public void EvaluateMaxSupportedRefreshRate() =>
        _maxSupportedFrameRate = Display.Supported.Select(resolution => resolution.RefreshRate).Append(Math.Max(_maxSupportedFrameRate, (int)TargetFPS.FPS60)).Max();

    protected override TargetFPS GetRawSetting() => Clock.TargetFrameRate > (int)TargetFPS.FPS60 ? TargetFPS.Uncapped : (TargetFPS)Clock.TargetFrameRate;

    protected override void SetRawSetting(TargetFPS value)
    {
        if (value == TargetFPS.Uncapped && _maxSupportedFrameRate == 0)
            EvaluateMaxSupportedRefreshRate();
        Clock.TargetFrameRate = value == TargetFPS.Uncapped ? _maxSupportedFrameRate : (int)value;
    }
}
