/*
 * Listens to the page changes of a view controller further up the hierarchy and puts its own panel
 * where the new page wants it. HandleState picks the state for the page, and Process applies it,
 * either at once or as a slide that ends with the panel on or off.
 */
using System;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Moves its panel to the place that it has on the current page of the screen.</summary>
public abstract class ScreenConfigurationStateHandlingComponent<T> : Behaviour where T : ViewController, IScreenConfigStateSetter
{
    [Stored] HandlingState[] _handledStates = [];
    [Stored] DefaultState _defaultState = new();

    T? _viewController;

    protected override void OnCreated()
    {
        // Subscribes at creation and not when enabled: a panel that is switched off must still
        // hear the page change that brings it back.
        _viewController = GetComponentInParent<T>(true);
        if (_viewController != null)
            _viewController.DidChangeState += HandleState;
    }

    protected override void OnDestroyed()
    {
        if (_viewController != null)
            _viewController.DidChangeState -= HandleState;
    }

    /// <summary>
    /// The first state that lists the page wins, so a page named in two states uses the earlier
    /// one.
    /// </summary>
    void HandleState(ScreenSection config) =>
        Process(Array.Find(_handledStates, state => state.HandledConfigs.Contains(config)) ?? (MovementState)_defaultState);

    void Process(MovementState state)
    {
        // Switched on before the slide, so that a panel coming in is seen moving. One that leaves
        // is switched off only in OnComplete.
        if (state.Active)
            SceneObject.SetActive(true);
        // Still off means that the panel should stay hidden or that a parent is off; no slide is
        // started then.
        if (!SceneObject.ActiveInHierarchy)
            return;

        if (!state.Move)
        {
            SceneObject.SetActive(state.Active);
            return;
        }

        var panel = UiTransform!;
        // An earlier slide has to end first, or both would write AnchoredPosition in turn.
        Tweens.Kill(panel);
        Tweens.To(() => new Vector3(panel.AnchoredPosition, 0), place => MoveTo(place, state.Snap), new Vector3(state.EndPos, 0), state.TransitionTime)
            .With(state.EaseType)
            .EndsWith(panel)
            .OnComplete(() => SceneObject.SetActive(state.Active));
    }

    /// <summary>
    /// Snapping rounds every step of the slide, not only its end: (12.4, 7.6) becomes (12, 8).
    /// Halves go to the even number, so 10.5 becomes 10.
    /// </summary>
    void MoveTo(Vector3 place, bool snap) =>
        UiTransform!.AnchoredPosition = snap ? new Vector2(MathF.Round(place.X), MathF.Round(place.Y)) : new Vector2(place.X, place.Y);
}
