using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.Core;

public class UIElements
{
    /// <summary>Puts itself here when its scene has been loaded.</summary>
    public TransitionManager? LoadingManager { get; set; }

    [MemberNotNullWhen(true, nameof(LoadingManager))]
    public bool IsLoadingScreenActive => LoadingManager != null && LoadingManager.LoadingScreenActive;
}
