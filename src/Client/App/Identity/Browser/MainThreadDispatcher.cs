using System;
using Vantro.Engine;

namespace Halvane.Identity;

public static class MainThreadDispatcher
{
    /// <summary>At once there, from elsewhere in the next frame.</summary>
    public static void DoOnMainThread(Action work)
    {
        if (MainThread.IsCurrent)
            work?.Invoke();
        else if (work != null)
            MainThread.Post(work);
    }
}
