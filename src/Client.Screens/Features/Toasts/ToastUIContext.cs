using System.Collections.Generic;

namespace Vantro.Orvex.HUD;

/// <summary>The news that wait for their turn.</summary>
public class ToastUIContext
{
    public Queue<Toast> ToastQueue { get; } = new();
}
