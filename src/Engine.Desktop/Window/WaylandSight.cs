using System;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop;

/// <summary>
/// Knows whether the player sees the window. Under Wayland nobody says that it was minimised, but the desktop then leaves the question unanswered when it wants the next picture.
/// There is one window.
/// </summary>
internal sealed unsafe class WaylandSight(nint surface)
{
    private const string Library = "libwayland-client.so.0";

    /// <summary>Which of a surface's requests "frame" is.</summary>
    private const uint Frame = 3;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);
    private static readonly nint Callback = NativeLibrary.GetExport(NativeLibrary.Load(Library), "wl_callback_interface");
    private static readonly nint* Listener = MakeListener();

    /// <summary>When the question was put that is still open.</summary>
    private static long? asked;

    /// <summary>The answer comes with the window's events, so these have to be read before.</summary>
    public bool IsLost => asked is { } time && Stopwatch.GetElapsedTime(time) > Patience;

    /// <summary>The question goes with the picture that is handed over next.</summary>
    public void Ask()
    {
        if (asked is null)
        {
            long nothing = 0;
            asked = Stopwatch.GetTimestamp();
            wl_proxy_add_listener(wl_proxy_marshal_array_constructor(surface, Frame, &nothing, Callback), Listener, 0);
        }
    }

    /// <summary>A window that comes back needs a picture before the desktop shows it.</summary>
    public void Regain() => asked = null;

    private static nint* MakeListener()
    {
        var listener = (nint*)NativeMemory.Alloc((nuint)sizeof(nint));
        *listener = (nint)(delegate* unmanaged[Cdecl]<nint, nint, uint, void>)&Answer;
        return listener;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answer(nint data, nint question, uint time)
    {
        wl_proxy_destroy(question);
        asked = null;
    }

    [DllImport(Library)]
    private static extern nint wl_proxy_marshal_array_constructor(nint proxy, uint request, void* arguments, nint kind);

    [DllImport(Library)]
    private static extern int wl_proxy_add_listener(nint proxy, nint* listener, nint data);

    [DllImport(Library)]
    private static extern void wl_proxy_destroy(nint proxy);
}
