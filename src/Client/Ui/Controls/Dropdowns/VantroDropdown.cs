/*
 * Runs a dropdown whose items are the instances of its list container. The two buttons flip
 * IsOpen, and OnUpdate passes a changed value on to the animator. ClearAndGenerateContents builds
 * the items, has them laid out and then fits the viewport to them, in that order, because the fit
 * reads the resulting size. A choice arrives through OnValueChanged or Index, and both end in
 * ShowSelected, which takes the text from the item at that index.
 */
#nullable disable
using System;
using System.Collections;
using System.Linq;
using System.Numerics;
using Vantro.Client.Animation;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Client.UI;

/// <summary>
/// A list of toggles that one button opens and another one closes. It stands on the container of its items, and sizes its window to
/// them within a limit.
/// </summary>
public class VantroDropdown : DynamicListContainer
{
    static readonly int IsOpenHash = NameHash.Of("IsOpen");
    static readonly int ElementCountHash = NameHash.Of("ElementCount");

    /// <summary>
    /// The wanted state. OnUpdate compares it with _isOpen, so a change made directly on this field
    /// reaches the animator too, though the buttons are set only by ResetToggle and
    /// ToggleAppearance.
    /// </summary>
    [Stored] public bool IsOpen;

    /// <summary>Called with the chosen index.</summary>
    public Action<int> OnValueChanged;

    [Stored(Optional = true)] Animator _animator;
    [Stored] TextLocalizer _currentlySelected;
    [Stored] Button _openButton;
    [Stored] Button _closeButton;
    [Stored] FitMode _horizontalFit;
    [Stored] FitMode _verticalFit;
    [Stored(Optional = true)] RectTransform _dropdownViewportContainer;
    [Stored(Optional = true)] RectTransform _containerLimit;

    /// <summary>
    /// The state last given to the animator, except just after ResetToggle.
    /// </summary>
    bool _isOpen;
    bool _isOpenStartState;
    /// <summary>
    /// Stays -1 until an index that has an item is shown.
    /// </summary>
    int _index = -1;

    public enum FitMode
    {
        Unconstrained = 0, Size = 1, SizeLimited = 2
    }

    /// <summary>Writing an index without an item changes nothing.</summary>
    public int Index { get => _index; set => ShowSelected(value); }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The dropdown is a subscriber of its own callback, so whoever invokes it also updates the
        // shown text.
        OnValueChanged += ShowSelected;
        _openButton.Clicked.Add(ToggleAppearance);
        _closeButton.Clicked.Add(ToggleAppearance);
        _isOpenStartState = IsOpen;
        ResetToggle();
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IsOpen == _isOpen)
            return;

        _isOpen = IsOpen;
        _animator.SetBoolWrapper(IsOpenHash, IsOpen);
    }

    protected override void OnDestroyed()
    {
        OnValueChanged -= ShowSelected;
        _openButton.Clicked.Remove(ToggleAppearance);
        _closeButton.Clicked.Remove(ToggleAppearance);
        base.OnDestroyed();
    }

    /// <summary>Back to how it was at the start.</summary>
    public void ResetToggle()
    {
        IsOpen = _isOpenStartState;
        // The opposite value makes the next OnUpdate see a difference and write the state even if
        // it is the same as before. With IsOpen false, _isOpen becomes true, and the update then
        // sends false.
        _isOpen = !IsOpen;
        ShowButtons();
    }

    /// <summary>
    /// Serves both buttons: only one of them can be pressed at a time, so a flip gives the right
    /// direction.
    /// </summary>
    public void ToggleAppearance()
    {
        IsOpen = !IsOpen;
        Hub.Events.EventMessenger.PostEvent(IsOpen ? GameEvents.UI_DROPDOWN_OPENED : GameEvents.UI_DROPDOWN_CLOSED, null);
        ShowButtons();
    }

    public override void ClearAndGenerateContents(IDataContextProvider provider, IList dataList)
    {
        base.ClearAndGenerateContents(provider, dataList);
        // Lines stand between items only: of three items, 0 and 1 get one and 2 does not.
        for (var i = 0; i < m_instances.Count; i++)
            ((DropdownItemWidget)m_instances[i]).SetDividingLine(i < m_instances.Count - 1);
        _animator.SetIntegerWrapper(ElementCountHash, dataList.Count);

        // The items have their places only after a layout.
        UiLayout.RebuildNow(UiTransform);
        SetLayoutHorizontal();
        SetLayoutVertical();
    }

    public void SetLayoutHorizontal() => Fit(_horizontalFit, Vector2.UnitX);

    public void SetLayoutVertical() => Fit(_verticalFit, Vector2.UnitY);

    void ShowButtons() => (_openButton.Interactable, _closeButton.Interactable) = (!IsOpen, IsOpen);

    void ShowSelected(int index)
    {
        if (_isOpenStartState)
            Hub.Events.EventMessenger.PostEvent(GameEvents.UI_DROPDOWN_ITEM_SELECTED, null);
        // An index outside the list leaves both the stored index and the shown text alone, for
        // instance while there are no items yet.
        if (index < 0 || index >= m_instances.Count)
            return;

        _index = index;
        _currentlySelected.Identifier = ((DropdownItemWidget)m_instances[index]).LabelKey;
    }

    void Fit(FitMode mode, Vector2 axis)
    {
        if (mode == FitMode.Unconstrained || _containerLimit == null || _dropdownViewportContainer == null)
            return;

        // SizeLimited takes off what reaches beyond the limit; Size takes the full size of the
        // items.
        var wanted = UiTransform.Size - (mode == FitMode.SizeLimited ? Overflow() : Vector2.Zero);
        // The axis works as a mask, so one call changes one dimension. With the viewport at (300,
        // 200), wanted (250, 400) and axis (1, 0), this gives (0, 200) + (250, 0) = (250, 200).
        _dropdownViewportContainer.SetSize(_dropdownViewportContainer.Size * (Vector2.One - axis) + wanted * axis);
    }

    /// <summary>How far the items reach beyond the limit, on the side where that is more.</summary>
    Vector2 Overflow()
    {
        var (items, limit) = (UiTransform.Rect, _containerLimit.Rect);
        // The two rectangles are in different local spaces, so the corners of the items go through
        // screen space into that of the limit before they are compared.
        var corners = new[] { items.Min, items.Max }.Select(corner => _containerLimit.FromScreen(Vector2.Transform(corner, UiTransform.ToScreen))).ToArray();
        // If the limit runs from 0 to 500 on one axis and the items from -80 to 450, the sides
        // give 80 and -50, and the result is 80. Items that lie wholly inside give negative
        // numbers, which become 0, so the window never grows by this.
        return Vector2.Max(Vector2.Zero, Vector2.Max(limit.Min - corners[0], corners[1] - limit.Max));
    }
}
