namespace Vantro.Client.UI;

/// <summary>Takes part when a screen looks for the element that gets the keyboard.</summary>
public interface IFocusHandler
{
    SceneObject? FocusCandidate { get; }

    /// <summary>True when it took the focus.</summary>
    bool ResetFocus();
}
