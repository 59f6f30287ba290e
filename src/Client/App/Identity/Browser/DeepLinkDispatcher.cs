#nullable disable
using System;

namespace Halvane.Identity;

/// <summary>Hears of every link that opens the game.</summary>
public static class DeepLinkDispatcher
{
    public static event Action<string> OnDeepLinkActivated;

    public static void HandleDeepLinkActivated(string url) => OnDeepLinkActivated?.Invoke(url);
}
