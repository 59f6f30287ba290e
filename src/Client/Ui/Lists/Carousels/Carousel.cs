/*
 * Collects its child objects in a list and lays out up to three of them: the selected one and its
 * neighbours. A swipe fixes the direction, places these items with the start and end of their way,
 * moves the selected index on and starts the clock. OnUpdate then carries them along the curve
 * until the time reaches 1, and EndTransition tidies up and calls PostTransitionComplete. Swipes
 * come from outside through SwipeLeft and SwipeRight, or from a recognizer of its own when
 * _localSwipeTest is set.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>Slides its children sideways, one at a time and round in a circle.</summary>
public class Carousel : Behaviour
{
    [Stored] Curve _lerpCurve = Curve.EaseInOut(0, 0, 1, 1);

    /// <summary>Each item that moves adds to the time of the move.</summary>
    [Stored] float _lerpSpeed = 1.5f;

    /// <summary>From one item to the next.</summary>
    [Stored] float XDeltaAmount = 40;
    [Stored] bool _invertSwipe;
    [Stored] bool _hideOffscreenItems = true;

    /// <summary>Seconds that a swipe may take.</summary>
    [Stored] float _timeToSwipe = 0.5f;
    [Stored] bool _localSwipeTest;

    readonly List<SceneObject> _objectList = [];
    Slide _objectLeft;
    Slide _objectCentre;
    Slide _objectRight;
    float _time;
    bool _transitionComplete = true;
    bool _toRight;
    int _selectedIndex;
    SwipeRecognizer? _swipeHorizontal;

    public Action PostTransitionComplete { get; set; } = static () => { };

    /// <summary>An item and its way.</summary>
    readonly record struct Slide(SceneObject Item, float From, float To);

    protected override void OnCreated()
    {
        RefreshList(false);
        if (_objectList.Count == 0)
            return;

        // All others wait until it is their turn.
        _objectList.ForEach(static item => item.SetActive(false));
        SetObjects();
    }

    protected override void OnStarted()
    {
        if (!_localSwipeTest)
            return;

        _swipeHorizontal = new SwipeRecognizer(SwipeDirection.Horizontal) { TimeToSwipe = _timeToSwipe };
        _swipeHorizontal.Recognized += OnSwipe;
        Gestures.Add(_swipeHorizontal);
    }

    protected override void OnUpdate()
    {
        RefreshList(false);
        if (_transitionComplete)
            return;

        Move(_objectCentre);
        Move(_objectLeft);
        Move(_objectRight);
        if (_time >= 1)
            EndTransition();
    }

    protected override void OnDestroyed()
    {
        // The recognizer was handed to Gestures in OnStarted and refers back to this object
        // through its handler, so it is taken out here.
        if (_swipeHorizontal != null)
            Gestures.Remove(_swipeHorizontal);
    }

    public void SwipeLeft() => Swipe(toRight: false);

    public void SwipeRight() => Swipe(toRight: true);

    /// <summary>Lays nothing out.</summary>
    public void SetSelectedIndex(int val)
    {
        _selectedIndex = val;
        // An index outside the list is logged and wraps to the other end: of five items, -1
        // selects 4 and 5 selects 0. An empty list gives 0.
        if (val >= 0 && val < _objectList.Count)
            return;

        Debug.LogError("Carousel:SetSelectedIndex out of bounds");
        _selectedIndex = val < 0 ? Math.Max(_objectList.Count - 1, 0) : 0;
    }

    public int GetSetSelectedIndex() => _selectedIndex;

    public void StartTransition() => (_transitionComplete, _time) = (false, 0);

    public void RefreshList(bool forceRefresh)
    {
        // Only the number of children is compared. After an exchange or a new order that keeps the
        // number, the caller has to force the refresh.
        if (!forceRefresh && Transform.Children.Count == _objectList.Count)
            return;

        _objectList.Clear();
        foreach (var child in Transform.Children)
            _objectList.Add(child.SceneObject);
    }

    /// <summary>Puts the selected item in the centre and its neighbours beside it, ready for the next move.</summary>
    public void SetObjects()
    {
        var count = _objectList.Count;
        _objectCentre = Place(_selectedIndex, 0);
        // Of two items, the other one can stand on one side only: on the left for a move to the
        // right, otherwise on the right. The remainder closes the circle, so with five items the
        // left neighbour of 0 is 4.
        _objectLeft = count == 2 && !_toRight ? default : Place((_selectedIndex + count - 1) % count, -XDeltaAmount);
        _objectRight = count == 2 && _toRight ? default : Place((_selectedIndex + 1) % count, XDeltaAmount);
    }

    Slide Place(int index, float x)
    {
        var item = _objectList[index];
        item.SetActive(true);
        item.Transform.LocalPosition = new Vector3(x, 0, 0);
        return new Slide(item, x, x + (_toRight ? XDeltaAmount : -XDeltaAmount));
    }

    void Swipe(bool toRight)
    {
        var count = _objectList.Count;
        // A swipe during a move is dropped, not queued.
        if (!_transitionComplete || count < 2)
            return;

        // The direction comes first, since Place works out each end from it. The index changes
        // only after placing, so the centre still holds the item that leaves. From 0 of five
        // items, a move to the right selects 4, one to the left 1.
        _toRight = toRight;
        SetObjects();
        _selectedIndex = (_selectedIndex + (toRight ? count - 1 : 1)) % count;
        StartTransition();
    }

    void Move(Slide slide)
    {
        if (slide.Item == null || !slide.Item.ActiveSelf)
            return;

        // Called once per visible item, so at a speed of 1.5 three items finish in about 0.22
        // seconds and two in about 0.33.
        _time = Math.Clamp(_time + Clock.Delta * _lerpSpeed, 0, 1);
        slide.Item.Transform.LocalPosition = new Vector3(
            slide.From + (slide.To - slide.From) * Math.Clamp(_lerpCurve.At(_time), 0, 1), 0, 0);
    }

    void EndTransition()
    {
        _transitionComplete = true;
        if (_hideOffscreenItems)
        {
            // The old centre has moved out. After a move to the right, the left item stands in the
            // middle and stays visible; after one to the left, the right item does.
            _objectCentre.Item.SetActive(false);
            if (_objectLeft.Item != null)
                _objectLeft.Item.SetActive(_toRight);
            if (_objectRight.Item != null)
                _objectRight.Item.SetActive(!_toRight);
        }
        else
        {
            SetObjects();
        }

        // The move already counts as complete here, so the callback may start the next swipe.
        PostTransitionComplete();
    }

    void OnSwipe(SwipeRecognizer swipe)
    {
        // Inversion flips the result: a swipe to the right then calls SwipeLeft.
        if (swipe.Direction == SwipeDirection.Right != _invertSwipe)
            SwipeRight();
        else
            SwipeLeft();
    }
}
