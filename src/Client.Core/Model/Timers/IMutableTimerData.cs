using System;

namespace Vantro.OrvexServer.Models;

public interface IMutableTimerData : ITimerData
{
    /// <summary>Writing it makes a timer that stands still.</summary>
    new TimeSpan RemainingTime { get; set; }
    void Copy(ITimerData other);
    new bool ShowTimerLabel { get; set; }
    void SetNewData(int staticTime);
    void SetNewData(TimeSpan staticTime);
    void SetNewData(DateTime startTime, DateTime endTime);
}
