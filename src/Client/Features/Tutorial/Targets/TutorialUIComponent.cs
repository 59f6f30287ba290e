/*
 * Gives the tutorial the place, size and state of a part of the user interface, in screen pixels.
 * The base class calls WillRegister and WillUnregister as the component comes and goes, and these
 * hook up the button and the panel. The button's identifiers become AsyncData; the panel's showing
 * raises the visibility flag. Offsets are scaled by the transform before they are added.
 */
using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>A part of a screen that the tutorial can point at.</summary>
public class TutorialUIComponent : TutorialComponentBase
{
    const int NoLock = -1;

    /// <summary>The step ends with the answer to what its button asks for.</summary>
    [Stored] bool _trackAsyncState = true;
    [Stored(Optional = true)] VisibilityController? _visibilityController;

    /// <summary>What is to be read before the press, so it stays bright, too.</summary>
    [Stored(Optional = true)] RectTransform? _readFirst;

    SemaphoreButtonListener? _button;

    public override bool WaitUntilVisible => _visibilityController != null;
    /// <summary>
    /// The topmost hit at the centre must have this as its nearest tutorial component, so a target
    /// nested inside it takes the hit for itself. No event system or no hit gives false.
    /// </summary>
    public override bool TakesTaps => (_button == null || _button.Interactable) && EventSystem.Current != null && EventSystem.Current.CachedRaycast(GetCenter()) is [{ Target: { } top }, ..]
        && top.GetComponentInParent<TutorialComponentBase>(includeInactive: true) == this;

    public override bool Visible => _visibilityController == null || _visibilityController.VisibilityState == VisibilityState.Visible;

    /// <summary>Pixels of one unit, wherever it stands. To the side they count down where the screen is mirrored.</summary>
    Vector2 Unit => new(UiTransform!.ToScreen.M11, UiTransform.ToScreen.M22);

    /// <summary>
    /// The absolute value keeps a mirrored screen from shrinking the target: with a unit of -2, an
    /// offset of 10 adds 20 to the width, while in GetCenter it moves 20 to the left.
    /// </summary>
    public override Vector2 GetSize() => UiTransform!.ScreenRect.Size + SizeOffset * Vector2.Abs(Unit);
    public override Vector2 GetCenter() => UiTransform!.ScreenRect.Center + PositionOffset * Unit;
    public override Vector2 GetTooltipPos() => GetCenter() + TooltipPositionOffset * Unit;

    public override Rect GetBrightArea()
    {
        var own = base.GetBrightArea();
        if (_readFirst is not { SceneObject.ActiveInHierarchy: true })
            return own;

        // The size offset is shared by two sides, so half of it is the margin on each: an offset
        // of 10 at 2 pixels a unit widens 100 to 200 into 90 to 210.
        var (read, margin) = (_readFirst.ScreenRect, SizeOffset / 2 * Vector2.Abs(Unit));
        return Rect.Between(Vector2.Min(own.Min, read.Min - margin), Vector2.Max(own.Max, read.Max + margin));
    }

    public override void WillRegister()
    {
        if (_button == null)
            _button = GetComponent<SemaphoreButtonListener>();
        if (_trackAsyncState && _button != null)
        {
            var isSet = _button.CategoryIdentifier != 0 || _button.InstanceIdentifier != 0;
            // Two zero identifiers mean the button has none yet. AsyncData is set even so, with
            // NoLock in both places, until IdentifierUpdated brings real ones.
            AsyncData = isSet ? new TutorialManager.AsynchronousData(_button.CategoryIdentifier, _button.InstanceIdentifier) : new TutorialManager.AsynchronousData(NoLock, NoLock);
            // Removed first, so that registering again leaves a single subscription.
            _button.IdentifierUpdated -= TakeIdentifiers;
            _button.IdentifierUpdated += TakeIdentifiers;
        }

        if (_visibilityController == null)
            return;
        _visibilityController.DidShowEvent += OnDidShow;
    }

    public override void WillUnregister()
    {
        if (_button != null)
            _button.IdentifierUpdated -= TakeIdentifiers;
        if (_visibilityController != null)
            _visibilityController.DidShowEvent -= OnDidShow;
    }

    void TakeIdentifiers() => AsyncData = new TutorialManager.AsynchronousData(_button!.CategoryIdentifier, _button.InstanceIdentifier);

    void OnDidShow(IVisibilityHandler panel, object? context)
    {
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.VISIBILITY);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
