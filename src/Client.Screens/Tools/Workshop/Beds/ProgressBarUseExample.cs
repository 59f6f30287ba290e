using System;

namespace Vantro.Client.Tools;

/// <summary>One progress in a bar that knows only its value, and in one that also knows the last value and glides from there.</summary>
public sealed class ProgressBarUseExample : Behaviour, IDataContextProvider
{
    [Stored] float current = 40;
    [Stored] float min;
    [Stored] float max = 100;
    [Stored] Widget _plainBar;
    [Stored] Widget _lerpingBar;

    ProgressData Progress => field ??= new ProgressData(current, min, max);
    LerpableProgressData Lerpable => field ??= new LerpableProgressData(Progress);

    protected override void OnStarted()
    {
        _plainBar.Present(this, Progress);
        _lerpingBar.Present(this, Lerpable);
    }

    protected override void OnUpdate()
    {
        Progress.Tick();
        Lerpable.Tick();
    }

    public void SetCurrent(float value) => current = value;

    public void SetMin(float value) => min = value;

    public void SetMax(float value) => max = value;

    public void UpdateValues()
    {
        Progress.Copy(new ProgressData(Math.Clamp(current, min, Math.Max(min, max)), min, Math.Max(min, max)));
        Lerpable.Copy(Progress);
    }

    /// <summary>Whether the bars follow their progress by themselves.</summary>
    public void UpdateReactive(bool on) => _plainBar.IsReactive = _lerpingBar.IsReactive = on;

    public void Refresh()
    {
        _plainBar.RefreshAppearance();
        _lerpingBar.RefreshAppearance();
    }
}
