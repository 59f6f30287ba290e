/*
 * Binds sample values to the kit's widgets at start, and offers methods that change them while
 * they are on show. Times are bound once and redrawn when the language changes. The pointer and
 * its bar follow Choose, whose first call waits a frame in Begin. The toggles follow an event that
 * carries the chosen object, and the cover follows two delegates that Loading calls at the start
 * and end of a pretended load.
 */
using System;
using System.Collections;
using System.Linq;

namespace Vantro.Client.Tools;

/// <summary>Gives the parts of the kit what they show: lengths of time, a row to point at, a value and its change, and something to wait for.</summary>
public sealed class KitWorkshop : Behaviour, IDataContextProvider
{
    const float LoadSeconds = 1;

    [Stored] WidgetSwitch time;
    [Stored] ContextDistributorWidget times;
    [Stored] DynamicListContainer corners;
    [Stored] CornersLayoutGroup cornerLayout;
    [Stored] ListPointerWidget pointer;
    [Stored] ListTransformAdjusterWidget frame;
    [Stored] RectTransform[] stops = [];
    [Stored] RectTransform arrow;
    [Stored] RectTransform bar;
    [Stored] DeltaBar[] changes = [];
    [Stored] SimpleToggleWidget[] sides = [];
    [Stored] HashedGameEvent sideChosen = new();
    [Stored] ScrollRectSelector list;
    [Stored] RectTransform[] rows = [];
    [Stored] AnimationController cover;

    Action? _loadBegins;
    Action? _loadEnds;

    protected override void OnStarted()
    {
        time.BindDataContext(this, TimeSpan.FromMinutes(95));
        times.BindDataContext(this, TimeSpan.FromDays(3.5));
        // Lengths of different scale: 40 seconds, 50 minutes, 25 hours, and 10 days with 10 hours.
        corners.ClearAndGenerateContents(this, new[] { 40, 3_000, 90_000, 900_000 }.Select(static seconds => TimeSpan.FromSeconds(seconds)).ToList());
        LocalizationEvents.LanguageChangedEvent += ShowTimes;
        ShowTimes();
        pointer.BindDataContext(this, new ListPointerData { PointerTransform = arrow, TransformList = [.. stops] });
        StartRoutine(Begin());
        ShowChange(0.8f);
        sideChosen.Subscribe(ChooseSide);
        // Called by hand once, so that the first side is on before anybody has posted the event.
        ChooseSide(sideChosen, sides[0].SceneObject);
        // The fields go by reference so that the cover can put its handlers into them.
        // Unsubscribing needs the same two fields.
        cover.SubscribeToLoad(ref _loadBegins, ref _loadEnds);
    }

    protected override void OnDestroyed()
    {
        sideChosen.Unsubscribe(ChooseSide);
        cover.UnsubscribeFromLoad(ref _loadBegins, ref _loadEnds);
    }

    public void PinCorners() => cornerLayout.RefreshAppearance();

    /// <summary>The arrow stands under the stop, the bar reaches from the first one to it.</summary>
    public void Choose(int stop)
    {
        pointer.SetSelectedIndex(stop);
        pointer.RefreshAppearance();
        // The bar gets the stops from the first up to and including the chosen one, hence stop +
        // 1: stop 2 hands over three of them, stop 0 only the first.
        frame.BindDataContext(this, new ListTransformAdjusterData
        {
            TransformsToAdjust = [bar], TransformList = [.. stops.Take(stop + 1)],
            ListTransformScaleMode = ListTransformScaleMode.ScaleX, ListTransformMovementMode = ListTransformMovementMode.MoveX
        });
    }

    /// <summary>Changes the value from a half to this share.</summary>
    public void ShowChange(float value)
    {
        // With 0.8 the bars show a rise of 0.3, with 0.2 a fall of the same size.
        foreach (var change in changes)
            change.RenderValue(new DeltaBarDataContext { MaxValue = 1, OldValue = 0.5f, NewValue = value });
    }

    public void ShowRow(int row) => list.CenterOnElement(rows[row]);

    public void Load() => StartRoutine(Loading());

    /// <summary>The stops have their places only after a layout.</summary>
    IEnumerator Begin()
    {
        yield return null;
        Choose(0);
        PinCorners();
    }

    /// <summary>
    /// Redraws without binding anew, so the time widgets must have their data before the first
    /// call.
    /// </summary>
    void ShowTimes()
    {
        foreach (var widget in SceneObject.GetComponentsInChildren<TimeDisplayWidget>())
            widget.RefreshAppearance();
    }

    IEnumerator Loading()
    {
        // The null checks let a load run when nobody has subscribed.
        _loadBegins?.Invoke();
        yield return LoadSeconds;
        _loadEnds?.Invoke();
    }

    void ChooseSide(HashedGameEvent chosen, object? side)
    {
        foreach (var toggle in sides)
        {
            // Exactly the toggle on the posted object is on, and the others are turned off by the
            // same pass. The event must carry a SceneObject, or the cast throws.
            toggle.BindDataContext(this, toggle.SceneObject == (SceneObject?)side);
            toggle.RefreshAppearance();
        }
    }
}
