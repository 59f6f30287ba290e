using System;

namespace Halvane.Identity;

public static class MainThreadDispatcher
{
    /// <summary>Runs it at once on the main thread, and in the next frame when called from elsewhere.</summary>
    public static void DoOnMainThread(Action work)
    {
        if (MainThread.IsCurrent)
            work?.Invoke();
        else if (work != null)
            MainThread.Post(work);
    }
}
