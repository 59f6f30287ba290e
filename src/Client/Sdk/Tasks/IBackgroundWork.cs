using System;
using System.Collections;

namespace Halvane;

/// <summary>The SDK's own thread, for work that must not hold a frame up.</summary>
public interface IBackgroundWork
{
    /// <param name="onComplete">Runs on the main thread afterwards, also when the work failed. May be null.</param>
    void ScheduleBackgroundWork(Action work, Action? onComplete);

    /// <summary>Runs it at once when called there, else in the next frame.</summary>
    void ExecuteInMainThread(Action work);

    void ExecuteInMainThreadRoutine(IEnumerator work);
}
