#nullable disable
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Vantro.Orvex.Navigation;

/// <summary>As its object comes into view or leaves it, a fade below jumps to its end while an animator is in a certain state.</summary>
public class NavigationViewAnimationEventHandler : BaseNavigationEventHandler, INavigationVisibility
{
    [Stored] CanvasGroup _canvasGroup;
    [Stored] Animator _animator;
    [Stored] int _layerIndex;
    [Stored] string _stateName = "";

    /// <summary>Jumps when it comes into view; otherwise when it leaves it.</summary>
    [Stored] bool _overrideWhenVisible = true;
    [Stored] NavigationCanvasAlphaEventHandler _canvasAlphaEventHandler;

    int _stateHash;

    protected override void OnStarted()
    {
        base.OnStarted();
        _stateHash = NameHash.Of(_stateName);
    }

    public void OnVisibilityChanged(bool isVisible)
    {
        if (isVisible == _overrideWhenVisible && _animator.GetCurrentState(_layerIndex).NameHash == _stateHash)
        {
            var fade = _canvasAlphaEventHandler;
            fade.LastUpdatedTime = float.MaxValue;
            fade.TargetValue = fade.CurrentValue = _canvasGroup.Alpha = isVisible ? fade.ActiveTargetValue : 0;
            _canvasGroup.Interactable = _canvasGroup.BlocksRaycasts = isVisible;
        }

        IsVisible = isVisible;
    }
}
