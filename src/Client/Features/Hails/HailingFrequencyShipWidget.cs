/*
 * Loads a greeting's visual, shows it for the time the manager sets, then hides it and raises
 * OnAnimationEnded. Binding starts the load, OnLoaded starts the countdown and OnUpdate runs it
 * down. A failed load raises the event without showing anything.
 */
namespace Vantro.Orvex.HailingFrequencies;

/// <summary>A greeting over the ship that sent it. It goes by itself.</summary>
public class HailingFrequencyShipWidget : Widget<Cosmetic>
{
    [Stored] RectTransform _contentParentRectTransform;
    [Stored] VisibilityController _visibilityController;

    HailingFrequencyVisual Visual => field ??= new HailingFrequencyVisual(this, _contentParentRectTransform);
    float _currentShowTime;

    /// <summary>There is nothing to see any more, or there never was.</summary>
    public HubEvent OnAnimationEnded;

    protected override void OnDidBindContext()
    {
        if (_visibilityController.IsShownOrShowing)
            _visibilityController.Hide(true);
        Visual.Show(m_context, OnLoaded);
    }

    protected override void OnAboutToReleaseContext()
    {
        _visibilityController.DidHideEvent -= OnHidden;
        // Drops the subscribers with the context, so they must subscribe anew for each greeting,
        // and before binding, as a greeting without an asset ends during it.
        OnAnimationEnded = default;
        Visual.Clear();
    }

    protected override void OnUpdate()
    {
        // Once the time is used up this returns early, so Hide isn't called again each frame.
        if (_currentShowTime <= 0 || !_visibilityController.IsShownOrShowing)
            return;
        _currentShowTime -= Clock.UnscaledDelta;
        if (_currentShowTime <= 0)
            _visibilityController.Hide();
    }

    void OnLoaded(bool isThere)
    {
        if (!isThere)
        {
            OnAnimationEnded.Raise();
            return;
        }

        _currentShowTime = HailingFrequenciesManager.Instance.HailingFrequencyShowTimeInSeconds;
        _visibilityController.DidHideEvent += OnHidden;
        _visibilityController.Show();
    }

    void OnHidden(IVisibilityHandler handler, object? context) => OnAnimationEnded.Raise();
}
